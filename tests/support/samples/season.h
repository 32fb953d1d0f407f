#pragma once

#include "base/time/Clock.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/samples/gear.h"
#include "support/samples/placedShots.h"

struct SeasonDay {
    int daysAgo;
    const char* round;  // none: a practice session at 18 m
    int ends;           // the rest is not shot
    XEnumEventType type = XEnumEventType::PRACTICE;
    bool isOnCard = false;
};

// A year of one archer's shooting on 10-ring faces, for reports: several distances, numbered arrows, of which
// the second flies apart, practice and competition, whole rounds and begun ones, arrows placed on the face
// and entered on the card. None misses. Half a year ago a new setup came, and the arrows fly closer since.
struct Season {
    using Day = SeasonDay;
    static constexpr int changeDaysAgo = 190;
    static constexpr Day usual[] = {
        {395, "Vegas 300", 10},
        {340, "Vegas 300", 10, XEnumEventType::COMPETITION},
        {301, nullptr, 3},
        {270, "Half Metric I", 12},
        {240, "Vegas 300", 10},
        {200, "Vegas 300", 4},
        {185, "Vegas 300", 10, XEnumEventType::PRACTICE, true},
        {150, "Half Metric I", 12, XEnumEventType::COMPETITION},
        {92, "Vegas 300", 10},
        {61, "Vegas 300", 10, XEnumEventType::COMPETITION},
        {20, "Vegas 300", 10},
        {3, nullptr, 2},
    };

    explicit Season(std::span<const Day> days = usual) {
        for (const Day& day : days) {
            if (day.daysAgo < changeDaysAgo && !change) changeSetup();
            shoot(day);
        }
    }

    // Adds what some analyses of the cloud service need: the time, order and stars of two rounds, and how the
    // bow was set up.
    void measure() const {
        Transaction transaction;
        for (const int round : {7, 8})
            for (const auto& end : rounds[round]->endSets().front()->ends())
                for (const auto& shot : end->shots())
                    if (shot->score) shot->measure(3 + shot->shotInEnd * 1.5, 1 + *shot->score % 5);
        for (const auto& [daysAgo, setup] :
             {std::pair(400, before), {280, before}, {changeDaysAgo, after}, {100, after}})
            for (const Measurement& measurement : databaseConstants::enumLogEntrySubTypes) {
                const auto entry = XLogicLogEntry::newFor(
                    db().currentUserUUID, XEnumLogEntryType::EQUIP_CONFIG_METRIC, setup->uuid);
                entry->subType = std::string(measurement.type);
                entry->unitType = UnitType::METRIC;
                entry->intValue = measurement.metric.start + daysAgo / 20;
                entry->date = dateOf(daysAgo);
                entry->save();
            }
        transaction.commit();
    }

    const Ptr<XLogicEquipConfig> before = gear::current(), after = gear::setup("New limbs");
    Ptr<XLogicLogEntry> change;
    std::vector<Ptr<XLogicRound>> rounds;  // the oldest first

private:
    static std::int64_t dateOf(int daysAgo) { return Clock::epoch() - std::int64_t(daysAgo) * 86'400; }

    void changeSetup() {
        gear::use(after);  // which enters the journal
        change = XLogicLogEntry::fetchMostRecentChangeForOwner(db().currentUserUUID);
        change->date = dateOf(changeDaysAgo);
        change->save();
    }

    void shoot(const Day& day) {
        Transaction transaction;
        const auto event = XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::TARGET,
                                                     .archerUUID = db().currentUserUUID,
                                                     .eventType = day.type});
        event->date = dateOf(day.daysAgo);
        event->isHistorical = true;
        event->save();
        const RoundOptions options{.numberedArrows = true};
        const auto round =
            day.round ? shooting::newRound(day.round, options, event) : shooting::newPractice(options, event);
        const shooting::Hand hand{change ? .8 : 1.1, 2, unsigned(day.daysAgo) * 1000};
        for (int end = 0; end < day.ends; ++end) {
            if (!day.round && end > 0) round->endSets().front()->addEnd();
            const auto next = shooting::openEnd(*round);
            day.isOnCard ? shooting::shoot(*next, end % 3 == 0 ? "X 9 8" : "10 9 9")
                         : shooting::place(*next, 6, hand);
        }
        event->updateShotDataForHistoricalDate();
        transaction.commit();
        rounds.push_back(round);
    }
};
