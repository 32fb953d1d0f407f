/*
 * Writes the age of a moment as words with a colour and renews them by a timer. Each update
 * cancels the pending timer before it may start another, so no two run side by side. Without a
 * moment there is nothing to count, and no timer is started.
 */
#include "XDCommon/texts/XDTextTimeSince.h"

#include <algorithm>

#include "base/time/Clock.h"
#include "base/tr.h"

namespace {

constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

struct Age {
    std::int64_t days, hours, minutes, seconds;
};

Age ageOf(std::int64_t moment) {
    const std::int64_t seconds =
        std::max<std::int64_t>(Clock::epoch() - moment, 0);  // a clock may be set back
    // 93784 seconds become 1 day, 2 hours, 3 minutes and 4 seconds.
    return {seconds / day, seconds % day / hour, seconds % hour / minute, seconds % minute};
}

std::string counted(std::int64_t count, const std::string& one, const std::string& several) {
    // French has the singular after zero as well.
    const bool isSingular = count == 1 || (count == 0 && language() == "fr");
    return std::to_string(count) + ' ' + (isSingular ? one : several);
}

std::string wordsFor(const Age& age) {
    std::string words;
    if (age.days > 0) words += counted(age.days, tr("day"), tr("days")) + ' ';
    // Hours of zero are written if days stand before them: "1 day 0 hours 5 minutes".
    if (age.hours > 0 || !words.empty()) words += counted(age.hours, tr("hour"), tr("hours")) + ' ';
    // Reached with no words only below one hour, so an age of exactly one hour still reads "1 hour
    // 0 minutes".
    if (age.minutes == 0 && words.empty()) return tr("lessThanAMinute");
    return words + counted(age.minutes, tr("minute"), tr("minutes"));
}

}  // namespace

XDTextTimeSince::XDTextTimeSince(Options options)
    : XDText(std::move(options.label)), prefix_(std::move(options.prefix)) {
    updateText();
}

void XDTextTimeSince::updateTime(std::optional<std::int64_t> epochSeconds) {
    zeroTime_ = epochSeconds;
    updateText();
}

void XDTextTimeSince::updateText() {
    scope_.cancel(refreshTimer_);
    if (!zeroTime_) {
        setText(tr("labelAndValue", prefix_, tr("never")));
        setColor("RED_MEDIUM");
        return;
    }
    const Age age = ageOf(*zeroTime_);
    setText(tr("labelAndValue", prefix_, tr("ago", wordsFor(age))));
    setColor(age.days > 0 ? "RED_MEDIUM" : age.hours > 0 ? "DARK_ORANGE" : ui::Color("GREEN_VDARK"));
    // Waits for the next full minute and half a second more: at 20 seconds, 40.5 seconds. Without
    // the margin the clock might still give the old minute.
    refreshTimer_ = scope_.after((minute - age.seconds + .5) * 1000, [this] { updateText(); });
}
