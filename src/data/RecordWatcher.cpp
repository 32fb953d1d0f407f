#include "data/RecordWatcher.h"

namespace {

constexpr double pauseMs = 2000;

}  // namespace

RecordWatcher::RecordWatcher(Options options) : options_(std::move(options)) {
    recordChanged.connect(scope_, [this](const RecordChange& change) {
        if (change.origin == Origin::Ours || !options_.concerns(change)) return;
        wasDeletion_ |= change.action == RowAction::Delete;
        wait();
    });
}

void RecordWatcher::wait() {
    scope_.cancel(pause_);
    pause_ = scope_.afterOpen(pauseMs, [this] { tell(); });
}

void RecordWatcher::tell() {
    if (options_.isBusy && options_.isBusy()) return wait();
    const auto changed = *options_.changed;
    changed(std::exchange(wasDeletion_, false));
}
