/*
 * Ties a setup to a distance and records the marks made there. A sighting is saved once; after
 * that, a change of the setting adds a mark and leaves the sighting's own row alone. The distance
 * is held twice, as the stored identifier and as the object that callers use: loaded() derives the
 * object, save() the identifier. Marks are read through newestMarks(), whose order decides which
 * one is current.
 */
#include "model/sights/XLogicSighting.h"

#include <algorithm>

#include "base/Error.h"
#include "base/time/Clock.h"
#include "base/tr.h"

namespace {

// The archer is no part of the condition: a setup has one sighting for a distance, and
// findOrCreate() uses its archer only for a new row.
std::vector<Ptr<XLogicSighting>> sightingsAt(const Uuid& setup, const XLogicDistance& distance) {
    return load<XLogicSighting>("equipConfigUUID=:setup AND distanceUUID=:distance",
                                {{"setup", setup}, {"distance", distance.uuid}}, Sharing::Shared);
}

}  // namespace

std::vector<Ptr<XLogicSighting>> XLogicSighting::fetchSightingsForEquipConfig(const Uuid& archer,
                                                                              const Uuid& setup) {
    auto sightings = load<XLogicSighting>("archerUUID=:archer AND equipConfigUUID=:setup ORDER BY rowid",
                                          {{"archer", archer}, {"setup", setup}}, Sharing::Shared);
    // loaded() leaves the distance null if it is unknown. Such sightings must go before the sort,
    // as sortByDistance() reads both distances without a test.
    std::erase_if(sightings, [](const auto& sighting) { return !sighting->distance; });
    std::ranges::stable_sort(sightings, sortByDistance);
    return sightings;
}

Ptr<XLogicSighting> XLogicSighting::findOrCreate(const Uuid& archer, const Uuid& setup,
                                                 const Ptr<XLogicDistance>& distance) {
    const auto found = sightingsAt(setup, *distance);
    if (found.size() > 1) throw Error("Expecting a unique row ... impossible");
    if (!found.empty()) return found.front();

    const auto sighting = create<XLogicSighting>();
    sighting->archerUUID = archer;
    sighting->equipConfigUUID = setup;
    sighting->distance = distance;
    sighting->save();
    return sighting;
}

bool XLogicSighting::doesSightingExist(const Uuid& uuid) {
    return db().first<int>("SELECT 1 FROM sighting WHERE uuid=:uuid", {{"uuid", uuid}}).has_value();
}

bool XLogicSighting::doesSightingExistForDistance(const Uuid& setup, const XLogicDistance& distance) {
    return !sightingsAt(setup, distance).empty();
}

bool XLogicSighting::sortByDistance(const Ptr<XLogicSighting>& a, const Ptr<XLogicSighting>& b) {
    return a->distance->toMeters() < b->distance->toMeters();
}

void XLogicSighting::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("equipConfigUUID", equipConfigUUID, Once);
    column("distanceUUID", distanceUUID_, Once);
    column("syncState", syncState_, Once);
}

void XLogicSighting::loaded() {
    distance = XLogicDistance::fetchDistanceIfExists(distanceUUID_);
}

void XLogicSighting::save() {
    if (!isNew()) throw Error("We should not update a signting");
    if (archerUUID.isEmpty() || equipConfigUUID.isEmpty() || !distance)
        throw Error("Cannot create a sighting without proper information");
    // The column holds the identifier, so it must be taken from the object before the base class
    // writes the row.
    distanceUUID_ = distance->uuid;
    XLogicSyncable::save();
}

// Only the newest marks enter the change log. The service and other devices delete the others with the
// sighting.
void XLogicSighting::erase() {
    if (isReadOnly) return;
    Transaction transaction;
    for (const auto& mark : marks()) mark->erase();
    // With 120 marks, the loop erases the 50 newest one by one, and this statement removes the
    // other 70. It must come after the loop, which would find no marks otherwise.
    db().run("DELETE FROM mark WHERE sightingUUID=:sighting", {{"sighting", uuid}});
    XLogicSyncable::erase();
    transaction.commit();
}

std::vector<Ptr<XLogicMark>> XLogicSighting::marks() const {
    return newestMarks(50);
}

Ptr<XLogicMark> XLogicSighting::getMostRecentMark() const {
    return firstOf(newestMarks(1));
}

std::vector<Ptr<XLogicMark>> XLogicSighting::newestMarks(int count) const {
    // The rowid decides between marks with the same time: the one stored last comes first.
    // recordMark() relies on this.
    return load<XLogicMark>("sightingUUID=:sighting ORDER BY creationTimeStamp DESC, rowid DESC LIMIT :count",
                            {{"sighting", uuid}, {"count", count}});
}

// The new mark must be the newest, even if an older one comes from a device whose clock was ahead.
Ptr<XLogicMark> XLogicSighting::recordMark(const SightSetting& setting) const {
    const auto previous = getMostRecentMark();
    const auto mark = std::make_shared<XLogicMark>();
    mark->sightingUUID = uuid;
    mark->setting = setting;
    // If the newest mark has the time 1000 and the clock says 940, the new mark also gets 1000,
    // and its higher rowid puts it first.
    mark->creationTimeStamp =
        std::max<std::int64_t>(Clock::epoch(), previous ? previous->creationTimeStamp : 0);
    mark->save();
    return mark;
}

std::string XLogicSighting::getDisplayString() const {
    return tr("xlSighting_displayString", displayStringOf(distance));
}
