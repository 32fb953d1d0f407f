#include "base/time/Clock.h"
#include "data/constants/roundConstants.h"
#include "events/Browsing.h"
#include "model/people/XLogicLocation.h"

using namespace shooting;

namespace {

struct EventConfig : Browsing {
    void configure(const std::string& event) {
        browse();
        press(event);
        fromTray("CONFIGURE");
    }
    void turnYearWheel(double rows) { dragWheel(240, rows); }
    void dragWheel(double x, double rows) {
        const double y = 400;
        drag({x, y}, {x, y - rows * 40}, 400);
        settle();
    }
    static Ptr<XLogicLocation> location(const std::string& name) {
        const auto made = create<XLogicLocation>();
        made->name = name;
        made->save();
        return made;
    }
    static int sounded(const std::vector<std::string>& all, const std::string& one) {
        return int(std::ranges::count(all, one));
    }
};

TEST_F(EventConfig, MovesAnEventToANewLocationAndRefreshesItsCard) {
    const Uuid league = event("League")->uuid;
    configure("League");
    press({"#LOCATION", "#PLUS"});
    fromTray("EDIT");
    type(" West");
    press("OK");
    EXPECT_NE(fetch<XLogicEvent>(league)->location()->name, "New Location West") << "not before it is chosen";
    suspend();
    resume();
    press({"#SUBMIT"});
    EXPECT_TRUE(find("New Location West"));
    back();
    EXPECT_TRUE(find("New Location West")) << "on the card";
    EXPECT_EQ(fetch<XLogicEvent>(league)->location()->name, "New Location West");
}

TEST_F(EventConfig, DeletesALocationThatItsEventsGoOnShowing) {
    const auto event = this->event("League");
    event->locationUUID = location("Old Barn")->uuid;
    event->save();
    location("Sherwood");
    configure("League");
    press("#LOCATION");
    fromTray("DELETE");
    reply("No");
    EXPECT_EQ(std::ranges::count(texts(), "Old Barn"), 1);
    fromTray("DELETE");
    reply("Yes");
    EXPECT_FALSE(find("Old Barn"));
    press("Archery Range");
    EXPECT_FALSE(find("#TRAY")) << "a built-in one";
    back();
    EXPECT_TRUE(find("Old Barn"));
    press({"#LOCATION", "Sherwood", "Sherwood"});
    EXPECT_TRUE(find("Sherwood") && !find("Choose a Location"));
}

}  // namespace
