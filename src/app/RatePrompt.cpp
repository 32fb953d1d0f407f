/*
 * Counts created events in a stored `Rating` and asks for a rating when enough have come. The
 * constructor first settles which version the stored answer belongs to, then connects the counter,
 * so an event is counted against the right record. The answer comes back later through the alert's
 * callback, which writes the same setting that the counter reads.
 */
#include "app/RatePrompt.h"

#include <nlohmann/json.hpp>

#include "app/phone.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "data/signals.h"
#include "platform/sys.h"

namespace {

constexpr int usesUntilPrompt = 6;

struct Rating {
    int uses = 0;
    bool isRated = false, isRefused = false;

    static Rating fromJson(const Json& stored) {
        return {member<int>(stored, "uses").value_or(0), member<bool>(stored, "rated").value_or(false),
                member<bool>(stored, "refused").value_or(false)};
    }
    Json toJson() const { return {{"uses", uses}, {"rated", isRated}, {"refused", isRefused}}; }
};
const Setting<Rating> gRating{"gRating"};
const Setting<double> versionRated{"versionRated", appVersion};

// An unset `versionRated` reads as the current version, so it is not older: the rating is kept and
// both settings are stored. Only a lower stored version clears the rating. A current or higher one
// that is stored changes nothing.
void resetForNewVersion() {
    const bool isOlder = versionRated.get() < appVersion;
    if (!isOlder && versionRated.isSet()) return;
    gRating.set(isOlder ? Rating() : gRating.get());
    versionRated.set(appVersion);
}

void prompt(Scope& owner) {
    // The values follow the order of the labels below, counted from 1, so both must change
    // together.
    enum Button { Yes = 1, NotYet, Never };
    sys::alert(owner, tr("main_rateTitle"), tr("main_rateCaption"),
               {tr("yes"), tr("main_rateNotYet"), tr("main_rateNever")}, [](int button) {
                   // The counter has already been stored as 0, so there is nothing to write.
                   if (button == NotYet) return;
                   gRating.set({.isRated = button == Yes, .isRefused = button == Never});
                   if (button == Yes) sys::openOutside(storePage());
               });
}

void gIncrementRateItCounter(Scope& owner) {
    Rating rating = gRating.get();
    if (rating.isRated || rating.isRefused || storePage().empty()) return;
    // The stored count runs from 0 to 5. The event that finds 5 is the sixth: it stores 0 and
    // asks.
    const bool isDue = rating.uses >= usesUntilPrompt - 1;
    rating.uses = isDue ? 0 : rating.uses + 1;
    gRating.set(rating);
    if (isDue) prompt(owner);
}

}  // namespace

const std::string& storePage() {
    return gOSType() == "android" ? buildSettings().rateItLinkAndroid : buildSettings().rateItLinkApple;
}

RatePrompt::RatePrompt() {
    resetForNewVersion();
    eventCreated.connect(scope_, [this] { gIncrementRateItCounter(scope_); });
}
