/*
 * Registers the pages on which a coach scores for archers, chooses a coach event, or scores for a
 * team. Archers come from established relations, and their rounds hang on a category event found
 * for that archer at a shared tournament. scoreAt prepares such a round and sends it to the
 * scoring screen, which the page then opens for one archer at a time. The pages for scoring
 * archers do nothing outside the Coach edition.
 */
#include "app/routes/matches.h"
#include "base/edition.h"
#include "data/constants/roundConstants.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "matches/coach/OverlaySelectTournament.h"
#include "model/matches/XLogicTeam.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/targets/XLogicAnimal.h"
#include "rounds/cards/ArcherScoringState.h"
#include "support/Scoring.h"
#include "support/samples/people.h"

namespace {

// The archer is the one who asked for the relation, so the requester's uuid is the archer's.
Uuid coached(const std::string& name) {
    return people::relate({name}, XEnumRelationStatus::ESTABLISHED)->requesterUUID;
}

// Gives the archer a round at the tournament and shoots the labels into it. The entry type is
// saved on the first end set before the shots, and the set is sent to scoring last, when its shots
// are there.
void scoreAt(const Ptr<XLogicTournament>& tournament, const Uuid& archer, const std::string& type,
             const std::string& labels, XEnumEntryType entry = XEnumEntryType::TARGET) {
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, archer, tournament->uuid, XEnumCategoryType::TARGET);
    const auto round = shooting::newRound(type, {}, event);
    const auto set = round->endSets()[0];
    set->entryTypeEnum = entry;
    set->save();
    shooting::shoot(*round, labels);
    sendToScoring(*set, archer);
}

const Page scoreArchers("scoreArchers", [](Sheet& sheet) {
    if (edition() != Edition::Coach) return;  // only a coach scores for others
    const Uuid coach = db().currentUserUUID;
    const Uuid ann = coached("Ann"), max = coached("Maximiliana von Hohenstein-Falkenberg"),
               bob = coached("Bob");
    sheet.addQuickTabs();
    // Opens the scene for a single archer and presses a tab by its translated title, so tab is a
    // language key and not the visible text.
    const auto open = [&](const Uuid& archer, const char* tab) {
        nav().go(route::SceneScoreArchers{.coachUUID = coach, .once = {.archerUUIDs = {archer}}});
        sheet.settle();
        sheet.press(tr(tab));
    };
    open(ann, "coach_roundsTab");
    sheet.snap("noRounds");
    open(ann, "coach_scoringTab");
    sheet.snap("noEndSet");

    // One event for all three archers. Each gets a different round and a different number of
    // shots; only Maximiliana's is entered on a card, the others use the default target entry.
    const auto evening = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    scoreAt(evening, ann, "FITA Men Senior", "10 9 9 8 8 7  X 10");
    scoreAt(evening, max, "FITA 720", "X 10 9 9 8 7  10 9", XEnumEntryType::CARD);
    scoreAt(evening, bob, "Vegas 300", "10 9 9");
    open(bob, "coach_scoringTab");
    sheet.snap("triple");
    open(max, "coach_scoringTab");
    sheet.snap("byValue");
    open(ann, "coach_scoringTab");
    // Places three arrows in a row to the left, at x = -30, -40 and -50, with y kept at 12.
    for (int slot = 3; slot <= 5; ++slot) thumb::place(sheet, slot, {-10. * slot, 12});
    sheet.snap("onTarget");
    sheet.press("#ARCHERS");
    sheet.snap("archers");
    sheet.back();
    open(max, "coach_roundsTab");
    sheet.snap("rounds");
});

const Page coachedEnds("coachedEnds", [](Sheet& sheet) {
    if (edition() != Edition::Coach) return;
    const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const Uuid archer = coached("Maximiliana von Hohenstein-Falkenberg");
    // Starts a round at the night's event for the given category and opens it for scoring. What
    // the round needs is added before it opens: a match gets a finished end, a 3D round gets an
    // animal.
    const auto open = [&](XEnumCategoryType category, const char* type) {
        const auto round = shooting::newRound(type, {},
                                              XLogicEvent::findCategoryEventForArcherAtTournament(
                                                  db().currentUserUUID, archer, night->uuid, category));
        // A narrow loss: 9 + 9 + 8 makes 26 against 27.
        if (round->endSets()[0]->isMatch()) shooting::shootMatchEnd(*round, "9 9 8", {.opponentScore = 27});
        if (category == XEnumCategoryType::THREE_D)
            round->endSets()[0]->ends()[0]->setAnimal(*load<XLogicAnimal>("TRUE LIMIT 1").front(), nullptr);
        thumb::openScoring(sheet, round);
    };
    sheet.addQuickTabs();
    open(XEnumCategoryType::TARGET, "FITA Men Senior");
    sheet.snap("round");
    open(XEnumCategoryType::TARGET, "WA Recurve Elimination @70M");
    sheet.press("#ARROW_LEFT");
    sheet.snap("match");
    shooting::saveCourse(1);
    open(XEnumCategoryType::THREE_D, "Woods");
    sheet.snap("animal");
});

const Page coachEvents("coachEvents", [](Sheet& sheet) {
    const auto open = [&] {
        nav().overlay(nav().showing(), route::OverlaySelectTournament{.callback = [](const auto&) {}});
        sheet.settle();
    };
    open();
    sheet.snap("none");
    sheet.back();
    // Eleven events share one name and the last, i = 11, gets the long one. That makes the press
    // on Selection below unambiguous.
    for (int i = 0; i < 12; ++i)
        XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT})
            ->setName(i == 11 ? "Selection shoot of the juniors for the outdoor season in spring"
                              : "Club night");
    open();
    sheet.press("Selection");
    sheet.snap("many");
    sheet.press("#TRAY");
    sheet.snap("tray");
});

const Page teamEnd("scoringTeam", [](Sheet& sheet) {
    using namespace databaseConstants;
    const auto team = create<XLogicTeam>();
    team->name = "Indoor";
    team->save();
    const auto event = XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::TARGET,
                                                 .archerUUID = db().currentUserUUID,
                                                 .teamUUID = team->uuid});
    // The team grows by one member per turn. Ann alone gets no round; with Maximiliana there are
    // two and a mixed team round is opened; with Bob there are three and a team round follows. The
    // member is inserted before the round is built, so the round is made for the team as it then
    // stands.
    for (const char* name : {"Ann", "Maximiliana", "Bob"}) {
        db().run(
            "INSERT INTO teamMap (uuid, ownerUUID, archerUUID, teamUUID) VALUES (:id, :me, :archer, :team)",
            {{"id", utilsUUID::getUUID()},
             {"me", db().currentUserUUID},
             {"archer", people::meet({name})->uuid},
             {"team", team->uuid}});
        // Wrapped in a string because comparing two character pointers would compare addresses,
        // not letters.
        if (name == std::string("Ann")) continue;
        sheet.addQuickTabs();
        const bool isPair = name == std::string("Maximiliana");
        const auto round = utilsEvent::buildNewRound(
            *event,
            XLogicRoundType::fetchRoundType(isPair ? roundTypeUUID_WA18MixedTeamRecurveEliminationRound
                                                   : roundTypeUUID_WA18TeamRecurveEliminationRound));
        const auto set = thumb::openScoring(sheet, round);
        thumb::place(sheet, 2, {10, 20});
        thumb::place(sheet, 3, {-10, 12});
        sheet.snap(isPair ? "two" : "three");
        if (isPair) continue;
        // Reached only in the turn for three archers; the pair has moved on to the next turn
        // above.
        gQuickTabs().assertTeamScoringConfigTab({.endSet = set->uuid});
        gQuickTabs().activateTab(QuickTab::TEAMSCORINGCONFIG);
        sheet.settle();
        sheet.snap("face");
    }
});

}  // namespace
