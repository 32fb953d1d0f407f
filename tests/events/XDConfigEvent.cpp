/*
 * Checks the dialog that sets the location, date and type of an event, and what the event card
 * shows afterwards. `configure` leads there from the list through the tray of the event. The tests
 * cover choosing, editing and deleting locations, moving an event to an earlier day, and the
 * events for which changes are refused. Refusals are recognised by their message, then by what is
 * still on the screen.
 */
#include "base/time/Clock.h"
#include "events/Browsing.h"
#include "model/people/XLogicLocation.h"

using namespace shooting;

namespace {

struct EventConfig : Browsing {
    using Browsing::Browsing;
    void configure(const std::string& event) {
        browse();
        press(event);
        fromTray("CONFIGURE");
    }
    // Stores a location and returns its uuid, so that a test can assign it to an event or look at
    // the row later.
    static Uuid location(const std::string& name) {
        const auto made = create<XLogicLocation>();
        made->name = name;
        made->save();
        return made->uuid;
    }
};
struct SpanishEventConfig : EventConfig {
    SpanishEventConfig() : EventConfig("es") {}
};

// The dialog shows the stored English name in translation. Confirming it unchanged must not write
// the translation, Campo de tiro, over the stored name.
TEST_F(SpanishEventConfig, ALocationKeepsItsStoredNameUntilItIsChanged) {
    event("League");
    const Uuid hall = location("Archery Range");
    configure("League");
    press({"#LOCATION", "Campo de tiro", "#TRAY", "#EDIT", tr("ok")});
    EXPECT_EQ(fetch<XLogicLocation>(hall)->name, "Archery Range");
}

TEST_F(EventConfig, MovesAnEventToANewLocation) {
    event("League");
    configure("League");
    press("#LOCATION");
    // A double tap must make one location and not two.
    press("#PLUS", 2);
    EXPECT_EQ(std::ranges::count(texts(), "New Location"), 1);
    press({"#TRAY", "#EDIT"});
    type("West");
    press("OK");
    // Making and renaming a location doesn't choose it, so the event still has none after going
    // back. It takes the selection and the confirmation below.
    back();
    EXPECT_TRUE(find("Unspecified")) << "it was not chosen";
    press({"#LOCATION", "West"});
    pause();
    press("#SUBMIT");
    EXPECT_TRUE(find("West"));
    back();
    EXPECT_TRUE(find("West")) << "on the card";
}

TEST_F(EventConfig, DeletesALocationThatItsEventGoesOnShowing) {
    const auto league = event("League");
    league->locationUUID = location("Old Barn");
    league->save();
    location("Sherwood");
    configure("League");
    // Nothing has to be selected first, since the location of the event is already the selected
    // one.
    press({"#LOCATION", "#TRAY", "#DELETE"});
    reply("No");
    press({"#TRAY", "#DELETE"});
    reply("Yes");
    // `press` throws if there is nothing to press, which shows that the location left the list.
    // The event itself goes on showing the name.
    EXPECT_ANY_THROW(press("Old Barn"));
    press("Unspecified");
    EXPECT_ANY_THROW(press("#TRAY")) << "a built-in one stays";
    back();
    EXPECT_TRUE(find("Old Barn"));
    press({"#LOCATION", "Sherwood", "Sherwood"});
    EXPECT_TRUE(find("Sherwood") && !find("Archery Range")) << "a second tap chooses";
}

TEST_F(EventConfig, DatesBackAnEventWithItsScoresAndMarksItACompetition) {
    event("Saturday", 1);
    const auto round = newRound("Vegas 300", {}, event("League"));
    shoot(*round, "X 9 9");
    configure("League");
    // The 13th is picked in the month that the calendar opens with, which is November 2023. It
    // lies before the present day of the test, hence the question.
    press({"#competitionNot", "#CALENDAR", "13", "OK"});
    EXPECT_THAT(alert()->text, HasSubstr("in the past"));
    reply("Yes");
    EXPECT_TRUE(find("Competition") && find("Mon Nov 13, 2023"));
    back();
    EXPECT_TRUE(find("#icons/medal.png") && find("#icons/clock.png") && find("Mon Nov 13, 2023"));
    press("League");
    EXPECT_TRUE(find("Mon Nov 13, 2023 :: ")) << "its round has got the same date";
}

TEST_F(EventConfig, ChangesAndAsksNothingForAnEventThatStaysOnItsDay) {
    constexpr double day = 24 * 3600 * 1000.;
    const Uuid league = event("League")->uuid;
    // The two rounds are shot a day apart, so the second has another date than the event.
    for (int evening = 0; evening < 2; ++evening) {
        shoot(*newRound("Vegas 300", {}, XLogicEvent::fetchEvent(league)), "9");
        advance(day);
    }
    const auto dates = [] {
        // Gathers the dates of the event and its rounds. `UNION ALL` keeps equal dates, which a
        // plain `UNION` would merge, so a shift to a date already present is noticed too.
        return db().all<std::int64_t>("SELECT date FROM event UNION ALL SELECT minDate FROM round");
    };
    const auto before = dates();
    configure("League");
    // Confirming the preselected day must not ask about the past, nor pull the second round to the
    // day of the event.
    press({"#CALENDAR", "OK"});
    EXPECT_FALSE(alert());
    EXPECT_EQ(dates(), before);
}

TEST_F(EventConfig, ChangesOnlyTheTypeOfATournamentsEvent) {
    const Uuid cup = utilsUUID::getUUID(), hall = location("Cup Hall");
    db().run(
        "INSERT INTO tournament (uuid, ownerUUID, participationPolicy, tournamentType, name, startDate, "
        "endDate, maxArchers, locationUUID) VALUES (:uuid, :me, 'OPEN', 'VIRTUAL', 'Cup', 86400, 0, 0, "
        ":hall)",
        {{"uuid", cup}, {"me", db().currentUserUUID}, {"hall", hall}});
    db().run("UPDATE event SET tournamentUUID=:cup WHERE uuid=:event",
             {{"cup", cup}, {"event", event("League")->uuid}});
    db().uncacheAll();
    // The event was stored as League, but it appears under the name of its tournament, and its
    // place and date come from there as well.
    configure("Cup");
    EXPECT_TRUE(find("Cup Hall") && find("Fri Jan 02, 1970") && find("#LOCK"));
    for (const char* button : {"#LOCATION", "#CALENDAR"}) {
        tap(button);
        advance(300);
        EXPECT_TRUE(find("Value cannot be changed.")) << button;
        // Lets the message go, so that the next button can't pass with the old one.
        advance(5000);
    }
    // The type belongs to the event and not to the tournament, so it may be changed.
    press("#competitionNot");
    EXPECT_TRUE(find("Competition"));
}

TEST_F(EventConfig, ChangesNothingInSomeoneElsesEvent) {
    event("Theirs");
    db().run("UPDATE event SET ownerUUID=:other", {{"other", utilsUUID::getUUID()}});
    db().uncacheAll();
    configure("Theirs");
    for (const char* button : {"#LOCATION", "#competitionNot", "#CALENDAR"}) {
        tap(button);
        advance(300);
        EXPECT_TRUE(find(tr("xdCardEvent_locked"))) << button;
        advance(5000);
    }
    // After three refusals the event is still a practice and no competition.
    EXPECT_TRUE(find("#competitionNot") && find("Practice"));
}

}  // namespace
