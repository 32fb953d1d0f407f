/*
 * Rewrites a line of text in every frame with the memory of the pictures and the highest program
 * memory among the last 30 frames, so that a short peak stays readable.
 */
#include "menu/experiments/StatusLine.h"

#include <algorithm>

#include "platform/screen.h"

using menu::StatusLine;

StatusLine::StatusLine() {
    line_ = add(ui::text({.at = {0, 0, ui::TopLeft}, .fontSize = 9, .color = "BLACK"}));
    scope_.eachFrame([this](double) { update(); });
}

void StatusLine::update() {
    constexpr std::int64_t kilobyte = 1024, megabyte = 1024 * kilobyte;
    constexpr std::size_t frames = 30;
    const ui::Memory memory = ui::memoryInUse();
    // Added before the maximum is taken, which needs at least one value.
    latest_.push_back(memory.program / kilobyte);
    if (latest_.size() > frames) latest_.pop_front();
    line_->text("  texture: " + std::to_string((memory.pictures + megabyte - 1) / megabyte) +
                "MB   localMax:" + std::to_string(std::ranges::max(latest_)).substr(0, 5));
}
