#include "rounds/choice/options/OverlayRoundTypeOptions.h"

#include <nlohmann/json.hpp>

#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "display/panels/XDSceneHeader.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/choice/options/XDisplayRoundTypeOptions.h"

namespace {

constexpr char modeKey[] = "useAdvancedModeForRoundConfig";

std::string preferencesKey(const Uuid& roundType) {
    return "roundTypePreferences_" + std::string(roundType.text());
}

void storeMode(bool isAdvanced) {
    settings().set(modeKey, isAdvanced);
    settings().save();
}

}  // namespace

std::optional<RoundOptions> rememberedOptions(const Uuid& roundType) {
    const Json stored = settings().get(preferencesKey(roundType));
    return stored.is_object() ? std::optional(RoundOptions::fromJson(stored)) : std::nullopt;
}

OverlayRoundTypeOptions::OverlayRoundTypeOptions() : isAdvanced_(settings().get(modeKey) != false) {
    constexpr double pageY = contentTop + 34;
    if (settings().get(modeKey).is_null()) storeMode(true);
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
    route_ = route;
    showPage();
}

void OverlayRoundTypeOptions::switchMode() {
    isAdvanced_ = !isAdvanced_;
    storeMode(isAdvanced_);
    if (route_->roundOptions) route_->roundOptions = page_->roundOptions();
    showPage();
}

void OverlayRoundTypeOptions::showPage() {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(*route_->roundType);
    if (!type) return goBack();  // another device has deleted it meanwhile
    const RoundOptionLimits& limits = route_->roundOptionLimits;
    area_->column().purgeContainedItems();
    page_ = area_->appendItem<XDisplayRoundTypeOptions>(
        {.maxWidth = area_->availableContentWidth(),
         .roundType = type,
         .roundOptions = startingOptions(*type, route_->roundOptions.value_or(RoundOptions{}), limits),
         .advancedMode = isAdvanced_,
         .offer = offerOnScreen(*type, limits)});
}

void OverlayRoundTypeOptions::submit() {
    if (!hasEntered()) return;
    if (!XLogicRoundType::fetchRoundTypeIfExists(*route_->roundType)) return goBack();
    const RoundOptions options = page_->roundOptions();
    settings().set(preferencesKey(route_->roundType), options.toJson());
    settings().save();
    nav().hideOverlay();
    route_->callback(options);
}

void OverlayRoundTypeOptions::wentBack() {
    route_->callback(std::nullopt);
}
