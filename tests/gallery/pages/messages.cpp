/*
 * Registers the pages for conversations and for a coach's dealings with archers: threads, messages
 * to several archers, choosing people, the active archers and their statistics. Most data is
 * stored first and the widget opened afterwards. Several pages mix ordinary names with one very
 * long name to show how the layout copes.
 */
#include "app/routes/social.h"
#include "data/appLocalPersistence.h"
#include "display/popups/XDBlockingPopup.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicMessage.h"
#include "social/coach/XDManageActiveUsers.h"
#include "social/coach/XDWidgetSelectUsers.h"
#include "social/coach/XDisplayArcherMap.h"
#include "support/conversation.h"
#include "support/storedMedia.h"

namespace {

constexpr char longName[] = "Bartholomew Featherstonehaugh-Cholmondeley of Sherwood and Loxley";

void openThread(const Uuid& other) {
    const route::XDWidgetMessages route{.toUUID = other};
    // The route is captured by value, because the popup keeps the builder's job of making the
    // panel for a given width and height and this function's locals may be gone by then.
    const auto panel = [route](double width, double height) { return nav().panel(route, {width, height}); };
    nav().popup<XDBlockingPopup>(
        nav().showing(), {.padding = 8, .title = "Marian", .userUUID = other, .contentBuilder = panel});
}

void answerWith(const Uuid& other, const std::string& words, bool hasPicture = false) {
    const auto message = XLogicMessage::newFor(other, XEnumMessageType::TO_USER);
    message->content = words;
    message->save();
    if (!hasPicture) return;
    const auto media = storedMedia(160, 120);
    // The picture belongs to the message through this uuid, and it is saved again because the
    // owner is set after storedMedia has returned.
    media->owningRecordUUID = message->uuid;
    media->save();
}

const Page thread("messages", [](Sheet& sheet) {
    const Uuid marian = talk::person("Marian");
    openThread(marian);
    sheet.settle();
    sheet.snap("empty");
    sheet.press("#PLUS");
    sheet.snap("new");
    sheet.back();
    // The first step back leaves what the plus button opened, the second leaves the thread. It is
    // opened again below, after the new messages are stored.
    sheet.back();

    // Dated 90 minutes back so that it comes before the two answers, which are written now.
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
    // The sentence with its closing space has 43 characters, so the loop ends after 14 rounds with
    // 602.
    std::string sentences;
    while (sentences.size() < 600) sentences += "Keep the bow arm up until the arrow lands. ";
    // Counting down from 40 to 1 stores the oldest message first.
    for (int i = 40; i > 0; --i) talk::arrive({.from = other, .words = "Well shot", .minutesAgo = i});
    talk::arrive({.from = other, .words = sentences});
    // Three hard cases in one message: 200 letters with no place to break, a right-to-left
    // override followed by markup that belongs to the text, and a picture uuid made on the spot,
    // for which this page stores no media.
    talk::arrive({.from = other,
                  .words = std::string(200, 'W') + "\n\n\u202E<b>turned</b>",
                  .mediaUUID = utilsUUID::getUUID()});
    openThread(other);
    sheet.settle();
});

const Page toArchers("messageToArchers", [](Sheet& sheet) {
    const Uuid me = db().currentUserUUID;
    const auto open = [&](const char* step) {
        gQuickTabs().assertManageArcherMessageArchersTab({.coachUUID = me});
        sheet.nextFrame();
        sheet.press("#MESSAGEARCHERS");
        sheet.snap(step);
    };
    open("empty");
    // The first archer, i = 0, gets the long name, the others are Archer 1 to Archer 29. The
    // archer is the requester and the coach the receiver of an established relation.
    for (int i = 0; i < 30; ++i)
        storeRow(
            "relation",
            madeUpRow("relation",
                      {{"requesterUUID", talk::person(i ? "Archer " + std::to_string(i) : longName).text()},
                       {"receiverUUID", me.text()},
                       {"status", "ESTABLISHED"},
                       {"type", "ARCHER_COACH"}},
                      talk::text(me)));
    open("overfull");
});

const Page people("peopleToChoose", [](Sheet& sheet) {
    std::vector<Uuid> users;
    for (const char* name : {"Marian", longName, "Much", "Tuck", "Will", "Alan"})
        users.push_back(talk::person(name));
    // Marian and the long name start out selected, so chosen and unchosen people stand side by
    // side.
    sheet.column->appendItem<XDWidgetSelectUsers>(
        {.maxWidth = Sheet::width, .maxHeight = 200, .users = users, .selected = {users[0], users[1]}});
    sheet.column->appendItem<XDisplayArcherMap>({.archer = "Marian", .status = "Joined"});
    sheet.column->appendItem<XDisplayArcherMap>({.archer = longName, .status = "Invited"});
    sheet.settle();
});

const Page scored("scoredArchers", [](Sheet& sheet) {
    std::vector<Uuid> users;
    for (const char* name : {"Marian", longName, "Much", "Tuck", "Will", "Alan"})
        users.push_back(talk::person(name));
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
    const auto add = [&](const Uuid& archer) {
        sheet.column->appendItem(
            nav().panel(route::XDCWidgetBoxArcherStats{.archerUUID = archer}, {Sheet::width - 10, 54}));
    };
    // Puts made-up server data into the local preferences of a new archer and returns that archer,
    // so the box has something stored to read. The time is set 600 before the current epoch.
    const auto known = [](const Json& data) {
        const Uuid archer = utilsUUID::getUUID();
        appLocalPersistence::binPreferences(archer.text())
            .set("archerStats",
                 {{"lastestServerData", data}, {"lastestServerDataTime", Clock::epoch() - 600}});
        return archer;
    };
    // Three boxes with growing knowledge: an archer with nothing stored, one whose seven days are
    // an empty list and whose totals are absent, and one with all the figures, including a day of
    // 0 shots.
    add(utilsUUID::getUUID());
    add(known({{"shotsPast7Days", Json::array()}}));
    add(known({{"shotsAllTime", 1'234'567},
               {"shotsPast7Days", {1000, 1200, 0, 1440, 1360, 1210, 1180}},
               {"shotsThisMonth", {{"scored", 12'345}, {"unscored", 10'250}}},
               {"shotsLastMonth", {{"scored", 10'345}, {"unscored", 11'250}}}}));
    sheet.settle();
});

}  // namespace
