#include "XDCommon/texts/XDTextTimeSince.h"

#include "base/time/Clock.h"
#include "base/tr.h"

namespace {

constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

struct Age {
    std::int64_t days, hours, minutes, seconds;
};

// Rounds down, also below zero.
Age ageOf(std::int64_t seconds) {
    const std::int64_t inDay = (seconds % day + day) % day;
    return {(seconds - inDay) / day, inDay / hour, inDay % hour / minute, inDay % minute};
}

std::string counted(std::int64_t count, const std::string& one, const std::string& several) {
    const bool isSingular = count == 1 || (count == 0 && language() == "fr");
    return std::to_string(count) + ' ' + (isSingular ? one : several);
}

std::string wordsFor(const Age& age) {
    std::string words;
    if (age.days > 0) words += counted(age.days, tr("day"), tr("days")) + ' ';
    if (age.hours > 0 || !words.empty()) words += counted(age.hours, tr("hour"), tr("hours")) + ' ';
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
    const Age age = ageOf(Clock::epoch() - *zeroTime_);
    setText(tr("labelAndValue", prefix_, tr("ago", wordsFor(age))));
    setColor(age.days > 0 ? "RED_MEDIUM" : age.hours > 0 ? "DARK_ORANGE" : "GREEN_VDARK");
    refreshTimer_ = scope_.after((minute - age.seconds + .5) * 1000, [this] { updateText(); });
}
