/*
 * Gives tests of the scoring screen a fixture that opens a round, places arrows through the thumb
 * helpers and reads the outcome straight from the database with SQL.
 */
#pragma once

#include <gmock/gmock.h>

#include "base/tr.h"
#include "model/scoring/XLogicRound.h"
#include "support/Scoring.h"

using namespace shooting;
using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Not;
using thumb::ring;

struct ScoringScreen : testing::Test, OnScreen {
    Ptr<XLogicSet> open(const Ptr<XLogicRound>& round) { return thumb::openScoring(*this, round); }
    ui::Point middleOf(const std::string& what) const { return thumb::middleOf(*this, what); }
    void carry(int slot, ui::Point offCentre) { thumb::carry(*this, slot, offCentre); }
    void place(int slot, ui::Point offCentre = {}) { thumb::place(*this, slot, offCentre); }
    void placeAll(int count) {
        // Each slot lands one ring further out: slot 1 at 1.5 rings from the centre, slot 2 at
        // 2.5.
        for (int slot = 1; slot <= count; ++slot) place(slot, {0, (slot + .5) * ring});
    }
    void chooseRow(int row) {  // of an overlay, from 1
        tapAt({160, 44. + 40 * row}, 2);
        advance(600);
    }

    // The scored shots of the database, as "slot:label".
    static std::string stored() {
        return *db().first<std::string>(
            "SELECT ifnull(group_concat(shotInEnd||':'||scoreString, ' '), '') FROM (SELECT * FROM shot "
            "WHERE score "
            "IS NOT NULL ORDER BY rowid)");
    }
    static int number(const std::string& query) { return *db().first<int>("SELECT " + query); }
    // isComplete may be stored as 1 or as the text true, and both count.
    static int completeEnds() { return number(R"(count(*) FROM "end" WHERE isComplete IN (1, 'true'))"); }
    static void giveAway(const Ptr<XLogicRound>& round) {
        // All events get an owner who is not the current user; emptying the cache makes the next
        // fetch see it.
        db().run("UPDATE event SET ownerUUID=:other", {{"other", round->uuid}});
        db().uncacheAll();
    }
};
