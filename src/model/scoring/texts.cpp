// What ends, end-sets, rounds and events are called on cards and in captions.

#include "base/text/shownNumber.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/shownShots.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"

namespace {

std::string dayText(std::int64_t moment) {
    return utilsDate::formatted(moment, utilsDate::dayPattern);
}

// An event of a tournament starts when the tournament does. If that is not found, the event's own
// date serves.
std::int64_t startOf(const XLogicEvent& event) {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(event.tournamentUUID);
    return tournament ? tournament->startDate : event.date;
}

// 90 gives 1 minute and 30 seconds, 120 just the minutes, 45 just the seconds, and 0 gives "0"
// with the word for seconds.
std::string durationText(int total) {
    const int minutes = total / 60, seconds = total % 60;
    const std::string secondsText = std::to_string(seconds) + " " + tr("seconds");
    if (minutes == 0) return secondsText;
    return shownCount(minutes, tr("minute"), tr("minutes")) + (seconds == 0 ? "" : " " + secondsText);
}

}  // namespace

std::string XLogicEnd::getDisplayString() const {
    // The round type may name its ends. Without such a name the end is called by its number in the
    // set.
    const auto name = roundEnd ? roundEnd->shownName() : std::nullopt;
    return name ? *name : tr("numberedName", tr("endstring"), endOfSet);
}

std::string XLogicEnd::getDescription() const {
    const int count = getShotsPerEnd();
    // A count of 0 stands for an end without a fixed number of shots.
    const std::string shots = count == 0 ? tr("xlEnd_asManyAsYouWant") : shownShots(count);
    std::string text = tr("labelAndValue", tr("face"), displayStringOf(getFace())) + " \n";
    text += "   - " + tr("labelAndValue", tr("shooting"), shots) + "\n";
    text += "   - " + tr("labelAndValue", tr("distance"), displayStringOf(getDistance())) + "\n";
    return text + "\n\n" + tr("xlEnd_notWhatExpecting");
}

// A distance or face that is not found leaves out its line, unlike in `getDescription`, where the
// line stays. The last line is the moment of this call, not the date of the end.
std::string XLogicEnd::getPhotoCaption() const {
    std::string text;
    if (const auto distance = getDistance())
        text += tr("labelAndValue", tr("distance"), distance->getDisplayString()) + "\n";
    if (const auto face = getFace()) text += tr("labelAndValue", tr("face"), face->getDisplayString()) + "\n";
    return text + utilsDate::formatted(Clock::epoch(), "%c");
}

std::string XLogicSet::getDisplayString() const {
    // The round type words its own sets, given the shots and face in use here. A set without one
    // is called by distance and face.
    return roundSet ? roundSet->getDisplayString(shotsPerEnd, getFace())
                    : displayStringOf(getDistance()) + " :: " + displayStringOf(getFace());
}

std::string XLogicSet::getShotsPerEnd() const {
    // The set's own count goes before that of the round type.
    if (shotsPerEnd) return std::to_string(*shotsPerEnd);
    return roundSet ? roundSet->getShotsPerEndString() : tr("variable");
}

std::string XLogicSet::getDistanceString() const {
    // An id whose distance is not found still goes to `displayStringOf`, so the set is not taken
    // for one with varying distances.
    return distanceUUID || getDistance() ? displayStringOf(getDistance()) : tr("xlSet_variableDistances");
}

std::string XLogicSet::fetchFaceDisplayString() const {
    // Works like the distance: the faces are called varied when there is neither an id nor a face.
    return faceUUID || getFace() ? displayStringOf(getFace()) : tr("xlSet_variedFaces");
}

std::string XLogicSet::secondsPerEndDisplayString() const {
    // The seconds may still be set while the timer is off; the set then counts as untimed.
    if (!timerEnabled || !secondsPerEnd) return tr("untimed");
    return durationText(*secondsPerEnd) + "/" + tr("endstring");
}

std::string XLogicSet::getDateString() const {
    return dayText(date);
}

std::string XLogicSet::getTimeString() const {
    return utilsDate::formatted(date, "%H:%M");
}

std::string XLogicRound::getDisplayString() const {
    return roundType->getDisplayString();
}

std::string XLogicRound::getDateString() const {
    // A round is dated by `minDate`, here and in the text with the time.
    return dayText(minDate);
}

std::string XLogicRound::getDateTimeString() const {
    return dayText(minDate) + " :: " + utilsDate::formatted(minDate, "%X");
}

std::string XLogicEvent::getDisplayString() const {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    // The name of the tournament replaces the event's own while the tournament can be found.
    return tournament ? tournament->name : name;
}

std::string XLogicEvent::getDateString() const {
    return dayText(startOf(*this));
}

std::string XLogicEvent::getTimeString() const {
    return utilsDate::formatted(startOf(*this), "%X");
}

std::string XLogicEvent::getLocationString() const {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    // A place named by the tournament goes before the event's own. If that place is not found, the
    // event's location is not tried, and the text says that it is not on this device.
    const auto place = tournament && tournament->locationUUID
                           ? fetch<XLogicLocation>(*tournament->locationUUID)
                           : location();
    return place ? place->getDisplayString()
                 : tr("labelAndValue", tr("location"), tr("error_notPresentLocally"));
}
