/*
 * Runs the built program as a separate process and judges it by its exit code, its two output
 * streams and the files it leaves. With --remote it reads one JSON command a line and writes one
 * JSON answer a line, so the tests address answers by the position of their command, counted from
 * 0. The fixture keeps input, output and data in a temporary folder. Further tests run an
 * installed copy and a copy whose resources are incomplete.
 */
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "Started.h"
#include "base/json.h"
#include "support/TemporaryFolder.h"

using testing::HasSubstr;
using testing::StartsWith;

// The finished program, from outside.
namespace {

struct Archer : testing::Test {
    TemporaryFolder folder;
    // The program is looked for beside the test's own executable, so both must be built into the
    // same directory. Some tests point this at another copy before they call run.
    std::filesystem::path program =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("archer");
    std::string out, errors;

    std::string in(const std::string& name) const { return folder.path / name; }
    std::string setUpFolder() const {  // of someone who is past the first pages
        // The app starts and is destroyed before the path is returned, so the folder is free for
        // the program that is run on it next.
        const Started first({.folder = in("used"), .seed = 2});
        return in("used");
    }
    static std::string read(const std::string& file) {
        std::stringstream text;
        text << std::ifstream(file).rdbuf();
        return text.str();
    }

    // The exit code; -1 when it did not come to that.
    int run(const std::string& options, const std::string& input = "", const std::string& environment = "") {
        // The stream is a temporary that closes at the end of this statement, so the input is
        // complete on disk before the shell opens it.
        std::ofstream(in("input")) << input;
        // The environment text stands before the program, so it can hold variables or a whole
        // command that wraps the program. The shell opens the redirected files itself, outside
        // such a wrapper.
        const int status = std::system((environment + " '" + program.string() + "' " + options + " <" +
                                        in("input") + " >" + in("output") + " 2>" + in("errors"))
                                           .c_str());
        out = read(in("output"));
        errors = read(in("errors"));
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    // Parses the output of the last run, one value a line. A line that is not JSON throws and
    // fails the test.
    std::vector<Json> answers() const {
        std::vector<Json> answers;
        std::istringstream lines(out);
        for (std::string line; std::getline(lines, line);) answers.push_back(Json::parse(line));
        return answers;
    }
};

}  // namespace

TEST_F(Archer, ListsItsOptionsWithoutADisplay) {
    EXPECT_EQ(run("--help"), 0);
    for (const char* option :
         {"--folder", "--edition", "--kind", "--language", "--window", "--scale", "--epoch", "--seed",
          "--services", "--device", "--zone", "--debug", "--remote", "--help"})
        EXPECT_THAT(out, HasSubstr(option));
    EXPECT_EQ(errors, "");
}

TEST_F(Archer, RefusesInOneLineAndWritesNothing) {
    for (const std::string wrong :
         {"--fast", "archer", "--edition novice", "--kind linux", "--language de", "--language",
          "--window 320", "--window 0x480", "--window 320x480x1", "--window 1e9x1e9", "--scale 0",
          "--scale 2px", "--epoch soon", "--seed -1", "--folder ''", "--services none.json", "--device ''",
          "--zone Mars/Olympus"}) {
        // The wrong option comes last, behind a folder that could be used. That folder must still
        // not exist afterwards, so the options are checked before anything is created.
        EXPECT_EQ(run("--remote --folder " + in("new") + ' ' + wrong), 2) << wrong;
        EXPECT_THAT(errors, StartsWith("archer: ")) << wrong;
        EXPECT_EQ(std::ranges::count(errors, '\n'), 1) << errors;
        EXPECT_EQ(out, "");
        EXPECT_FALSE(std::filesystem::exists(in("new"))) << wrong;
    }
}

TEST_F(Archer, ASecondCopySaysSoAndEnds) {
    // The same calls are used twice: first while another copy holds the folder, then after it has
    // gone.
    const std::string second = "--remote --folder " + in("shared"), calls = R"(["start"]
["texts"]
["answer", "OK"]
["ended"]
)";
    {
        Started first({.folder = in("shared")});
        first.tap("#SHOOT");  // a suspend on the menu would end it
        first.advance(1000);
        first.suspend();
        // Exit code 1 stands for a folder in use, unlike the 2 for wrong options. The program
        // still starts, shows its message and ends once that is answered with OK.
        EXPECT_EQ(run(second, calls), 1);
        EXPECT_THAT(out, HasSubstr("already open"));
        EXPECT_THAT(answers().back().dump(), HasSubstr("true"));
        // The first copy is suspended and the second was turned away, so no write-ahead log may
        // lie beside the database.
        EXPECT_FALSE(std::filesystem::exists(in("shared/documents/archery.db-wal")));
    }
    EXPECT_EQ(run(second, calls), 0);
    EXPECT_THAT(out, HasSubstr("in the last 7 days")) << "the folder is free again";
}

TEST_F(Archer, LeavesTheUsersFoldersAloneWhenItCannotMakeOneForATest) {
    std::filesystem::create_directory(in("home"));
    // TMPDIR names the regular file that run has just written as input, so no folder can be made
    // in it. HOME must stay empty, which shows that the program does not fall back on it.
    EXPECT_EQ(run("--remote", "", "HOME=" + in("home") + " TMPDIR=" + in("input")), 2);
    EXPECT_THAT(errors, HasSubstr("no temporary folder"));
    EXPECT_TRUE(std::filesystem::is_empty(in("home")));
}

TEST_F(Archer, SaysThatThereIsNoDisplay) {
    // Without --remote the program wants a window, so this test needs an environment that has no
    // display.
    EXPECT_EQ(run("--folder " + in("new")), 2);
    EXPECT_EQ(errors, "archer: there is no display to open a window on\n");
    EXPECT_FALSE(std::filesystem::exists(in("new")));
}

TEST_F(Archer, IsDrivenFromOutside) {
    const std::string picture = in("screen.png");
    const int code = run("--remote --folder " + setUpFolder() +
                             " --epoch 1700000000 --language en --kind simulator --debug",
                         R"(["start"]
["advance", 1000]
["texts"]
["tap", "#TITLE", 2]
["answer", "No"]
["find", "#SHOOT"]
["tap", "Nothing like it"]
["picture", ")" + picture + R"("]
["advance"]
["advance", "long"]
["fly", 3]
{"tap": "Shoot"}
[
["ended"]
["suspend"]
["tap", "#TITLE", 2]
["resume"]
["advance", 1000]
["tap", "#TITLE", 2]
["advance", 100]
["alert"]
)");
    EXPECT_EQ(code, 0);
    EXPECT_EQ(errors, "");
    const std::vector<Json> answers = this->answers();
    // There is one answer for each of the 21 lines, also for the malformed ones, which keeps the
    // positions below in step with the commands.
    ASSERT_EQ(answers.size(), 21u);
    EXPECT_THAT(answers[2].get<std::vector<std::string>>(),
                testing::Contains("Shots: 0 in all, 0 in the last 7 days"));
    EXPECT_TRUE(answers[5].contains("x"));
    // Position 6 taps something that is not there, 8 and 9 lack a proper duration, 10 is an
    // unknown command, 11 and 12 are not lists, and 15 taps while the app is suspended.
    for (const int refused : {6, 8, 9, 10, 11, 12, 15})
        EXPECT_TRUE(answers[refused].contains("error")) << refused;
    for (const int plain : {0, 1, 3, 4, 7, 14}) EXPECT_TRUE(answers[plain].is_null()) << answers[plain];
    // Six refused commands have gone before, and the program is still running.
    EXPECT_EQ(answers[13], false);
    // The first alert was answered with No at position 4; two taps on the title after the resume
    // bring one up again.
    EXPECT_THAT(answers[20].dump(), testing::HasSubstr("reset the DB"));
    EXPECT_THAT(read(picture), StartsWith("\x89PNG"));
}

TEST_F(Archer, MeetsANewUserOnAnEmptyFolder) {
    EXPECT_EQ(run("--remote --folder " + in("new"), R"(["settle"]
["texts"]
["tap", "Get Started"]
["settle"]
["where"]
)"),
              0);
    EXPECT_EQ(answers().at(1), Json::array({"Get Started"}));
    EXPECT_EQ(answers().at(4)["scene"], "sceneSetupInitial");
}

TEST_F(Archer, TellsFromOutsideWhereItIsAndWhatCanBeTouched) {
    EXPECT_EQ(run("--remote --folder " + setUpFolder(), R"(["start"]
["settle"]
["controls"]
["flaws"]
["up"]
["tap", "#SHOOT"]
["settle"]
["log", "awake"]
["log", "awake"]
["tap", "New event"]
["settle"]
["where"]
["controls"]
["down", 2, 400]
["move", 2, 410]
["where"]
["up"]
["settle"]
["where"]
)"),
              0);
    const std::vector<Json> answers = this->answers();
    ASSERT_EQ(answers.size(), 19u);
    EXPECT_THAT(answers[2].dump(), HasSubstr(R"("name":"#SHOOT")"));
    EXPECT_EQ(answers[3], Json::array());
    // No finger is down yet, so there is nothing to lift.
    EXPECT_TRUE(answers[4].contains("error"));
    EXPECT_FALSE(answers[7].empty());
    // Reading the log empties it: the second call finds none of the lines that the first one
    // returned.
    EXPECT_EQ(answers[8], Json::array());
    EXPECT_EQ(answers[11]["popups"].size(), 1u);
    // With the popup open, the controls listed are those on it and not the button beneath it.
    EXPECT_THAT(answers[12].dump(),
                testing::AllOf(HasSubstr("#NEW_TARGET"), testing::Not(HasSubstr("#NEW_EVENT"))));
    // The finger goes down beside the popup at x = 2 and moves by 10. The popup closes only once
    // it is lifted, as the last answer shows.
    EXPECT_EQ(answers[15], answers[11]) << "the finger is still down";
    EXPECT_EQ(
        answers[18],
        Json::parse(
            R"({"scene": "sceneBrowserEvent", "overlay": null, "popups": [], "toast": null, "busy": false})"));
}

TEST_F(Archer, RunsWhereItIsInstalledWithTheSourcesGone) {
    const auto shell = [](const std::string& command) { return std::system(command.c_str()); };
    // The space in the prefix is deliberate: it makes every command and the desktop entry depend
    // on proper quoting.
    const std::string tree = program.parent_path().parent_path(), prefix = in("a prefix");
    ASSERT_EQ(shell("cmake --install '" + tree + "' --strip --prefix '" + prefix + "' >" + in("output")), 0);
    EXPECT_EQ(shell("test -z \"$(find '" + prefix + "' -type l)\""), 0) << "there are links";
    // RTLD_NOW resolves all symbols at once, so a library that the installed one cannot find fails
    // here and not at a later call.
    EXPECT_TRUE(dlopen((prefix + "/lib/archer/libarcher-media.so").c_str(), RTLD_NOW)) << dlerror();

    // The program sees an empty folder in place of the sources, and of the build in it. That also hides the
    // list of known leaks, without which the leak check does not start.
    const std::string hide = std::string("env LSAN_OPTIONS=detect_leaks=0 unshare --mount ") +
                             (geteuid() ? "--map-root-user " : "") +
                             "sh -c 'mount -t tmpfs none \"$PWD\" && cd / && exec \"$@\"' sh ";
    // Tries the wrapper with a command that does nothing, since some systems forbid such
    // namespaces.
    if (shell(hide + "true")) GTEST_SKIP() << "no folder can be hidden here";
    for (const char* edition : {"archer", "archer-coach"}) {
        SCOPED_TRACE(edition);
        const std::string entry = read(prefix + "/share/applications/" + edition + ".desktop");
        // Cuts the quoted path out of the entry, and the options after it. From Exec="/p/archer"
        // --x at the very start, first is 6 and last is 15, which gives /p/archer and then " --x".
        const size_t first = entry.find("Exec=\"") + 6, last = entry.find('"', first);
        program = entry.substr(first, last - first);
        const std::string options = entry.substr(last + 1, entry.find('\n', last) - last - 1);
        EXPECT_EQ(run(options + " --remote --folder " + in(edition),
                      "[\"settle\"]\n[\"texts\"]\n[\"log\", \"error\"]\n", hide),
                  0);
        EXPECT_EQ(errors, "");
        EXPECT_EQ(answers().at(1), Json::array({"Get Started"}));
        EXPECT_EQ(answers().at(2), Json::array());
    }
}

TEST_F(Archer, ReportsInEnglishThatItCannotStart) {
    namespace fs = std::filesystem;
    // Taken from the built program, and so before the next line turns program to the copy.
    const fs::path resources = program.parent_path() / "resources";
    // exchange returns the old path as the source and makes the copy the program that run starts,
    // which then finds its resources beside itself.
    fs::copy(std::exchange(program, in("archer")), in("archer"));
    for (const fs::path missing : {"Translations/TranslationFr_1600.json", "buildSettings.json"}) {
        SCOPED_TRACE(missing);
        // Each pass begins with a full set, or the file removed in the pass before would be
        // missing too.
        fs::remove_all(in("resources"));
        fs::copy(resources, in("resources"), fs::copy_options::recursive);
        fs::remove(in("resources") / missing);
        EXPECT_EQ(run("--remote --language fr", R"(["start"]
["answer", "Yes"]
["log"]
["alert"]
["tapAt", 160, 400]
["ended"]
)"),
                  0);
        const std::vector<Json> answers = this->answers();
        ASSERT_EQ(answers.size(), 6u);
        EXPECT_TRUE(answers[1].is_null()) << answers[1];
        // The last log entry must name the missing file, without its extension. "Yes" was accepted
        // although French was asked for, so the message was in English.
        EXPECT_THAT(answers[2].back().value("body", ""), HasSubstr(missing.stem()));
        EXPECT_TRUE(answers[3].is_null()) << answers[3];
        EXPECT_EQ(answers[5], true);
    }
}
