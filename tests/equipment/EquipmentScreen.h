#pragma once

#include <gmock/gmock.h>

#include "app/Navigation.h"
#include "data/signals.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicQuiver.h"
#include "support/OnScreen.h"
#include "support/samples/gear.h"

// The setups "Field", which is in use, and "Hall", on a phone with room for the whole panel.
struct EquipmentScreen : testing::Test, OnScreen {
    explicit EquipmentScreen(StartOptions options = {.window = {320, 700}}) : OnScreen(options) {
        gear::forgetAll();
        gear::setup("Hall", XEnumBowType::COMPOUND);
        gear::use(gear::setup("Field"));
        db().run("DELETE FROM logEntry");
        setupChanged.connect(listening, [this] { ++setupChanges; });
        goHome();
        settle();
    }

    // Several buttons of the panel have the same name.
    void pressTopmost(const std::string& name) {
        ui::Rect top{0, 1e9};
        for (const test::Control& control : controls())
            if (control.name == name && control.at.y < top.y) top = control.at;
        tapAt({top.x + top.w / 2, top.y + top.h / 2});
        settle();
    }
    void fromRow(const std::string& line, const std::string& action) {
        pressTopmost(line);
        press(action);
    }
    void enterName(const std::string& name) {
        press("#DELETE");
        type(name);
    }
    void fromTray(const std::string& card, const std::string& action) { press({card, "#TRAY", action}); }
    void reply(const std::string& button) {
        answer(button);
        settle();
    }
    // The text with which Submit is refused, in an alert or a toast.
    std::string refusal() {
        const auto open = where().popups;
        newlyLogged("sound");
        press("#SUBMIT");
        EXPECT_EQ(where().popups, open);
        EXPECT_THAT(Json(newlyLogged("sound")).dump(), testing::HasSubstr("badMove"));
        const auto told = alert();
        if (told) reply("OK");
        return told ? told->text : where().toast;
    }
    static int rows(const std::string& table) { return *db().first<int>("SELECT count(*) FROM " + table); }

    int setupChanges = 0;
    Scope listening;
};
