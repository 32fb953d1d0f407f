#pragma once

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "support/Journey.h"

// An archer who makes round types, and changes her mind on the way.
class WizardJourney : public Journey {
protected:
    // For each page of the wizard: goes there and back, goes there again and ends the app.
    void expectNothingStoredAt(const std::vector<std::string>& turns,
                               const std::function<void(std::size_t turn)>& goTo) {
        const int before = ownRows();
        press("#SHOOT");
        for (std::size_t turn = 0; turn < turns.size(); ++turn) {
            goTo(turn);
            while (!where().popups.empty()) {
                back();
                if (alert()) answer(tr("yes"));  // what was filled in may go
            }
            EXPECT_EQ(ownRows(), before) << "back from " << turns[turn];
            goTo(turn);
            restart();
            EXPECT_EQ(ownRows(), before) << "ended at " << turns[turn];
            press("#SHOOT");
        }
    }

    static int ownRows() {  // round types of the archer's own, with their sets and stations
        return db()
            .first<int>(
                "SELECT (SELECT count(*) FROM roundType WHERE ownerUUID=:user) + "
                "(SELECT count(*) FROM roundSet WHERE ownerUUID=:user) + "
                "(SELECT count(*) FROM roundEnd WHERE ownerUUID=:user)",
                {{"user", db().currentUserUUID}})
            .value();
    }
};
