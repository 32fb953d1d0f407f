/*
 * Stores matches, tells the service who takes part in them, and builds read-only ones from its
 * records. A new match needs a published tournament and a round type; its options are fitted to
 * that type and kept as JSON, and saving tidies texts and dates. Participants are written as rows
 * of a second table that act as messages to the service, so erasing a match also withdraws those
 * still waiting. A match from the service can carry its own round type for devices that do not
 * know it.
 */
#include "model/matches/XLogicMatch.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/text/validate.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/XLogicSyslog.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/roundOptionsFor.h"

namespace {

// Who takes part in a match. The service keeps this, so the row is deleted once it was sent.
class Participation final : public XLogicSyncable {
public:
    const char* table() const override { return "matchToArcherMap"; }

    Uuid archerUUID, matchUUID;
    XEnumArcherMatchStatus status = XEnumArcherMatchStatus::INVITED;

protected:
    // Replaces the common columns of the base class with the owner alone.
    void baseColumns(Columns& column) override { column("ownerUUID", ownerUUID, Once); }
    void columns(Columns& column) override {
        column("archerUUID", archerUUID, Once);
        column("matchUUID", matchUUID, Once);
        column("status", status, Once);
    }
};

// Other devices and the service read these names.
Json optionsToSend(RoundOptions agreed) {
    // Only these four members of each set are agreed between the archers. Naming them in a fresh
    // value resets all others to their defaults, and since `agreed` is a copy, the caller's
    // options keep theirs.
    for (auto& [roundSet, set] : agreed.endSetOptions)
        set = {.faceUUID = set.faceUUID,
               .secondsPerEnd = set.secondsPerEnd,
               .shotsPerEnd = set.shotsPerEnd,
               .endsInSet = set.endsInSet};
    Json options = agreed.toJson();
    options.erase("isAdvanced");  // it is about a screen
    return options;
}

std::optional<XLogicMatch::ParticipationCounts> countsIn(const Json& record) {
    const auto counts = record.find("participationCounts");
    // No counts at all is different from counts of zero: a missing object gives nothing, while a
    // missing number within it gives 0.
    if (counts == record.end() || !counts->is_object()) return {};
    return XLogicMatch::ParticipationCounts{.invited = member<int>(*counts, "invitedCount").value_or(0),
                                            .joined = member<int>(*counts, "joinedCount").value_or(0)};
}

std::optional<XEnumArcherMatchStatus> associationIn(const Json& record) {
    const auto association = record.find("archerAssociation");
    if (association == record.end() || !association->is_object()) return {};
    return findEnum<XEnumArcherMatchStatus>(member<std::string>(*association, "status").value_or(""));
}

}  // namespace

Ptr<XLogicMatch> XLogicMatch::fetchMatchIfExists(const std::optional<Uuid>& uuid) {
    return fetch<XLogicMatch>(uuid);
}

Ptr<XLogicMatch> XLogicMatch::fetchMostRecentMatch() {
    auto match =
        firstOf(load<XLogicMatch>("true ORDER BY updated_at DESC, rowid DESC LIMIT 1", {}, Sharing::Shared));
    if (!match) notices().infoMessage(tr("xlMatch_noneYet"));
    return match;
}

bool XLogicMatch::doesMatchHaveRound(const Uuid& uuid) {
    // The join demands that the match itself is stored here too, so a round that merely names an
    // unknown match does not count.
    return db()
        .first<int>(R"(SELECT 1 FROM round JOIN "match" ON "match".uuid=round.matchUUID
                       WHERE round.matchUUID=:uuid AND round.ownerUUID=:archer LIMIT 1)",
                    {{"uuid", uuid}, {"archer", db().currentUserUUID}})
        .has_value();
}

std::string XLogicMatch::nextName() {
    // The number follows the highest rowid, not the count of matches. If that is 7, the name is
    // "Match #8"; in an empty table `ifnull` makes it "Match #1".
    return "Match #" + std::to_string(*db().first<int>(R"(SELECT ifnull(max(rowid), 0)+1 FROM "match")"));
}

Ptr<XLogicMatch> XLogicMatch::createMatch(const XLogicTournament& tournament, const XLogicRoundType& type,
                                          const RoundOptions& options, XEnumCategoryType category) {
    // Checked before anything is created, so a refusal leaves no trace.
    if (!tournament.isPublished)
        throw Error("Cannot make a match in an unpublished tournament: " +
                    std::string(tournament.uuid.text()));
    const auto match = create<XLogicMatch>();
    match->tournamentUUID = tournament.uuid;
    match->roundTypeUUID = type.uuid;
    // The scoring style below is taken from the fitted options, not from those passed in, so that
    // the column agrees with the JSON.
    RoundOptions agreed = roundOptionsFor(type, options, limitsOfMatches);
    agreed.categoryType = category;
    match->scoringStyleUUID = agreed.scoringStyleUUID;
    match->startDate = match->endDate = Clock::epoch();
    match->isPublished = match->isShootingEnabled = true;
    match->options_ = optionsToSend(agreed).dump();

    // Named before it is saved, because its own row would raise the highest rowid and with it the
    // number.
    match->name = nextName();
    match->save();
    return match;
}

void XLogicMatch::announceParticipants(const std::vector<Uuid>& invited) const {
    const auto state = [this](const Uuid& archer, XEnumArcherMatchStatus status) {
        Participation participation;
        participation.archerUUID = archer;
        participation.matchUUID = uuid;
        participation.status = status;
        participation.save();
    };
    // Either all participants are announced or none, so the service never gets half of the list
    // from a failed call.
    Transaction transaction;
    state(ownerUUID, XEnumArcherMatchStatus::JOINED);
    for (const Uuid& archer : invited) state(archer, XEnumArcherMatchStatus::INVITED);
    transaction.commit();
}

// The handler covers the whole body: an `Error` from filling the fields or from the round type
// ends in a log line and nullptr, so one bad record does not stop the caller. The match is not
// saved here.
Ptr<XLogicMatch> XLogicMatch::populateFauxMatch(const Json& record) try {
    auto match = std::make_shared<XLogicMatch>();
    match->fill(record);
    match->participationCounts = countsIn(record);
    match->archerAssociation = associationIn(record);
    // A match without a round type is accepted. If it names one that is unknown here, the record
    // must bring it along, or the match could not be shown.
    if (match->roundTypeUUID && !match->roundType()) {
        const auto type = record.find("roundType");
        match->shownType_ = type == record.end() ? nullptr : XLogicRoundType::populateFauxItem(*type);
        if (!match->shownType_)
            throw Error("neither known here nor sent: round type " +
                        std::string(match->roundTypeUUID->text()));
    }
    return match;
} catch (const Error& misfit) {
    XLogicSyslog::error("Left out match " + member<std::string>(record, "uuid").value_or("?") +
                        " of the service: " + misfit.what());
    return nullptr;
}

// The participation counts, the archer's status and the round type that came along are not
// columns. They exist only in memory and are lost when the match is loaded again.
void XLogicMatch::columns(Columns& column) {
    column("name", name);
    column("description", description);
    column("tournamentUUID", tournamentUUID, Once);
    column("startDate", startDate);
    column("endDate", endDate);
    column("roundTypeUUID", roundTypeUUID);
    column("scoringStyleUUID", scoringStyleUUID);
    column("options", options_);
    column("maxArchers", maxArchers);
    column("isPublished", isPublished);
    column("isShootingEnabled", isShootingEnabled);
}

void XLogicMatch::save() {
    name = validate::trimName(name);
    if (description) description = validate::doTrim(*description, validate::maxLengthDescription);
    // A match cannot end before it starts: with a start of 2000 and an end of 1500, 2000 is stored
    // as the end.
    endDate = std::max(endDate, startDate);
    XLogicSyncable::save();
}

bool XLogicMatch::enableShooting() {
    // Callers must ask `canEnableShooting` first, since an unpublished match is an error here and
    // not a false result.
    if (!canEnableShooting()) throw Error("Should never call this unless you know you can enable shooting");
    isShootingEnabled = true;
    save();
    return true;
}

void XLogicMatch::erase() {
    // Only the coach's edition is held to this; elsewhere a published match can be erased too.
    if (edition() == Edition::Coach && !canDelete())
        throw Error(
            "Should never call Delete on match if it cannot be deleted.  Check for canDelete() missing.");
    constexpr std::string_view participations = "matchToArcherMap";
    Transaction transaction;
    // Deletes the waiting participations and gets their uuids in one statement. Each must also
    // leave the change log, or the service would still be told of participants in a match that is
    // gone.
    for (const Uuid& unsent : db().all<Uuid>(
             "DELETE FROM matchToArcherMap WHERE matchUUID=:match RETURNING uuid", {{"match", uuid}}))
        changeLog().forgetRecord(participations, unsent);
    XLogicSyncable::erase();
    transaction.commit();
}

Ptr<XLogicRoundType> XLogicMatch::roundType() const {
    // The type that came with the match wins. Otherwise it is looked up again on each call, so
    // keep the result when using it repeatedly.
    return shownType_ ? shownType_ : XLogicRoundType::fetchRoundTypeIfExists(roundTypeUUID);
}

std::string XLogicMatch::getDescriptionString() const {
    // An empty description is shown like a missing one.
    return description.value_or("").empty() ? tr("xlTournament_noDescription") : *description;
}

std::string XLogicMatch::getStartDateString() const {
    return utilsDate::formatted(startDate, utilsDate::dayPattern);
}

std::string XLogicMatch::getStartTimeString() const {
    return utilsDate::formatted(startDate, "%X");
}

std::string XLogicMatch::getEndDateString() const {
    return utilsDate::formatted(endDate, utilsDate::dayPattern);
}

std::string XLogicMatch::getEndTimeString() const {
    return utilsDate::formatted(endDate, "%X");
}

int XLogicMatch::endSetsInMatch() const {
    const auto type = roundType();
    return type ? int(type->roundSets.size()) : 0;
}
