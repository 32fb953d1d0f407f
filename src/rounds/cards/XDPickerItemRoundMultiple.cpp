/*
 * Fills the card of a round from what round() returns at that moment and opens it into one card
 * per end-set, in the order of endSets(). A deleted round gives an empty card without children.
 */
#include <nlohmann/json.hpp>

#include "rounds/cards/XDPickerItemRoundMultiple.h"

#include "base/edition.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "rounds/cards/ArcherScoringState.h"
#include "rounds/cards/XDPickerItemEndSet.h"

namespace {

// True only in the coach edition, for the one end-set that the archer's scoring state points to.
bool isScoredByCoach(const XLogicSet& set, const Uuid& archer) {
    return edition() == Edition::Coach && scoringStateOf(archer).get().endSetUUID == set.uuid;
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
