/*
 * Lets the archer edit the options of one round type on a page that is rebuilt whenever the mode
 * changes. open() stores the route and shows the first page; after that, the page holds the
 * current choices. Submitting remembers them for this round type and passes them to the route's
 * callback, while going back passes nullopt.
 */
#include "rounds/choice/options/OverlayRoundTypeOptions.h"

#include <nlohmann/json.hpp>

#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "display/panels/XDSceneHeader.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/choice/options/XDisplayRoundTypeOptions.h"

namespace {

const Setting<bool> advancedMode{"useAdvancedModeForRoundConfig", true};

// Each round type has its own key, so its preferences never mix with those of another.
Setting<std::optional<RoundOptions>> preferencesOf(const Uuid& roundType) {
    return {"roundTypePreferences_" + std::string(roundType.text())};
}

}  // namespace

// Gives nullopt as long as nothing has been stored for this round type.
std::optional<RoundOptions> rememberedOptions(const Uuid& roundType) {
    return preferencesOf(roundType).get();
}

OverlayRoundTypeOptions::OverlayRoundTypeOptions() : isAdvanced_(advancedMode.get()) {
    // The page begins 34 below the checkbox's top, and the same offset is taken off its height, so
    // it ends at the bottom of the panel.
    constexpr double pageY = contentTop + 34;
    // Stores the default on first use, so that the setting counts as set from then on.
    if (!advancedMode.isSet()) advancedMode.set(true);
    panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                      .title = tr("roundOptions"),
                                      .backCallback = [this] { goBack(); },
                                      .submitCallback = [this] { submit(); }});
    panel->appendItem<XDCheckbox>({.maxWidth = width - 8,
                                   .title = tr("sceneOverlaySelectSimpleRound_summaryAdvancedMode"),
                                   .isChecked = isAdvanced_,
                                   .stateChangeCallback = [this] { switchMode(); }},
                                  {.x = 4, .y = contentTop});
    area_ = panel->appendItem<XDScrollView>({.maxWidth = width, .maxHeight = height - pageY}, {.y = pageY});
}

void OverlayRoundTypeOptions::open(const Route& route) {
    // Must come before showPage(), which reads the round type and the limits from route_.
    route_ = route;
    showPage(route.roundOptions.value_or(RoundOptions{}));
}

void OverlayRoundTypeOptions::switchMode() {
    isAdvanced_ = !isAdvanced_;
    advancedMode.set(isAdvanced_);
    // The choices are read from the old page before showPage() removes it, so they carry over into
    // the other mode.
    showPage(page_->roundOptions());
}

void OverlayRoundTypeOptions::showPage(RoundOptions earlier) {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(*route_->roundType);
    if (!type) return goBack();  // another device has deleted it meanwhile
    area_->column().purgeContainedItems();
    page_ = area_->appendItem<XDisplayRoundTypeOptions>(
        {.maxWidth = area_->availableContentWidth(),
         .roundType = type,
         .roundOptions = roundOptionsFor(*type, earlier),
         .advancedMode = isAdvanced_,
         .offer = rounds::offerOnScreen(*type, route_->roundOptionLimits)});
}

void OverlayRoundTypeOptions::submit() {
    // Ignores a submit that comes before the overlay has entered.
    if (!hasEntered()) return;
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(*route_->roundType);
    if (!type) return goBack();
    const RoundOptions options = page_->roundOptions();
    // Remembers the choices as made on the page, before the route's limits are applied. A
    // restricted caller therefore gets limited options without those limits being stored.
    preferencesOf(route_->roundType).set(options);
    // The overlay is hidden first, so the callback runs with it out of the way and may open
    // something else.
    nav().hideOverlay();
    route_->callback(roundOptionsFor(*type, options, route_->roundOptionLimits));
}

void OverlayRoundTypeOptions::wentBack() {
    // Tells the caller that no options were chosen; nothing is remembered.
    route_->callback(std::nullopt);
}
