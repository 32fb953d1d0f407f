/*
 * Fills a sliding panel with a coach's archers when it opens and empties it when it closes. The
 * list is fetched and filtered on each opening, so it follows changes made in between. onSlide, if
 * set, hears of the opening before the content is built and of the closing before it is removed.
 */
#include "social/coach/XDisplayArcherSelectSlidePanel.h"

#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"
#include "platform/transitions.h"
#include "social/coach/ArcherRows.h"

XDisplayArcherSelectSlidePanel::XDisplayArcherSelectSlidePanel(const Options& options)
    : XDisplaySlidePanel(options.panel), options_(options) {}

void XDisplayArcherSelectSlidePanel::doOnOpening() {
    if (options_.onSlide) options_.onSlide(true);
    constexpr double top = 40;
    const double width = options_.panel.panelWidth;
    auto archers = social::fetchArchersInView(options_.coachUUID);
    if (options_.isLeftOut) std::erase_if(archers, options_.isLeftOut);
    // Content left by an opening that no closing followed is removed, so that two lists do not lie
    // on each other.
    if (content_) content_->remove();
    content_ = slideGroup().appendItem<XD>({});
    content_->add(
        newSplaination({.text = tr("coach_tapTwiceToAdd"), .at = {5, 4, ui::TopLeft}, .width = width - 45}));
    content_->add(ui::box({.at = {0, top, ui::TopLeft}, .size = {width, 2}, .fill = "ORANGE"}));
    // The list starts at 42 and is panelHeight - 44 high, so it ends 2 above the panel's lower
    // edge.
    content_->appendItem<social::ArcherRows>({.maxWidth = width,
                                              .maxHeight = options_.panel.panelHeight - top - 4,
                                              .archers = std::move(archers),
                                              .selectArcherAction = *options_.selectArcherAction,
                                              .noArchers = tr("coach_allArchersAreListed")},
                                             {.y = top + 2});
    ui::from(scope_, *content_, {.alpha = 0, .ms = 300});
}

void XDisplayArcherSelectSlidePanel::doOnClosing() {
    if (options_.onSlide) options_.onSlide(false);
    if (content_) std::exchange(content_, nullptr)->remove();
}
