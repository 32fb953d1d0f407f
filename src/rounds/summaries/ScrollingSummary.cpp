#include "rounds/summaries/ScrollingSummary.h"

#include "XDCommon/tabs/scrollingArea.h"
#include "app/behindIndicator.h"

namespace rounds {

ScrollingSummary::ScrollingSummary(SummarySubject subject, const Room& room)
    : subject_(std::move(subject)), room_(room), area_(add(scrollingArea({0, 0, room.width, room.height}))) {
    add(ui::box({.at = {0, 0, ui::Left}, .size = {room.width, 2}, .fill = "ORANGE"}));
    build();
}

void ScrollingSummary::build() {
    behindIndicator(scope_, [this] {
        const auto page = std::make_shared<SummaryPage>(subject_, room_.width, room_.coveredWidth);
        fill(*page);
        if (const auto before = std::exchange(page_, area_->content().add(page))) before->remove();
    });
}

// A finger on the face magnifies it, so there must be room beside it to scroll by.
void ScrollingSummary::addPlot(SummaryPage& page) {
    constexpr double besideFace = 34;
    if (subject_.canPlot())
        page.addPlot({.diameter = room_.width - 2 * besideFace, .switched = [this] { build(); }});
}

}  // namespace rounds
