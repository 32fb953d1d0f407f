#pragma once

#include <cstdio>
#include <map>

#include "base/Error.h"
#include "base/Loop.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/Run.h"
#include "support/TemporaryFolder.h"

// For tests without a screen: a run whose clock moves only by `advance`, with folders of its own, a plain
// machine, and notices, a log and errors that can be read.

struct PlainMachine final : Machine {
    DeviceFacts facts{
        .kind = "ios", .id = "device", .name = "Phone", .uiLanguage = "en", .localeLanguage = "en"};
    std::map<std::string, std::string> secrets;
    bool hasKeyService = true;

    const DeviceFacts& device() const override { return facts; }
    std::optional<std::string> secret(const std::string& name) const override {
        const auto known = secrets.find(name);
        return known == secrets.end() ? std::nullopt : std::optional(known->second);
    }
    // Without a value the secret is removed, since it is erased in either case and only set again
    // if there is a new one.
    void keepSecret(const std::string& name, std::optional<std::string> value) override {
        secrets.erase(name);
        if (value) secrets[name] = *value;
    }
    SecretStore secretStore() const override { return hasKeyService ? SecretStore::Open : SecretStore::None; }

    // A picture is a file that reads "640x480".
    std::optional<std::array<int, 2>> pictureSize(const File& picture) const override {
        int width = 0, height = 0;
        // A missing file reads as an empty text, and "640" gives only one number; both mean that
        // this is no picture.
        if (std::sscanf(utilsFile::readFile(picture).value_or("").c_str(), "%dx%d", &width, &height) < 2)
            return {};
        return {{width, height}};
    }
    // The icon is a picture in the same sense: a side of 64 writes "64x64". If the source is no
    // picture, nothing is written.
    bool makeIcon(const File& picture, const File& icon, int side) override {
        return pictureSize(picture) &&
               utilsFile::overwriteFile(icon, std::to_string(side) + "x" + std::to_string(side));
    }
};

struct RecordedNotices final : Notices {
    std::vector<std::string> said;    // "warning: Too long", in order
    std::function<void(int)> answer;  // chooses a button of the last question

    void transientWarning(std::string text, int, bool) override { said.push_back("toast: " + text); }
    void infoMessage(std::string text) override { said.push_back("info: " + text); }
    void warningMessage(std::string text) override { said.push_back("warning: " + text); }
    void ask(Scope& owner, std::string, std::string text, std::vector<std::string>,
             std::function<void(int)> to, int) override {
        // A new question replaces `answer`, so an earlier one can no longer be answered through
        // it.
        said.push_back("question: " + text);
        answer = owner.guard(std::move(to));
    }
    void setTextMessage(std::string text, bool) override { said.push_back("splash: " + text); }
    void playSound(SoundName name) override { said.push_back("sound: " + std::string(name)); }
    void doExitApp() override { said.push_back("exit"); }
};

class PlainRun {
public:
    // On the folder of an earlier run it is the next start of the app.
    explicit PlainRun(RunOptions options = {}, std::shared_ptr<TemporaryFolder> in = {})
        : folder(in ? in : std::make_shared<TemporaryFolder>()), run_(filled(std::move(options))) {
        // Only the message is kept, without the trace, so that tests can compare it as a whole.
        loop().error = [this](const std::string& message, const std::string&) {
            errors.push_back(message);
            return true;
        };
        ::notices(&notices);
    }
    void advance(double ms) { run_.advance(ms); }

    std::shared_ptr<TemporaryFolder> folder;
    std::shared_ptr<PlainMachine> machine = std::make_shared<PlainMachine>();
    RecordedNotices notices;
    std::vector<std::string> log, errors;

private:
    // Folders, clock and log are set whatever the caller asks for, since the tests rely on them.
    // Resources, epoch, seed and machine are defaults that the caller's options can replace; the
    // fixed epoch and seed make a run repeatable.
    RunOptions filled(RunOptions options) {
        const auto in = [this](const char* name) { return (folder->path / name).string(); };
        if (options.resources.empty())
            options.resources = std::filesystem::read_symlink("/proc/self/exe").replace_filename("resources");
        options.documents = in("documents");
        options.temporary = in("temporary");
        options.settings = in("settings");
        options.epoch = options.epoch.value_or(1'700'000'000);
        options.seed = options.seed.value_or(1);
        options.steppedClock = true;
        if (!options.machine) options.machine = machine;
        options.log = [this](std::string_view line) { log.emplace_back(line); };
        return options;
    }

    // It must stay the last member: `filled` uses `folder` and `machine` while this is built, and
    // the log handler writes to `log`, which has to exist before the run and outlast it.
    Run run_;
};
