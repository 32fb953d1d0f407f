/*
 * Base for tests of the journal: starts the app with an empty journal, opens it in one of two ways
 * and wraps the usual taps and answers. Tests write entries first, then open the journal, act
 * through the helpers and check the screen or the stored entries.
 */
#pragma once

#include <gmock/gmock.h>

#include "journal/entries/openJournal.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;
using EntryType = XEnumLogEntryType;

struct JournalScreen : testing::Test, OnScreen {
    explicit JournalScreen(StartOptions options = {}) : OnScreen(options) {
        /* Runs after OnScreen has started the app. Only the entries are deleted here, not the
           pictures that storedPictures counts. */
        db().run("DELETE FROM logEntry");
    }

    void open(const route::XDJournal& route) {
        journal::openJournal(nav().showing(), route);
        settle();
    }
    void openOwn() {
        open({.ownerUUID = db().currentUserUUID, .creatableTypes = journalKindsOf(fetchLogEnums())});
    }
    /* Limits new entries to bow notes and two measurements, and hands over the setup's records so
       that only entries about them appear. */
    void openOfSetup() {
        const auto setup = fetch<XLogicEquipConfig>(entries::currentSetup());
        open({.ownerUUID = db().currentUserUUID,
              .creatableTypes = {{EntryType::BOW_COMMENT},
                                 {EntryType::EQUIP_CONFIG_METRIC,
                                  {findMeasurement("RECURVE_BRACE"), findMeasurement("NOCKHEIGHT")}}},
              .recordTypeToUUIDMap = setup->fetchLogEntryRecordTypeToUUIDMap()});
    }
    void fromTray(const std::string& card, const std::string& action) {
        press({card, "#TRAY", "#" + action});
    }
    void comment(const std::string& text) {
        press("#COMMENT");
        type(text);
    }
    void reply(const std::string& button) {
        answer(button);
        settle();
    }
    /* Reads the entries afresh on each call. With several entries the test fails but goes on with
       the first; with none, at(0) throws. */
    static Ptr<XLogicLogEntry> only() {
        EXPECT_THAT(entries::all(), SizeIs(1));
        return entries::all().at(0);
    }
    static int storedPictures() { return *db().first<int>("SELECT count(*) FROM media"); }
};
