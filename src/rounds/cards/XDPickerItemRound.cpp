/*
 * Holds what the cards of all rounds share, whether they have one end-set or several: the common
 * content, the tray and its actions. of() picks the subclass, which passes its own lines, icons
 * and side part to contentOf() to be merged with the shared ones. The card stores the round's
 * identifier, and the actions fetch the round when they are pressed, so they do nothing if it has
 * been deleted. A round of a match also shows the match's name and offers standings and chat.
 */
#include "rounds/cards/XDPickerItemRound.h"

#include <algorithm>

#include "app/Navigation.h"
#include "app/routes/analysis.h"
#include "app/routes/matches.h"
#include "app/routes/social.h"
#include "base/Notices.h"
#include "display/popups/XDBlockingPopup.h"
#include "journal/entries/openJournal.h"
#include "model/matches/RoundMatch.h"
#include "model/people/conversations.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/targets/XLogicScoringStyle.h"
#include "rounds/cards/XDPickerItemRoundMultiple.h"
#include "rounds/cards/XDPickerItemRoundSingle.h"
#include "rounds/cards/cardParts.h"
#include "rounds/cards/cardTexts.h"
#include "rounds/cards/inviteArchers.h"
#include "rounds/summaries/OverlaySummary.h"

namespace {

// The constructor adds this to the card's height under the same condition by which contentOf()
// adds the opponent's line. Change both together, or the line lacks room or leaves a gap.
constexpr double opponentLineHeight = 12;

std::string styleText(const XLogicRound& round) {
    return displayStringOf(round.scoringStyle) +
           (round.useInsideOut ? " (" + tr("scoringInsideOut") + ")" : "");
}

std::vector<CardContent::Icon> iconsOf(const XLogicRound& round, bool hasMatch) {
    std::vector<CardContent::Icon> icons;
    if (round.hasPicts()) icons.push_back(cardParts::picture());
    if (round.isNumberedArrows())
        icons.push_back({"qelIcons/numberHash.png", tr("sceneListRounds_NumberedArrowsInUse")});
    if (round.isShotMetrics())
        icons.push_back({"qelIcons/shotMetrics.png", tr("xdPickerItemRound_metricsInUse")});
    const bool isComplete = round.isComplete();
    icons.push_back(cardParts::completion(
        isComplete, isComplete ? tr("sceneListRoundsComplete") : tr("sceneListRoundsNotComplete")));
    // hasMatch is tested first because matchUUID is empty for other rounds. The icon depends on
    // all messages but carries the unread count: with five messages, all read, it is there with a
    // count of 0.
    if (hasMatch && countMatchMessages(*round.matchUUID) > 0)
        icons.push_back(cardParts::chat(countUnreadMatchMessages(*round.matchUUID)));
    return icons;
}

// The route is captured by value, since the popup can call the builder when the caller's local
// variable no longer exists.
auto panelOf(auto route) {
    return [route](double width, double height) { return nav().panel(route, {width, height}); };
}

}  // namespace

Ptr<XDPickerItemRound> XDPickerItemRound::of(const XLogicRound& round, double width,
                                             const RoundCardHost& host) {
    // A count of 0 also leads to the card for several end-sets, so XDPickerItemRoundSingle can
    // rely on there being exactly one when it is made.
    if (round.fetchSetCount() == 1) return std::make_shared<XDPickerItemRoundSingle>(round, width, host);
    return std::make_shared<XDPickerItemRoundMultiple>(round, width, host);
}

XDPickerItemRound::XDPickerItemRound(const XLogicRound& round, ui::Size size, RoundCardHost host)
    : BrowserCard(round.uuid, BrowserLevel::Round,
                  {size.w, size.h + (round.matchOpponentTypeEnum ? opponentLineHeight : 0)},
                  styles::roundCard),
      host_(std::move(host)) {
    // CardTree opens cards with this flag on a further tap; without it, the round would be handed
    // on as a leaf.
    canHaveChildren = true;
}

Ptr<XLogicRound> XDPickerItemRound::round() const {
    return XLogicRound::fetchRoundIfExists(uuid);
}

std::string XDPickerItemRound::preTitle() const {
    const auto shown = round();
    if (!shown) return {};
    const auto match = matchOf(*shown);
    // A match's name takes precedence over the round's own, in the same order as the headings in
    // contentOf().
    return match ? match->name : shown->getDisplayString();
}

// Takes the side part, lines and icons from ofKind; its other fields are ignored, so a subclass
// that sets a heading or figures there would not see them.
CardContent XDPickerItemRound::contentOf(const XLogicRound& round, const CardContent& ofKind) const {
    const Totals totals = round.fetchScore();
    const auto match = matchOf(round);
    CardContent content{.heading = {cardParts::title(round.getDisplayString(), 14)},
                        .side = ofKind.side,
                        .lines = {{.text = styleText(round), .fontSize = 10, .color = "GRAY_DARK"},
                                  cardParts::score(totals, 13),
                                  {.text = round.getDateTimeString(), .fontSize = 10, .color = "GRAY_DARK"}},
                        .icons = iconsOf(round, match.has_value()),
                        .figures = {averageLine(totals), shotsLine(totals)}};
    if (match) {
        content.watermarks = {cardParts::wideWatermark("watermarks/match.png")};
        // The match's name goes in front of the round's title, which stays as the second heading.
        content.heading.insert(content.heading.begin(), {.text = match->name,
                                                         .font = ItalicFontName,
                                                         .color = "VERY_DARK_ORANGE",
                                                         .lead = labelled(tr("match"), "")});
    }
    // The order gives the layout: shared lines first, then those of the subclass, and the opponent
    // last.
    std::ranges::copy(ofKind.lines, std::back_inserter(content.lines));
    std::ranges::copy(ofKind.icons, std::back_inserter(content.icons));
    if (const auto opponent = round.matchOpponentTypeEnum)
        content.lines.push_back(
            {labelled(tr("opponent"), getDisplayString(*opponent)), 11, BoldFontName, "GREEN_VDARK"});
    cardParts::addLock(content, round.event());
    return content;
}

BrowserCard::Tray XDPickerItemRound::tray() {
    const auto showSummary = [this] {
        if (const auto shown = round())
            nav().overlay(nav().showing(),
                          route::OverlaySummary{.archer = host_.currentArcherUUID, .of = shown});
    };
    const auto showAnalysis = [this] {
        notices().playSound("forwardButton");
        if (const auto shown = round())
            nav().go(route::SceneAnalysis{.archer = shown->event()->shooter(), .round = shown});
    };
    const auto favorite = [this] {
        if (const auto shown = round())
            XLogicFavorite::createFavorite(nav().showing(), *shown, host_.currentArcherUUID);
    };
    // This fetch decides which buttons are offered when the tray is built. Most actions fetch
    // again, as the round may have changed by the time one is pressed.
    const auto shown = round();
    // These are not opposites. A round that has a matchUUID but whose match is not found is
    // neither, so it gets no standings, no chat and no favorite.
    const bool isOfMatch = shown && matchOf(*shown), isFree = shown && !shown->matchUUID;
    // An empty action stands for a button that is not offered.
    const auto onlyIf = [](bool isOffered, auto action) {
        return isOffered ? ReleaseAction(action) : ReleaseAction();
    };
    return {.name = "roundTray",
            .actions = {{"ARCHERS", inviteArchersTo(shown, host_.currentArcherUUID)},
                        {"STANDINGS", onlyIf(isOfMatch, [this] { handleShowStandings(); })},
                        {"CHAT", onlyIf(isOfMatch, [this] { handleMatchChat(); })},
                        {"FAVORITE", onlyIf(isFree, favorite)},
                        {"SUMMARY", showSummary},
                        {"ANALYSIS", showAnalysis},
                        {"JOURNAL", [this] { handleNote(); }},
                        {"DELETE", actionFor(host_.deleteRoundCallback)}}};
}

void XDPickerItemRound::handleShowStandings() const {
    const auto shown = round();
    if (!shown) return;
    // Relies on tray() offering this for rounds of a match, which have a matchUUID to dereference.
    const route::XDWidgetMatchStandings standings{.matchUUID = *shown->matchUUID,
                                                  .currentArcherUUID = host_.currentArcherUUID};
    nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                   .title = tr("sceneMatchSummary_title"),
                                                   .userUUID = *host_.currentArcherUUID,
                                                   .contentBuilder = panelOf(standings)});
}

void XDPickerItemRound::handleMatchChat() {
    const auto shown = round();
    // Unlike the standings, the chat needs the match itself for its subtitle, so it stops if the
    // match has gone since the tray was built.
    const auto match = shown ? matchOf(*shown) : std::nullopt;
    if (!match) return;
    const route::XDWidgetMessages chat{.toUUID = *shown->matchUUID,
                                       .messageType = XEnumMessageType::TO_MATCH};
    // Messages read in the popup change the unread count, so the card is rendered again when the
    // popup closes. The callback is guarded by scope_ because it runs later, when the list may
    // have replaced this card.
    const auto countAgain = scope_.guard([this] { refresh(); });
    nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                   .title = tr("matchChat"),
                                                   .subtitle = match->name,
                                                   .userUUID = *host_.currentArcherUUID,
                                                   .contentBuilder = panelOf(chat),
                                                   .exitCallback = [countAgain] { countAgain(); }});
}

// The journal outlives this card, which a refresh of the list may replace while the archer writes.
void XDPickerItemRound::handleNote() const {
    const auto shown = round();
    if (!shown) return;
    // The entry is linked to both the round and its round type, so two identifiers go along. No
    // callback into this card is passed.
    journal::openJournal(
        nav().showing(),
        {.ownerUUID = host_.currentArcherUUID,
         .creatableTypes = journalKindsOf(fetchRoundAndTypeEnums()),
         .recordTypeToUUIDMap = RecordTypeToUUIDMap{{XEnumLogEntryType::ROUND, {uuid}},
                                                    {XEnumLogEntryType::ROUND_TYPE, {shown->roundTypeUUID}}}},
        {.subtitle = shown->getDisplayString()});
}
