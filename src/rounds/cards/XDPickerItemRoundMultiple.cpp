#include "rounds/cards/XDPickerItemRoundMultiple.h"

#include <nlohmann/json.hpp>

#include "base/edition.h"
#include "data/appLocalPersistence.h"
#include "model/scoring/XLogicRound.h"
#include "rounds/cards/XDPickerItemEndSet.h"

namespace {

struct ScoringState {  // where a coach scores for an archer
    static ScoringState fromJson(const Json& stored) {
        return {member<std::string>(stored, "endSetUUID").value_or("")};
    }
    Json toJson() const { return {{"endSetUUID", endSetUUID}}; }

    std::string endSetUUID;
};

bool isScoredByCoach(const XLogicSet& set, const Uuid& archer) {
    if (edition() != Edition::Coach) return false;
    const Setting<ScoringState> scoring{
        appLocalPersistence::binPreferences(archer.text()).place("archerScoringState")};
    return scoring.get().endSetUUID == set.uuid.text();
}

}  // namespace

CardContent XDPickerItemRoundMultiple::content() {
    const auto shown = round();
    return shown ? contentOf(*shown) : CardContent{};
}

XDPickerItem::List XDPickerItemRoundMultiple::childCards() const {
    const auto shown = round();
    if (!shown) return {};
    List cards;
    for (const auto& set : shown->endSets()) {
        cards.push_back(std::make_shared<XDPickerItemEndSet>(set->uuid, maxWidth() - 10, host_));
        if (isScoredByCoach(*set, host_.currentArcherUUID)) cards.back()->addHighlight();
    }
    return cards;
}
