/*
 * Draws message threads, archer pickers and shot statistics with chosen data, from none at all to
 * far too much, and snaps the result. People, messages and relations come from the talk, storeRow
 * and storedMedia helpers, while the statistics are written to a local preference per archer. Data
 * is put in place before the widget that shows it is built, so a thread or tab that gains data is
 * opened a second time. The presses and backs run in order, and each one relies on the screen the
 * previous one left.
 */
#include "app/routes/social.h"
#include "data/settings/appLocalPersistence.h"
#include "display/popups/XDBlockingPopup.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicMessage.h"
#include "social/coach/XDCWidgetBoxArcherStats.h"
#include "social/coach/XDManageActiveUsers.h"
#include "social/coach/XDPickerArcher.h"
#include "social/coach/XDWidgetSelectUsers.h"
#include "social/coach/XDisplayArcherMap.h"
#include "support/samples/conversation.h"
#include "support/samples/storedMedia.h"

namespace {

// At 65 characters, with a hyphen and few spaces, this name tests how rows and cards cut or wrap a
// text that is wider than they are.
constexpr char longName[] = "Bartholomew Featherstonehaugh-Cholmondeley of Sherwood and Loxley";

// The route is captured by value because the popup takes the builder as a callback, and a
// reference to the local route would dangle once this function has returned.
void openThread(const Uuid& other) {
    const route::XDWidgetMessages route{.toUUID = other};
    const auto panel = [route](double width, double height) { return nav().panel(route, {width, height}); };
    nav().popup<XDBlockingPopup>(
        nav().showing(), {.padding = 8, .title = "Marian", .userUUID = other, .contentBuilder = panel});
}

// Stores an answer from this device to the other person. With a picture, the media row points back
// to the message through owningRecordUUID, so the message must exist first to lend its uuid.
void answerWith(const Uuid& other, const std::string& words, bool hasPicture = false) {
    const auto message = XLogicMessage::newFor(other, XEnumMessageType::TO_USER);
    message->content = words;
    message->save();
    if (!hasPicture) return;
    const auto media = storedMedia(160, 120);
    media->owningRecordUUID = message->uuid;
    media->save();
}

// Shows the same thread twice. The first visit finds no messages and opens the writing view, and
// the two backs then leave that view and the popup, so the second visit starts from a fresh panel.
const Page thread("messages", [](Sheet& sheet) {
    const Uuid marian = talk::person("Marian");
    openThread(marian);
    sheet.settle();
    sheet.snap("empty");
    sheet.press("#PLUS");
    sheet.snap("new");
    sheet.back();
    sheet.back();

    // Dated 90 minutes back, so that this question precedes the answers, which are given no time
    // of their own.
    talk::arrive({.from = marian, .words = "Shall we shoot at six?", .minutesAgo = 90});
    answerWith(marian, "Yes. Bring the long measure, please: I want to see where 70 metres really end.");
    answerWith(marian, "Look at that last end!", true);
    openThread(marian);
    sheet.settle();
    sheet.snap("some");
    sheet.press("#TRAY");
    sheet.snap("tray");
});

const Page fullThread("messagesOverfull", [](Sheet& sheet) {
    const Uuid other = talk::person(longName);
    // Adds whole sentences until the text has at least 600 characters: a sentence has 43, so 13
    // copies give 559 and the 14th ends the loop at 602.
    std::string sentences;
    while (sentences.size() < 600) sentences += "Keep the bow arm up until the arrow lands. ";
    // Counts down, so the messages arrive oldest first, from 40 minutes ago to 1 minute ago.
    for (int i = 40; i > 0; --i) talk::arrive({.from = other, .words = "Well shot", .minutesAgo = i});
    talk::arrive({.from = other, .words = sentences});
    // Combines several hard cases: 200 letters without a place to break, an empty line, a
    // right-to-left override character, and tags that belong to the words. The media uuid is
    // freshly made, and no media is stored under it here.
    talk::arrive({.from = other,
                  .words = std::string(200, 'W') + "\n\n\u202E<b>turned</b>",
                  .mediaUUID = utilsUUID::getUUID()});
    openThread(other);
    sheet.settle();
});

// The archer is the requester and the coach the receiver, so the current user must stand on the
// receiving side to count as the coach. The first archer gets the long name and the others a
// number: a count of 30 gives longName and then "Archer 1" to "Archer 29".
void addCoachedArchers(int count) {
    const std::string me = talk::text(db().currentUserUUID);
    for (int i = 0; i < count; ++i)
        storeRow(
            "relation",
            madeUpRow("relation",
                      {{"requesterUUID", talk::person(i ? "Archer " + std::to_string(i) : longName).text()},
                       {"receiverUUID", me},
                       {"status", "ESTABLISHED"},
                       {"type", "ARCHER_COACH"}},
                      me));
}

const Page toArchers("messageToArchers", [](Sheet& sheet) {
    // Asserts the tab again on each call, and lets a frame pass before pressing the button inside
    // it.
    const auto open = [&](const char* step) {
        gQuickTabs().assertManageArcherMessageArchersTab({.coachUUID = db().currentUserUUID});
        sheet.nextFrame();
        sheet.press("#MESSAGEARCHERS");
        sheet.snap(step);
    };
    open("empty");
    addCoachedArchers(30);
    open("overfull");
});

// Two relations suffice here: one archer with the long name and "Archer 1".
const Page archersOfACoach("archersOfACoach", [](Sheet& sheet) {
    addCoachedArchers(2);
    sheet.show<XDPickerArcher>({.maxWidth = 320, .maxHeight = 460, .coachUUID = db().currentUserUUID});
    sheet.settle();
});

const Page people("peopleToChoose", [](Sheet& sheet) {
    std::vector<Uuid> users;
    for (const char* name : {"Marian", longName, "Much", "Tuck", "Will", "Alan"})
        users.push_back(talk::person(name));
    // The first two users are preselected, so the selected look appears with both a short and a
    // long name.
    sheet.column->appendItem<XDWidgetSelectUsers>(
        {.maxWidth = Sheet::width, .maxHeight = 200, .users = users, .selected = {users[0], users[1]}});
    sheet.column->appendItem<XDisplayArcherMap>({.archer = "Marian", .status = "Joined"});
    sheet.column->appendItem<XDisplayArcherMap>({.archer = longName, .status = "Invited"});
    sheet.settle();
});

const Page scoredArchers("scoredArchers", [](Sheet& sheet) {
    std::vector<Uuid> users;
    for (const char* name : {"Marian", longName, "Much", "Tuck", "Will", "Alan"})
        users.push_back(talk::person(name));
    // The active archers are passed in directly, without storing relations for them, and changes
    // to the list are ignored.
    sheet.show<XDManageActiveUsers>({.maxWidth = 320,
                                     .maxHeight = 460,
                                     .coachUUID = db().currentUserUUID,
                                     .activeArcherUUIDs = users,
                                     .activeListChanged = [](const std::vector<Uuid>&) {}});
    sheet.settle();
    sheet.snap("strip");
    sheet.press("#PLUS");
    sheet.snap("adding");
});

const Page stats("archerStats", [](Sheet& sheet) {
    constexpr double cardWidth = 177;  // as on the card of a relation
    const auto add = [&](const Uuid& archer) {
        sheet.column->appendItem(std::make_shared<XDCWidgetBoxArcherStats>(archer, ui::Size{cardWidth, 60}));
    };
    // Writes the data under a new uuid, so that no two cards share a preference. The time is set
    // 600 before the present, which makes the data slightly old rather than brand new.
    const auto known = [](const Json& data) {
        const Uuid archer = utilsUUID::getUUID();
        appLocalPersistence::binPreference(archer, "archerStats")
            .write(Json{{"lastestServerData", data}, {"lastestServerDataTime", Clock::epoch() - 600}});
        return archer;
    };
    // Nothing is stored for this archer, unlike the next one, whose data exists but holds an empty
    // week and no totals.
    add(utilsUUID::getUUID());
    add(known({{"shotsPast7Days", Json::array()}}));
    add(known({{"shotsAllTime", 21'345},
               {"shotsPast7Days", {72, 0, 120, 36, 0, 144, 90}},
               {"shotsThisMonth", {{"scored", 1'400}, {"unscored", 140}}},
               {"shotsLastMonth", {{"scored", 980}, {"unscored", 0}}}}));
    // Large numbers for a narrow card: 12,345 scored and 10,250 unscored make 22,595 this month,
    // against 21,595 last month.
    add(known({{"shotsAllTime", 1'234'567},
               {"shotsPast7Days", {240, 312, 180, 0, 360, 288, 144}},
               {"shotsThisMonth", {{"scored", 12'345}, {"unscored", 10'250}}},
               {"shotsLastMonth", {{"scored", 10'345}, {"unscored", 11'250}}}}));
    sheet.settle();
});

}  // namespace
