/*
 * Runs a backup job as a queue of steps that take turns, while a splash screen covers the app. A
 * step does its work or begins a transfer, and then calls `next` to go on or `fail` to give up.
 * Between the steps the job is kept alive only by the shared pointer in the waiting callback, so a
 * step that calls neither would end it without `ended`. An empty queue and a failure both finish
 * in `end`.
 */
#include "sharing/backup/Job.h"

#include <algorithm>

#include "app/LifeCycle.h"
#include "app/UtilsSplashScreen.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/basics.h"
#include "base/tr.h"
#include "data/sql/DatabaseError.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "platform/widgets.h"

namespace backup {

// Creating this puts the bar on the splash layer, and destroying it takes the bar off again.
// `group` has its initial value before the constructor body runs, which adds to it.
struct Job::Bar {
    Bar() {
        constexpr double length = 220, fromBottom = 90;
        const ui::Point middle{screenCentre().x, ui::screen().top + ui::screen().height - fromBottom};
        group->add(ui::box({.at = {middle.x, middle.y - 8},
                            .size = {length + 40, 64},
                            .corner = 5,
                            .fill = {"BLACK", .93}}));
        text = group->add(ui::text(
            {.at = {middle.x, middle.y - 20}, .font = BoldFontName, .fontSize = 14, .color = "WHITE"}));
        line = group->add(ui::progress({middle.x, middle.y + 6}, length));
    }
    // Two copies would share one group, and the first to go would remove it for both.
    Bar(const Bar&) = delete;
    ~Bar() { group->remove(); }

    std::shared_ptr<ui::Group> group = ui::layer(ui::Layer::Splash).add(ui::group());
    Ptr<ui::Text> text;
    Ptr<ui::Progress> line;
};

void Job::start(Options options) {
    std::make_shared<Job>(std::move(options))->next();
}

// The cover and the hold against leaving the app begin here, before the first step, and last until
// `end`.
Job::Job(Options options)
    : options_(std::move(options)),
      cover_(splash().showSplashScreen(options_.splashText)),
      awakeOnMenu_(lifeCycle().gDontExitOnMenuSuspend()) {}

void Job::next() {
    appScope().afterOpen(0, [self = shared_from_this()] { self->takeStep(); });
}

void Job::takeStep() {
    if (options_.steps.empty()) return end();
    // Moved out and popped first: the step may put others at the front, or clear the queue, while
    // it is running.
    const Step step = std::move(options_.steps.front());
    options_.steps.pop_front();
    try {
        step(*this);
    } catch (const data::DiskIsFull&) {  // no room for the copy to be sent; no data is lost
        fail(tr("backup_noRoom"));
    } catch (const Mishap& trouble) {
        fail(trouble.what());
    }
}

void Job::insert(std::deque<Step> steps) {
    // The new steps keep their order and come before the rest, so a running step can decide what
    // has to follow it directly.
    options_.steps.insert(options_.steps.begin(), std::make_move_iterator(steps.begin()),
                          std::make_move_iterator(steps.end()));
}

void Job::fail(const std::string& why) {
    // With the queue emptied, a late call of `next` finds no step to take and only comes to `end`
    // again, which does nothing more.
    options_.steps.clear();
    end();
    notices().transientWarning(why.empty() ? options_.failure : why, 4000, true);
}

void Job::end() {
    bar_ = nullptr;
    // Letting go of both holds uncovers the screen before `ended` runs.
    cover_ = awakeOnMenu_ = nullptr;
    if (const auto ended = std::exchange(options_.ended, nullptr)) ended();
}

void Job::showProgress(const std::string& text) {
    // The bar is made at the first call and used again by later ones, which set it back to 0 for
    // the next transfer.
    if (!bar_) bar_ = std::make_shared<Bar>();
    bar_->text->text(text);
    bar_->line->value(0);
}

UtilsDropbox::Transfer Job::watched(UtilsDropbox::Transfer transfer) {
    // The callback must not keep the bar on the screen after the job is over, hence the weak
    // pointer. 50 of 200 bytes give .25, and more than the total still gives 1.
    transfer.onProgress = [bar = std::weak_ptr(bar_)](std::int64_t done, std::int64_t total) {
        if (const auto shown = bar.lock(); shown && total > 0)
            shown->line->value(std::min(1., double(done) / double(total)));
    };
    return transfer;
}

void Job::upload(UtilsDropbox::Transfer transfer) {
    dropbox().putFile(appScope(), watched(std::move(transfer)),
                      [self = shared_from_this()](const sys::Reply& reply) {
                          if (isSuccess(reply)) return self->next();
                          // A full host has a text of its own; for other failures the empty reason
                          // selects `failure` from the options.
                          self->fail(isHostFull(reply) ? tr("backup_hostFull") : "");
                      });
}

void Job::download(UtilsDropbox::Transfer transfer,
                   const std::function<bool(const sys::Reply&)>& isHarmless) {
    const auto arrived = [self = shared_from_this(), isHarmless](const sys::Reply& reply) {
        const bool isThere = !reply.networkError && reply.status == 200;
        // `isHarmless` may be empty. If it accepts a failed reply, the job goes on as though the
        // file had come, so later steps have to cope without it.
        if (isThere || (isHarmless && isHarmless(reply))) return self->next();
        // A full disk on this device is told apart from the other failures, which get the general
        // text.
        self->fail(reply.isDiskFull ? tr("backup_noRoom") : "");
    };
    dropbox().getFile(appScope(), watched(std::move(transfer)), arrived);
}

}  // namespace backup
