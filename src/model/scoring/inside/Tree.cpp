/*
 * Builds the tree of rounds, end-sets, ends and shots in two ways. For a stored event it loads
 * each table once and hangs the rows under their parents by uuid; for a record of the service it
 * descends through the nested lists. Both work from the top down, since a part can be adopted only
 * when its parent exists.
 */
#include "model/scoring/inside/Tree.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/scoring/shots/XLogicShotMetric.h"

namespace model {

// Returns the parts whose parent is among `parents`. The others are dropped, since their parents cannot be
// read.
template <class Part, class Parent>
std::vector<Ptr<Part>> Tree::attach(std::vector<Ptr<Part>> parts, Uuid Part::*parentUUID,
                                    const std::vector<Ptr<Parent>>& parents) {
    // The keys are views into the parents' uuids, so the parents must stay unchanged while the map
    // is in use.
    std::map<std::string_view, ScoredRecord*> byUuid;
    for (const auto& parent : parents) byUuid[parent->uuid.text()] = parent.get();
    for (Ptr<Part>& part : parts) {
        const auto parent = byUuid.find((*part.*parentUUID).text());
        // A part without a parent becomes null and is removed below. It is then missing from the
        // parents of the next level, so whatever hangs beneath it is dropped as well.
        parent == byUuid.end() ? part.reset() : parent->second->adopt(part);
    }
    std::erase(parts, nullptr);
    return parts;
}

// Each attach returns the parents for the next call, so the order of the tables is fixed.
void Tree::loadBeneath(XLogicEvent& event) {
    const Params id{{"event", event.uuid}};
    const auto rounds = load<XLogicRound>(roundsOfEvent, id);
    for (const auto& round : rounds) event.adopt(round);
    const auto sets = attach(load<XLogicSet>(setsOfEvent + " ORDER BY setInRound, rowid", id),
                             &XLogicSet::roundUUID, rounds);
    const auto ends = attach(load<XLogicEnd>(endsOfEvent + " ORDER BY rowid", id), &XLogicEnd::setUUID, sets);
    const auto shots = attach(load<XLogicShot>(shotsOfEvent, id), &XLogicShot::endUUID, ends);
    attach(load<XLogicShotMetric>(metricsOfEvent + " ORDER BY rowid", id), &XLogicShotMetric::shotUUID,
           shots);

    event.sortParts<XLogicRound>([](auto& round) { return round.orderInEvent(); });
    // Station comes first, then the number: of two ends at station 3 with numbers 5 and 2, the one
    // with 2 leads.
    for (const auto& set : sets)
        set->sortParts<XLogicEnd>([](auto& end) { return std::pair(end.stationNumber(), end.endOfSet); });
    for (const auto& end : ends) end->sortParts<XLogicShot>([](auto& shot) { return shot.shotInEnd; });
}

template <class Part>
void Tree::fillParts(ScoredRecord& parent, const Json& record, const char* list, auto beneathEach) {
    const auto records = record.find(list);
    // A missing list is no error; the parent just stays without such parts.
    if (records == record.end()) return;
    for (const Json& each : *records) {
        const auto part = std::make_shared<Part>();
        part->fill(each);
        parent.adopt(part);
        beneathEach(*part, each);
    }
}

// A round type that is given but cannot be built makes the whole record fail.
Ptr<XLogicRound> Tree::fillRound(const Json& record) {
    const auto round = std::make_shared<XLogicRound>();
    round->fill(record);
    if (const auto type = member<Json>(record, "roundType")) {
        round->roundType = XLogicRoundType::populateFauxItem(*type);
        if (!round->roundType) throw Error("its round type cannot be shown");
    }
    // No event adopts this round, so attached() is called directly, before the sets are added.
    static_cast<ScoredRecord&>(*round).attached();
    fillParts<XLogicSet>(*round, record, "endSets", [](XLogicSet& set, const Json& setRecord) {
        fillParts<XLogicEnd>(set, setRecord, "ends", [](XLogicEnd& end, const Json& endRecord) {
            // The empty function ends the descent at the shots.
            fillParts<XLogicShot>(end, endRecord, "shots", [](XLogicShot&, const Json&) {});
        });
    });
    return round;
}

}  // namespace model
