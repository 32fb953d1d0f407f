/*
 * Shows a round through its first end-set. The card keeps only the UUID of that end-set and
 * fetches it again for its content and its children, so a deleted end-set leaves an empty card
 * instead of stale data.
 */
#include "rounds/cards/XDPickerItemRoundSingle.h"

#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/scoreLine.h"
#include "rounds/cards/cardTexts.h"
#include "rounds/cards/endSetParts.h"

using namespace endSetParts;

// The round must already have an end-set, since at(0) has no fallback.
XDPickerItemRoundSingle::XDPickerItemRoundSingle(const XLogicRound& round, double width, RoundCardHost host)
    : XDPickerItemRound(round, {width, 97}, std::move(host)), endSetUUID_(round.endSets().at(0)->uuid) {}

Ptr<XLogicSet> XDPickerItemRoundSingle::endSet() const {
    return XLogicSet::fetchSetIfExists(endSetUUID_);
}

CardContent XDPickerItemRoundSingle::content() {
    const auto set = endSet();
    if (!set) return {};
    // With a match summary, the first line tells the result; without one, it tells how many arrows
    // to shoot.
    const auto verdict = set->round()->fetchMatchSummary();
    // The action captures the card itself, so it must not run after the card is gone.
    const auto score = [this] { host_.onDispatchToEndSetCallback(*this, endSetUUID_); };
    return contentOf(*set->round(), {.side = {scoreButton(*set, score), facePicture(*set, 34)},
                                     .lines = {{verdict ? labelled(tr("match"), resultOf(*verdict))
                                                        : arrowsText(*set, host_.currentArcherUUID),
                                                11},
                                               {set->secondsPerEndDisplayString(), 11},
                                               {faceText(*set), 11}},
                                     .icons = {entryIcon(*set)}});
}

XDPickerItem::List XDPickerItemRoundSingle::childCards() const {
    const auto set = endSet();
    return set ? endCards(*set, maxWidth() - 10, host_) : List{};
}
