/*
 * Runs the app for tests of the event browser, with recorders in place of the end editor and the
 * end list. browse() opens the browser for the current user; what a test then presses can be
 * followed through the routes that the recorders were opened with. Those routes are static and
 * outlive a single app, so provideStandIns empties them whenever it registers the recorders.
 */
#pragma once

#include <gmock/gmock.h>

#include <optional>

#include "app/routes/events.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "base/storage/Store.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;

// The app with stand-ins for the screens that the browser opens.
struct Browsing : testing::Test, OnScreen {
    struct Scoring final : Screen<route::SceneEditEnd> {
        void open(const Route& route) override { opened.push_back(route); }
        static inline std::vector<Route> opened;
    };
    // Keeps just the latest route, as emplace replaces the one before, whereas Scoring collects
    // them in order.
    struct EndList final : Overlay<route::OverlayEndList> {
        void open(const Route& route) override { opened.emplace(route); }
        static inline std::optional<Route> opened;
    };

    explicit Browsing(const std::string& language = "en")
        : OnScreen({.language = language, .window = {320, 800}}) {
        provideStandIns();
    }

    void provideStandIns() {                             // again after a restart
        settings().set("gRating", {{"refused", true}});  // otherwise every sixth event asks for a rating
        nav().provide<Scoring>();
        nav().provide<EndList>();
        Scoring::opened.clear();
        EndList::opened.reset();
    }
    void browse() {
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
        advance(2000);
    }
    void open(const std::string& card) { press({card, card}); }
    void fromTray(const std::string& action) { press({"#TRAY", "#" + action}); }
    void reply(const std::string& button) {
        answer(button);
        settle();
    }

    double topOf(const std::string& text) const { return find(text).value().y; }
    static int rows(const std::string& table) {
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }

    // The date counts in seconds: with daysAgo = 2 it moves back by 172800. It is changed before
    // save(), so the stored event has it too.
    static Ptr<XLogicEvent> event(const std::string& name, int daysAgo = 0) {
        const auto made = shooting::newEvent();
        made->name = name;
        made->date -= daysAgo * 86400;
        made->save();
        return made;
    }
};
