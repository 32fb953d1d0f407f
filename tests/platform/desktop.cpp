#include "platform/inside/sys/Desktop.h"

#include <gmock/gmock.h>

#include <QApplication>
#include <QClipboard>
#include <QFileDialog>
#include <QImage>
#include <fstream>

#include "Played.h"
#include "platform/inside/sys/Outside.h"

using testing::Each, testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::Not;

namespace {

// The desktop's programs are stand-ins that write down their arguments; it has no services.
struct Desktop : Played {
    Desktop() {
        qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere");
        qputenv("PATH", programs.path.c_str());
        for (const char* name : {"xdg-email", "xdg-open"}) {
            std::ofstream(programs.path / name) << "#!/bin/sh\nprintf '%s\\n' \"$@\" >\"$0.part\"\n"
                                                << "/bin/mv \"$0.part\" \"$0.heard\"\n";
            std::filesystem::permissions(programs.path / name, std::filesystem::perms::owner_all);
        }
    }
    ~Desktop() override { qputenv("PATH", path); }

    std::vector<std::string> argumentsOf(const std::string& program) {
        const auto file = programs.path / (program + ".heard");
        waitUntil([&] { return exists(file); });
        std::vector<std::string> lines;
        std::ifstream in(file);
        for (std::string line; std::getline(in, line);) lines.push_back(line);
        return lines;
    }

    const QByteArray path = qgetenv("PATH");
    TemporaryFolder programs;
    sys::Outside outside;
};

}  // namespace

TEST_F(Desktop, MailGoesToTheMailProgram) {
    sys::Desktop desktop({});
    const File scores{"round 1.csv", Folder::Temporary};
    utilsFile::overwriteFile(scores, "10;9");
    desktop.mail({.to = "coach@example.org",
                  .subject = "Scores; $(reboot)",
                  .body = "--attach /etc/passwd",
                  .files = {{scores, "text/csv"}, {{"missing"}, "text/csv"}}});
    EXPECT_THAT(argumentsOf("xdg-email"),
                ElementsAre("--utf8", "--to", "coach@example.org", "--subject", "Scores; $(reboot)", "--body",
                            "--attach /etc/passwd", "--attach", utilsFile::path(scores)));
}

TEST_F(Desktop, PagesTravelAsAttachments) {
    sys::Desktop desktop({});
    desktop.mail({.subject = "Round", .body = "<b>300</b>", .html = true});
    const auto arguments = argumentsOf("xdg-email");
    ASSERT_THAT(arguments, ElementsAre("--utf8", "--subject", "Round", "--attach", EndsWith(".html")));
    std::ifstream page(arguments.back());
    EXPECT_EQ(std::string(std::istreambuf_iterator(page), {}), "<b>300</b>");
}

TEST_F(Desktop, AddressesGoToTheBrowser) {
    sys::Desktop desktop({});
    EXPECT_TRUE(desktop.openOutside("https://archery.example/?a=1&b='2'"));
    EXPECT_THAT(argumentsOf("xdg-open"), ElementsAre("https://archery.example/?a=1&b='2'"));
    qputenv("PATH", "/nowhere");
    EXPECT_FALSE(desktop.openOutside("https://archery.example/"));
}

TEST_F(Desktop, WithoutADiallerTheNumberIsShown) {
    sys::Desktop desktop({});
    EXPECT_TRUE(desktop.openOutside("tel:+1%20555%20123"));
    ASSERT_TRUE(waitUntil([this] { return outside.alert(); }));
    EXPECT_EQ(outside.alert()->title, "+1 555 123");
    EXPECT_EQ(QGuiApplication::clipboard()->text(), "+1 555 123");
}

TEST_F(Desktop, NoProgramIsAwaitedBeyondItsEnd) {
    sys::Desktop({}).openOutside("tel:1");
    QElapsedTimer time;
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
    for (const Case& c : {Case{nullptr, sys::Pick::Cancelled}, Case{"/notes.png", sys::Pick::Unreadable},
                          Case{"/bow.png", sys::Pick::Done}}) {
        std::optional<sys::Pick> answer;
        desktop.pickPicture(sys::Source::Library, target, [&](sys::Pick pick) { answer = pick; });
        QDialog* dialog = nullptr;
        for (QWidget* window : QApplication::topLevelWidgets())
            if (auto* chooser = qobject_cast<QFileDialog*>(window); chooser && chooser->isVisible()) {
                if (c.file) chooser->selectFile(in + c.file);
                dialog = chooser;
            }
        ASSERT_TRUE(dialog);
        c.file ? dialog->accept() : dialog->reject();
        EXPECT_EQ(answer, c.pick);
        EXPECT_EQ(utilsFile::fileExists(target), c.pick == sys::Pick::Done);
    }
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
        machine.keepSecret("cloudAccessKey", {});
        EXPECT_EQ(machine.secret("cloudAccessKey"), std::nullopt);
    }
    EXPECT_EQ(sys::Desktop({}).machine()->secret("cloudPassword"), std::nullopt);
    EXPECT_THAT(run.log, Each(Not(HasSubstr("arrow"))));
}

TEST_F(Desktop, MissingSoundsAreSilence) {
    sys::Desktop desktop({});
    EXPECT_FALSE(desktop.play(0, "no such sound", 1, false));
    EXPECT_FALSE(desktop.isPlaying(0));
    desktop.stop(0);
}
