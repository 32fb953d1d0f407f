#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "sharing/backup/UtilsDropbox.h"

namespace backup {

// Runs a backup, a restore or an undo step by step behind the splash screen, even if the screen that started
// it is closed. Each step waits until the database is open, so a suspend only delays it.
class Job : public std::enable_shared_from_this<Job> {
public:
    using Step = std::function<void(Job&)>;  // calls `next` or `fail` at its end, now or later
    struct Options {
        std::string splashText;
        std::string failure{};          // the message, unless a step gives a better one
        std::function<void()> ended{};  // called in every case
        std::deque<Step> steps;
    };
    static void start(Options);

    void next();
    void fail(const std::string& why = {});  // skips the remaining steps
    void insert(std::deque<Step>);           // before the remaining steps
    // Sets the text for later failures.
    void failWith(std::string text) { options_.failure = std::move(text); }

    void showProgress(const std::string& text);  // above a progress bar that begins at 0
    // Both take the next step when the file has arrived. Failures end the job, unless `isHarmless` accepts
    // them.
    void upload(UtilsDropbox::Transfer);
    void download(UtilsDropbox::Transfer, const std::function<bool(const sys::Reply&)>& isHarmless = {});

    explicit Job(Options);

private:
    struct Bar;
    void takeStep();
    void end();
    UtilsDropbox::Transfer watched(UtilsDropbox::Transfer);

    Options options_;
    Hold cover_, awakeOnMenu_;
    std::shared_ptr<Bar> bar_;
};

}  // namespace backup
