/*
 * Works through the steps of an errand one at a time, behind a splash screen and, once `tell` is
 * called, with a progress bar. `next` schedules the following step, and a step answers with `next`
 * or `fail`, at once or when a transfer is done. Nobody else owns the courier: the callbacks that
 * wait hold it by a shared pointer, and it goes when the last of them is gone. Both ways out lead
 * through `end`, which lifts the cover and calls `ended`.
 */
#include "sharing/backup/Courier.h"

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

// The bar is on the screen as long as this object lives. The destructor takes the group away, so a
// copy would remove it a second time.
struct Courier::Bar {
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
    Bar(const Bar&) = delete;
    ~Bar() { group->remove(); }

    std::shared_ptr<ui::Group> group = ui::layer(ui::Layer::Splash).add(ui::group());
    Ptr<ui::Text> text;
    Ptr<ui::Progress> line;
};

void Courier::send(Errand errand) {
    std::make_shared<Courier>(std::move(errand))->next();
}

// `errand_` is filled first, because the splash screen takes its text from there and no longer
// from the moved argument.
Courier::Courier(Errand errand)
    : errand_(std::move(errand)),
      cover_(splash().showSplashScreen(errand_.splashText)),
      awakeOnMenu_(lifeCycle().gDontExitOnMenuSuspend()) {}

void Courier::next() {
    appScope().afterOpen(0, [self = shared_from_this()] { self->takeStep(); });
}

void Courier::takeStep() {
    if (errand_.steps.empty()) return end();
    // The step leaves the queue before it runs, as it may itself change the queue by `insert` or
    // `fail`.
    const Step step = std::move(errand_.steps.front());
    errand_.steps.pop_front();
    // This catches only what a step throws while it runs. An answer that comes later has to call
    // `fail` itself.
    try {
        step(*this);
    } catch (const data::DiskIsFull&) {  // for the copy that is to be sent: no change was lost
        fail(tr("backup_noRoom"));
    } catch (const Mishap& trouble) {
        fail(trouble.what());
    }
}

void Courier::insert(std::deque<Step> steps) {
    // With C and D left, inserting A and B gives A, B, C, D.
    errand_.steps.insert(errand_.steps.begin(), std::make_move_iterator(steps.begin()),
                         std::make_move_iterator(steps.end()));
}

void Courier::fail(const std::string& why) {
    errand_.steps.clear();
    // The cover is lifted before the warning is shown. An empty reason falls back on the text of
    // the errand.
    end();
    notices().transientWarning(why.empty() ? errand_.failure : why, 4000, true);
}

void Courier::end() {
    bar_ = nullptr;
    cover_ = awakeOnMenu_ = nullptr;
    // `ended` is taken out before the call, so it cannot be called twice.
    if (const auto ended = std::exchange(errand_.ended, nullptr)) ended();
}

void Courier::tell(const std::string& text) {
    if (!bar_) bar_ = std::make_shared<Bar>();
    bar_->text->text(text);
    bar_->line->value(0);
}

UtilsDropbox::Transfer Courier::watched(UtilsDropbox::Transfer transfer) {
    // The bar is held weakly, so progress that arrives after the end finds none and is dropped.
    // Only a bar that `tell` has made before the transfer is moved. A total of 0 is skipped, as it
    // cannot be divided by.
    transfer.onProgress = [bar = std::weak_ptr(bar_)](std::int64_t done, std::int64_t total) {
        if (const auto shown = bar.lock(); shown && total > 0)
            shown->line->value(std::min(1., double(done) / double(total)));
    };
    return transfer;
}

void Courier::upload(UtilsDropbox::Transfer transfer) {
    dropbox().putFile(appScope(), watched(std::move(transfer)),
                      [self = shared_from_this()](const sys::Reply& reply) {
                          isSuccess(reply) ? self->next() : self->fail();
                      });
}

void Courier::download(UtilsDropbox::Transfer transfer,
                       const std::function<bool(const sys::Reply&)>& isNoMatter) {
    const auto arrived = [self = shared_from_this(), isNoMatter](const sys::Reply& reply) {
        // Only a reply with status 200 counts as a file. Other replies go to `isNoMatter`, if
        // given, which can let the errand go on without the file.
        const bool isThere = !reply.networkError && reply.status == 200;
        if (isThere || (isNoMatter && isNoMatter(reply))) return self->next();
        self->fail(reply.isDiskFull ? tr("backup_noRoom") : "");
    };
    dropbox().getFile(appScope(), watched(std::move(transfer)), arrived);
}

}  // namespace backup
