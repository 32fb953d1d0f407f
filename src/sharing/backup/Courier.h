#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "sharing/backup/UtilsDropbox.h"

namespace backup {

// Takes one backup, restore or undo from its first step to its end, behind the splash screen. The steps
// follow each other, and each waits until the database is open: a suspend only delays it. It outlives whoever
// sends it.
class Courier : public std::enable_shared_from_this<Courier> {
public:
    using Step = std::function<void(Courier&)>;  // ends by a call of `next` or `fail`, now or later
    struct Errand {
        std::string splashText;
        std::string failure{};          // what the archer reads, unless a step says it better
        std::function<void()> ended{};  // whatever has come of it
        std::deque<Step> steps;
    };
    static void send(Errand);

    void next();
    void fail(const std::string& why = {});  // the steps that are left are not taken
    void insert(std::deque<Step>);           // before those that are left
    void failWith(std::string text) { errand_.failure = std::move(text); }  // from now on

    void tell(const std::string& text);  // over a bar that begins anew
    // Both go on when the file is there. What is refused ends the errand, or is answered by `refused`.
    void upload(UtilsDropbox::Transfer);
    void download(UtilsDropbox::Transfer, const std::function<bool(const sys::Reply&)>& isNoMatter = {});

    explicit Courier(Errand);

private:
    struct Bar;
    void takeStep();
    void end();
    UtilsDropbox::Transfer watched(UtilsDropbox::Transfer);

    Errand errand_;
    Hold cover_, awakeOnMenu_;
    std::shared_ptr<Bar> bar_;
};

}  // namespace backup
