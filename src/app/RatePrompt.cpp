#include "app/RatePrompt.h"

#include <nlohmann/json.hpp>

#include "app/phone.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/signals.h"
#include "platform/sys.h"

namespace {

constexpr int usesUntilPrompt = 6;

struct Rating {
    int uses = 0;
    bool isRated = false, isRefused = false;

    static Rating load() {
        const Json stored = settings().get("gRating");
        return {member<int>(stored, "uses").value_or(0), member<bool>(stored, "rated").value_or(false),
                member<bool>(stored, "refused").value_or(false)};
    }
    void save() const {
        settings().set("gRating", {{"uses", uses}, {"rated", isRated}, {"refused", isRefused}});
        settings().save();
    }
};

void resetForNewVersion() {
    const Json versionRated = settings().get("versionRated");
    const bool isOlder = versionRated.is_number() && versionRated < appVersion;
    if (!isOlder && !versionRated.is_null()) return;
    settings().set("versionRated", appVersion);
    (isOlder ? Rating() : Rating::load()).save();
}

const std::string& storePage() {
    return gOSType() == "android" ? buildSettings().rateItLinkAndroid : buildSettings().rateItLinkApple;
}

void prompt(Scope& owner) {
    enum Button { Yes = 1, NotYet, Never };
    sys::alert(owner, tr("main_rateTitle"), tr("main_rateCaption", gAppName()),
               {tr("yes"), tr("main_rateNotYet"), tr("main_rateNever")}, [](int button) {
                   if (button == NotYet) return;
                   Rating{.isRated = button == Yes, .isRefused = button == Never}.save();
                   if (button == Yes) sys::openOutside(storePage());
               });
}

void gIncrementRateItCounter(Scope& owner) {
    Rating rating = Rating::load();
    if (rating.isRated || rating.isRefused) return;
    const bool isDue = rating.uses >= usesUntilPrompt - 1;
    rating.uses = isDue ? 0 : rating.uses + 1;
    rating.save();
    if (isDue) prompt(owner);
}

}  // namespace

RatePrompt::RatePrompt() {
    resetForNewVersion();
    eventCreated.connect(scope_, [this] { gIncrementRateItCounter(scope_); });
}
