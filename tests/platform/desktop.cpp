/*
 * Runs the desktop's side of mailing, sharing, opening addresses, picking pictures, keeping
 * secrets and playing sounds against a PATH that holds only small shell scripts. A script writes
 * its arguments to a file beside itself, and the test reads that file to see exactly what was
 * passed on. Alerts are read and answered through the fixture's sys::Outside, while letters and
 * posts that are kept as files turn up below "outbox" in a temporary home. The fixture sets the
 * environment before a test creates its sys::Desktop, and a test may replace a script midway to
 * play a program that fails.
 */
#include "platform/inside/sys/Desktop.h"

#include <gmock/gmock.h>

#include <QApplication>
#include <QClipboard>
#include <QFileDialog>
#include <QImage>
#include <fstream>

#include "StageTest.h"
#include "base/text/UtilsTranslation.h"
#include "platform/inside/sys/Outside.h"

using testing::Each, testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::Not;

namespace {

// The desktop's programs are stand-ins that write down their arguments; it has no services.
struct Desktop : StageTest {
    // The members are initialised before this body runs, so `path` already holds the real PATH
    // when it is replaced here.
    Desktop() {
        qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere");
        qputenv("PATH", programs.path.c_str());
        // One argument goes on each line. The rename at the end makes the ".heard" file appear
        // complete, so a waiting test can't read half of it; mv needs its full path because PATH
        // has no other programs.
        for (const char* name : {"xdg-email", "xdg-open"})
            install(name, "printf '%s\\n' \"$@\" >\"$0.part\"\n/bin/mv \"$0.part\" \"$0.heard\"\n");
        // Names a program for mailto only. Any other kind of address gets an empty answer, which
        // means that no program is known for it.
        install("xdg-mime", "case $3 in */mailto) echo mail.desktop;; esac\n");
    }
    ~Desktop() override { qputenv("PATH", path); }

    // Replaces a script of the same name. The stream is a temporary, so the file is written and
    // closed before it becomes executable.
    void install(const char* name, const std::string& script) {
        std::ofstream(programs.path / name) << "#!/bin/sh\n" << script;
        std::filesystem::permissions(programs.path / name, std::filesystem::perms::owner_all);
    }
    const sys::Outside::Alert& awaitAlert() {
        EXPECT_TRUE(waitUntil([this] { return outside.alert(); }));
        return *outside.alert();
    }
    // Buttons count from 1, as the enum in the sharing test shows.
    void answer(int button) {
        outside.answer(button);
        run.advance(0);
    }
    // Throws if there is no outbox at all, so a test that expects none has to ask with exists()
    // instead.
    std::vector<std::string> outbox() {  // the files of the one letter in it, with their folder
        std::vector<std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(home.path / "outbox"))
            if (entry.is_regular_file()) files.push_back(relative(entry.path(), home.path / "outbox"));
        // A folder is listed in no fixed order. After the sort a blank comes before a slash, so
        // "Round (2)/message.txt" stands ahead of "Round/message.txt".
        std::ranges::sort(files);
        return files;
    }
    static std::string textOf(const std::filesystem::path& file) {
        std::ifstream in(file);
        return {std::istreambuf_iterator(in), {}};
    }

    // Gives an empty list if the program is never started. The ".heard" file is not removed, so a
    // second call for the same program may return the arguments of its first start.
    std::vector<std::string> argumentsOf(const std::string& program) {
        const auto file = programs.path / (program + ".heard");
        waitUntil([&] { return exists(file); });
        std::vector<std::string> lines;
        std::ifstream in(file);
        for (std::string line; std::getline(in, line);) lines.push_back(line);
        return lines;
    }

    const QByteArray path = qgetenv("PATH");
    const UtilsTranslation texts{"en"};
    TemporaryFolder programs, home;
    // Reads home.path while the fixture is being built, so it has to stay declared after `home`.
    const StartOptions atHome{.folder = home.path};
    sys::Outside outside;
};

}  // namespace

TEST_F(Desktop, PeopleWhoShareAComputerHaveADeviceEach) {
    const auto factsAt = [](const char* home, const StartOptions& options = {}) {
        // HOME belongs to the whole process, so it is changed only for the one call and then put
        // back.
        const QByteArray usual = qgetenv("HOME");
        qputenv("HOME", home);
        const DeviceFacts facts = sys::deviceFacts(options);
        qputenv("HOME", usual);
        return facts;
    };
    const DeviceFacts ann = factsAt("/home/ann"), bob = factsAt("/home/bob");
    if (ann.id.empty()) GTEST_SKIP() << "this computer has no identifier";
    EXPECT_NE(ann.id, bob.id);
    EXPECT_EQ(ann.id, factsAt("/home/ann").id);
    // Only `id` depends on the home folder; `earlierId` is the same for both people, and the next
    // check shows that it is empty once a device is named in the options.
    EXPECT_EQ(ann.earlierId, bob.earlierId);
    EXPECT_EQ(factsAt("/home/ann", {.device = "tablet"}).earlierId, "");
}

TEST_F(Desktop, MailGoesToTheMailProgramAndItsFilesStayInReach) {
    sys::Desktop desktop(atHome);
    const File scores{"round 1.csv", Folder::Temporary};
    utilsFile::overwriteFile(scores, "10;9");
    // The subject and body hold slashes, shell syntax and something like an option: each must
    // arrive as one unchanged argument. The file "missing" doesn't exist and is left out without
    // stopping the mail.
    desktop.mail({.to = "coach@example.org",
                  .subject = "Scores/../; $(reboot)",
                  .body = "--attach /etc/passwd",
                  .files = {{scores, "text/csv"}, {{"missing"}, "text/csv"}}});
    // The source changes as soon as mail() returns, yet the attachment must still read "10;9". So
    // the letter needs its own copy and can't point to the file it was given.
    utilsFile::overwriteFile(scores, "that of the next mail");

    const auto arguments = argumentsOf("xdg-email");
    ASSERT_THAT(arguments,
                ElementsAre("--utf8", "--to", "coach@example.org", "--subject", "Scores/../; $(reboot)",
                            "--body", "--attach /etc/passwd", "--attach", EndsWith("/round 1.csv")));
    EXPECT_EQ(textOf(arguments.back()), "10;9");
    // In the folder's name each slash of the subject has become a blank, so "Scores/../;" turns
    // into "Scores .. ;" and can't lead out of the outbox.
    EXPECT_THAT(outbox(), ElementsAre(EndsWith("Scores .. ; $(reboot)/message.txt"),
                                      EndsWith("Scores .. ; $(reboot)/round 1.csv")));

    EXPECT_THAT(awaitAlert().text, HasSubstr("/outbox/"));
    EXPECT_EQ(int(std::filesystem::status(home.path / "outbox").permissions()), 0700);
    // The first button opens the letter's folder: the path given to xdg-open plus the file's name
    // is the very path that was attached.
    answer(1);
    EXPECT_EQ(argumentsOf("xdg-open").front() + "/round 1.csv", arguments.back());
}

TEST_F(Desktop, APlainMailLeavesNothingBehind) {
    sys::Desktop desktop(atHome);
    desktop.mail({.subject = "Hello", .body = "Text"});
    EXPECT_THAT(argumentsOf("xdg-email"), ElementsAre("--utf8", "--subject", "Hello", "--body", "Text"));
    // Without attachments the command line carries the whole letter, so not even the folder is
    // created.
    EXPECT_FALSE(exists(home.path / "outbox"));
}

TEST_F(Desktop, APageTravelsAsAnAttachmentUnderItsText) {
    sys::Desktop desktop(atHome);
    // The command line takes the plain text as the body, while the HTML is written to a file and
    // attached. Both versions stay in the outbox.
    desktop.mail({.subject = "Round", .body = "<b>300</b>", .html = true, .plainBody = "300"});
    const auto arguments = argumentsOf("xdg-email");
    ASSERT_THAT(arguments,
                ElementsAre("--utf8", "--subject", "Round", "--body", "300", "--attach", EndsWith(".html")));
    EXPECT_EQ(textOf(arguments.back()), "<b>300</b>");
    EXPECT_THAT(outbox(), ElementsAre(EndsWith("/message.html"), EndsWith("/message.txt")));
}

TEST_F(Desktop, WithoutAMailProgramTheMailWaitsInItsFolder) {
    install("xdg-email", "exit 4\n");  // the one that is said to be here does not start
    sys::Desktop desktop(atHome);
    // The first round has a mail program that ends with 4, the second has none that xdg-mime could
    // name. Both must end in the same alert, and the equal subject gives the second folder its
    // "(2)".
    for (int i = 0; i < 2; ++i) {
        desktop.mail({.subject = "Round", .body = "300"});
        EXPECT_THAT(awaitAlert().text, HasSubstr("no e-mail program"));
        answer(2);
        install("xdg-mime", "");
    }
    EXPECT_THAT(outbox(), ElementsAre(EndsWith(" Round (2)/message.txt"), EndsWith(" Round/message.txt")));
}

TEST_F(Desktop, HalfALetterIsNotLeftBehind) {
    sys::Desktop desktop(atHome);
    // A folder stands where a file is expected. It exists, so it isn't passed over like a missing
    // file, but it can't be copied as one; the letter begun for it must then vanish, message
    // included.
    utilsFile::createFolder({"no file", Folder::Temporary});
    desktop.mail({.subject = "Round", .body = "300", .files = {{{"no file", Folder::Temporary}, "text"}}});
    EXPECT_THAT(awaitAlert().text, HasSubstr("could not be written"));
    EXPECT_TRUE(std::filesystem::is_empty(home.path / "outbox"));
}

TEST_F(Desktop, WhatCannotBeWrittenIsTold) {
    // A plain file takes the outbox's name, so the folder can't be created. The mail has to be
    // HTML, since a plain one would need no folder.
    std::ofstream(home.path / "outbox") << "no folder";
    sys::Desktop desktop(atHome);
    desktop.mail({.subject = "Round", .body = "<b>300</b>", .html = true});
    EXPECT_THAT(awaitAlert().text, HasSubstr("could not be written"));
}

TEST_F(Desktop, APostIsCopiedSavedOrLeft) {
    sys::Desktop desktop(atHome);
    const File face{"face.jpg", Folder::Temporary};
    QImage(4, 3, QImage::Format_RGB32).save(QString::fromStdString(utilsFile::path(face)));
    enum { Copy = 1, Save, Cancel };
    for (const int button : {Copy, Save, Cancel}) {
        // Stays empty until the callback comes. An empty optional equals neither true nor false,
        // so the comparison below also fails if nobody was told.
        std::optional<bool> cancelled;
        desktop.share(
            {.network = "facebook", .text = "300!", .link = "https://archery.example/", .picture = face},
            [&](bool answer) { cancelled = answer; });
        EXPECT_EQ(awaitAlert().refusal, Cancel);
        answer(button);
        EXPECT_EQ(cancelled, button == Cancel);
        // Saving brings up a further alert, which has to go before the next round waits for its
        // own.
        if (button == Save) answer(2);
    }
    const std::string post = "300!\n\nhttps://archery.example/";
    // Read after all three rounds, so neither saving nor cancelling may have put something else on
    // the clipboard.
    EXPECT_EQ(QGuiApplication::clipboard()->text().toStdString(), post);
    EXPECT_EQ(QGuiApplication::clipboard()->image().size(), QSize(4, 3));
    ASSERT_THAT(outbox(), ElementsAre(EndsWith(" facebook/face.jpg"), EndsWith(" facebook/post.txt")));
    EXPECT_EQ(textOf(home.path / "outbox" / outbox().back()), post);
}

TEST_F(Desktop, AddressesGoToTheBrowserOrAreShownAndCopied) {
    sys::Desktop desktop(atHome);
    EXPECT_TRUE(desktop.openOutside("https://archery.example/?a=1&b='2'"));
    EXPECT_THAT(argumentsOf("xdg-open"), ElementsAre("https://archery.example/?a=1&b='2'"));

    install("xdg-mime", "");
    install("xdg-open", "exit 3\n");  // it has found no browser
    // A web address is shown whole, a phone number without "tel:" and with its %20 turned into
    // blanks, and a mail address without its scheme and everything from the question mark on.
    for (const auto& [address, shown] : {std::pair("https://archery.example/", "https://archery.example/"),
                                         {"tel:+1%20555%20123", "+1 555 123"},
                                         {"mailto:coach@example.org?subject=Hi", "coach@example.org"}}) {
        desktop.openOutside(address);
        EXPECT_EQ(awaitAlert().title, shown);
        // The copy is there before any button is pressed.
        EXPECT_EQ(QGuiApplication::clipboard()->text(), shown);
        answer(1);
    }
    // A program that can't be started at all must end in the same alert as one that starts and
    // fails.
    std::filesystem::remove(programs.path / "xdg-open");
    desktop.openOutside("https://archery.example/");
    EXPECT_EQ(awaitAlert().title, "https://archery.example/");
}

TEST_F(Desktop, NoProgramIsAwaitedBeyondItsEnd) {
    // The sys::Desktop is a temporary and is gone at the end of this line, perhaps before the
    // script has finished. What the script reports later must raise no alert.
    sys::Desktop(atHome).openOutside("tel:1");
    QElapsedTimer time;
    // That nothing happens can't be waited for, so events are handled for 100 ms of real time
    // before the check.
    for (time.start(); time.elapsed() < 100; run.advance(0)) QCoreApplication::processEvents({}, 20);
    EXPECT_EQ(outside.alert(), nullptr);
}

TEST_F(Desktop, APictureIsCopiedWhenItIsOne) {
    sys::Desktop desktop({});
    const QString in = QString::fromStdString(programs.path.string());
    QImage(4, 3, QImage::Format_RGB32).save(in + "/bow.png");
    std::ofstream(programs.path / "notes.png") << "no picture";
    const File target{"image.jpg", Folder::Documents};

    struct Case {
        const char* file;
        sys::Pick pick;
    };
    // The successful pick comes last, because the target must still be absent after the first two.
    // "notes.png" has the right ending but no picture in it, so the content decides.
    for (const Case& c : {Case{nullptr, sys::Pick::Cancelled}, Case{"/notes.png", sys::Pick::Unreadable},
                          Case{"/bow.png", sys::Pick::Done}}) {
        std::optional<sys::Pick> answer;
        desktop.pickPicture(sys::Source::Library, target, [&](sys::Pick pick) { answer = pick; });
        QDialog* dialog = nullptr;
        // pickPicture() returns with its dialog still open and hands over no pointer, so the
        // visible chooser is looked up among the windows.
        for (QWidget* window : QApplication::topLevelWidgets())
            if (auto* chooser = qobject_cast<QFileDialog*>(window); chooser && chooser->isVisible()) {
                if (c.file) chooser->selectFile(in + c.file);
                // The filter must list capital endings too, for file systems that tell them apart.
                EXPECT_THAT(chooser->nameFilters().front().toStdString(), HasSubstr(" *.JPG"));
                dialog = chooser;
            }
        ASSERT_TRUE(dialog);
        c.file ? dialog->accept() : dialog->reject();
        EXPECT_EQ(answer, c.pick);
        EXPECT_EQ(utilsFile::fileExists(target), c.pick == sys::Pick::Done);
        QCoreApplication::sendPostedEvents(dialog, QEvent::DeferredDelete);  // at the program's end it crashes
    }
    // Neither the refused picks nor the successful one may leave a second file behind.
    EXPECT_EQ(utilsFile::list({"", Folder::Documents}).size(), 1);
}

TEST_F(Desktop, SecretsWithoutAServiceLastAsLongAsTheRun) {
    {
        sys::Desktop desktop({});
        Machine& machine = *desktop.machine();
        EXPECT_FALSE(machine.keepsSecrets());
        machine.keepSecret("cloudPassword", "arrow");
        EXPECT_EQ(machine.secret("cloudPassword"), "arrow");
        machine.keepSecret("cloudAccessKey", "key");
        // Keeping {} under a name forgets what was kept there.
        machine.keepSecret("cloudAccessKey", {});
        EXPECT_EQ(machine.secret("cloudAccessKey"), std::nullopt);
    }
    // A new sys::Desktop knows nothing of the password, so it was held by the earlier object
    // alone.
    EXPECT_EQ(sys::Desktop({}).machine()->secret("cloudPassword"), std::nullopt);
    EXPECT_THAT(run.log, Each(Not(HasSubstr("arrow"))));
}

TEST_F(Desktop, MissingSoundsAreSilence) {
    sys::Desktop desktop({});
    EXPECT_FALSE(desktop.play(0, "no such sound", 1, false));
    EXPECT_FALSE(desktop.isPlaying(0));
    // Stopping a channel that never played must do no harm.
    desktop.stop(0);
}
