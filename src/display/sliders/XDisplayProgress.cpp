/*
 * Shows a count as text and as a bar. Every change of the wording, the count or the maximum goes
 * through `updateProgress`, which renews the text at once but moves the bar only if it is not
 * pausing. A change during a pause is marked, and the end of the pause catches up with it.
 */
#include "display/sliders/XDisplayProgress.h"

#include <algorithm>
#include <cmath>

#include "XDCommon/texts/squeeze.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"

XDisplayProgress::XDisplayProgress(const Options& options)
    : XDisplayItem(options.box), maxValue_(options.maxValue), currentValue_(options.currentValue) {
    const double middle = screenCentre().x, width = screenSize().w;
    // Made first because the height of the box depends on it, but added after the box so that it
    // lies in front.
    bar_ = ui::progress({middle, 20, ui::Top}, width - 80);
    add(ui::box({.at = {middle, -5, ui::Top},
                 .size = {width - 40, bar_->size().h + 35},
                 .corner = 5,
                 .fill = {"BLACK", .8}}));
    add(bar_);
    text_ = add(ui::text({.at = {middle, 0, ui::Top},
                          .font = BoldFontName,
                          .fontSize = 14,
                          .color = "ORANGE_LIGHT",
                          .embossed = true}));
    // Writes to both the text and the bar, so it comes after they are made.
    setLangKey(options.langKey);
}

void XDisplayProgress::setLangKey(const std::string& key) {
    wording_ = tr(key);
    updateProgress();
}

void XDisplayProgress::setCurrentValue(int value) {
    // With a maximum of 10, 12 becomes 10 and -3 becomes 0.
    currentValue_ = std::max(0, std::min(value, maxValue_));
    updateProgress();
}

void XDisplayProgress::setMaxValue(int max) {
    maxValue_ = max;
    bar_->value(0);
    updateProgress();
}

void XDisplayProgress::incrementMax(int by) {
    // The share done may shrink, so the bar can move back: 50 of 100 is half, 50 of 200 a quarter.
    maxValue_ += by;
    updateProgress();
}

void XDisplayProgress::updateProgress() {
    text_->text(fillMarkers(wording_, {shownCount(currentValue_), shownCount(maxValue_)}));
    squeeze(*text_, screenSize().w - 50);
    // Set before the test, so that a change during a pause is not lost: the timer in `moveBar`
    // finds the mark.
    isBarBehind_ = true;
    if (!isBarPausing_) moveBar();
}

// It moves at most ten times a second, however often the work reports. Without work it is full.
void XDisplayProgress::moveBar() {
    // Cut down to whole hundredths, so the bar is full only when all is done: 999 of 1000 gives
    // 0.99.
    bar_->value(maxValue_ <= 0 ? 1 : std::floor(100. * currentValue_ / maxValue_) / 100);
    isBarBehind_ = false;
    isBarPausing_ = true;
    scope_.after(100, [this] {
        isBarPausing_ = false;
        // Uses the counts of this moment, so many changes in one pause cost one move. With nothing
        // new the timer is not renewed, and the next change moves the bar at once.
        if (isBarBehind_) moveBar();
    });
}
