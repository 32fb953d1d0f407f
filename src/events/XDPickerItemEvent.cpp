/*
 * Draws the card of one event and the rows beneath its rounds that add a round or match, or join a
 * match. The constructor keeps just the identifier and date; event() reads the rest when first
 * asked, and content() and expand() read it afresh. What may be added depends on the lock, the
 * owner of the tournament and the category, so a changed lock redraws the card, its round cards
 * and the footer. The work itself is left to the callbacks in the shared host, to routes and to
 * the journal.
 */
#include "events/XDPickerItemEvent.h"

#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/routes/events.h"
#include "base/time/utilsDate.h"
#include "data/sync/utilsCloudState.h"
#include "display/buttons/XDisplayCategoryIcon.h"
#include "display/rows/AddRow.h"
#include "events/cloudBadge.h"
#include "events/offerAnimalPictures.h"
#include "journal/entries/openJournal.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/XDPickerItemRound.h"
#include "rounds/cards/cardParts.h"
#include "rounds/cards/cardTexts.h"
#include "rounds/choice/chooseRound.h"
#include "social/shownName.h"

namespace {

// The height of the footer is counted in steps of addRowHeight, and matchControls() places its
// rows by the same step, so the two must stay in line.
constexpr double closedHeight = 80, addRowHeight = 34;

std::string locationText(const EventCardData& event) {
    const auto location = fetch<XLogicLocation>(event.locationUUID);
    return location ? location->getDisplayString() : labelled(tr("location"), tr("error_notPresentLocally"));
}

// A coach's event has a tournament record as well, but is treated like an ordinary one: its
// contents are counted as rounds and it gets the row for a new round.
bool holdsMatches(const EventCardData& event) {
    return event.tournament && !event.tournament->isCoachEvent;
}

std::string countText(const EventCardData& event) {
    if (holdsMatches(event)) return tr("matchesContained", event.roundCount);
    return tr("xdPickerItemEvent_roundCount", event.roundCount);
}

std::vector<CardContent::Icon> iconsOf(const EventCardData& event) {
    std::vector<CardContent::Icon> icons;
    if (const auto reason = reasonOf(event.lock())) icons.push_back(cardParts::lock(*reason));
    if (event.logEntryCount > 0) icons.push_back({"btns2/nav/journal.png", tr("iconsEventComment")});
    if (event.hasPicts) icons.push_back(cardParts::picture());
    if (event.isCompetition) icons.push_back({"icons/medal.png", tr("iconsCompetition")});
    if (event.isHistorical) icons.push_back({"icons/clock.png", tr("sceneListEventsHistorical")});
    const char* const state = event.isComplete ? "sceneListEventsComplete" : "sceneListEventsNotComplete";
    icons.push_back(cardParts::completion(event.isComplete, tr(state)));
    // The icon appears as soon as there is any message, even if the number of unread ones passed
    // to it is 0.
    if (event.messageCount > 0) icons.push_back(cardParts::chat(event.unreadMessageCount));
    return icons;
}

std::vector<CardContent::Part> watermarksOf(const EventCardData& event) {
    constexpr double size = closedHeight - 4;
    std::vector<CardContent::Part> marks;
    if (const auto category = event.categoryType) {
        // The options are copied into the lambda below, as the icon is made after this function
        // has returned. Its size is 80 - 4 = 76, a little less than the closed card.
        const XDisplayCategoryIcon::Options icon{
            .categoryType = *category, .isWatermark = true, .size = size, .surpressTap = true};
        marks.push_back({std::to_string(int(*category)),
                         {size, size},
                         [icon] { return std::make_shared<XDisplayCategoryIcon>(icon); },
                         .5});
    }
    if (event.tournament)
        marks.push_back(cardParts::wideWatermark(
            event.tournament->isCoachEvent ? "watermarks/coach.png" : "watermarks/tournament.png"));
    return marks;
}

Ptr<XD> addRow(double width) {
    const auto row = std::make_shared<XD>();
    row->add(ui::box({.at = {7, 0, ui::Left}, .size = {width - 14, .7}, .fill = {"DARK_ORANGE", .25}}));
    return row;
}

}  // namespace

XDPickerItemEvent::XDPickerItemEvent(const ListedEvent& event, double width, Ptr<const Host> host)
    : BrowserCard(event.uuid, BrowserLevel::Top, {width, closedHeight}, styles::eventCard),
      date_(event.date),
      host_(std::move(host)) {
    canHaveChildren = true;
}

// Expects event cards on both sides: the cast to a reference throws std::bad_cast for any other
// card. Events of the same date count as equal, so their order is left to the sorting algorithm.
bool XDPickerItemEvent::sortIncreasing(const XDPickerItem& a, const XDPickerItem& b) {
    return dynamic_cast<const XDPickerItemEvent&>(a).date_ < dynamic_cast<const XDPickerItemEvent&>(b).date_;
}

// If the event can't be read, a default-constructed EventCardData is cached, so callers always get
// an object, though perhaps one without a category or tournament. The reference is valid until
// reloadEvent() resets the cache, so don't hold it across that call.
const EventCardData& XDPickerItemEvent::event() const {
    if (!event_) event_ = EventCardData::fetch(uuid).value_or(EventCardData());
    return *event_;
}

void XDPickerItemEvent::reloadEvent() {
    event_.reset();
    // The sort functions compare date_, so it has to follow a date that was changed elsewhere.
    date_ = event().date;
}

// A coach has an event for each archer, all with the same name, so the archer's name comes first.
std::string XDPickerItemEvent::preTitle() const {
    const EventCardData& event = this->event();
    const std::string& name = event.tournament ? event.tournament->name : event.name;
    // The name is put in front just for other archers. The coach's own event, or one whose archer
    // isn't found, shows the bare name.
    const bool isOfCoach = event.tournament && event.tournament->isCoachEvent;
    const auto archer = isOfCoach && event.archerUUID != db().currentUserUUID
                            ? XLogicUser::fetchIfExists(event.archerUUID)
                            : nullptr;
    return archer ? labelled(social::shownName(*archer), name) : name;
}

CardContent XDPickerItemEvent::content() {
    // Comes first, so that the title, icons and figures below are drawn from one and the same
    // reading.
    reloadEvent();
    const EventCardData& event = *event_;
    // Runs after the lock dialog, which belongs to the showing scene and not to this card, hence
    // the guard by scope_ below. The footer is built again because canAddRound() and
    // matchesToJoin() both depend on the lock.
    const auto lockChanged = [this] {
        refresh();
        refreshSubPickers();  // they show the lock, too
        if (isOpen()) expand();
    };
    return {.lines = {{preTitle(), 16, BoldFontName},
                      cardParts::score(event.totals, 13),
                      {utilsDate::formatted(event.date, utilsDate::dayPattern)},
                      {locationText(event)},
                      {countText(event)}},
            .picture = utilsCloudState::isActiveMaster()
                           ? std::optional(events::cloudBadge(event, scope_.guard(lockChanged)))
                           : std::nullopt,
            .icons = iconsOf(event),
            .figures = {averageLine(event.totals),
                        tr("xdPickerItemEvent_shots", event.totals.shotsTaken, event.totals.maxShots)},
            .figureFont = NormalFontName,
            .watermarks = watermarksOf(event)};
}

// After the round of a match is deleted, the open card offers to join that match again.
void XDPickerItemEvent::updateValues() {
    BrowserCard::updateValues();
    // The lists are compared in order, so a match that came, went or moved rebuilds the footer. On
    // a closed card nothing is looked up; expand() does that when it opens.
    if (isOpen() && matchesToJoin() != offeredMatches_) expand();
}

BrowserCard::Tray XDPickerItemEvent::tray() {
    // Renaming gets an empty action if the tournament belongs to someone else. The other four
    // actions don't depend on the owner.
    return {.actions = {{"EDIT", isOurs() ? actionFor(host_->renameCallback) : ReleaseAction()},
                        {"SUMMARY", [this] { handleEventSummary(); }},
                        {"JOURNAL", [this] { handleNote(); }},
                        {"CONFIGURE", actionFor(host_->configureCallback)},
                        {"DELETE", actionFor(host_->deleteEventCallback)}}};
}

void XDPickerItemEvent::handleEventSummary() const {
    goForward(route::SceneSummaryEvent{.event = uuid});
}

// The journal outlives this card, which a refresh of the list may replace while the archer writes.
void XDPickerItemEvent::handleNote() const {
    auto types = fetchEventAndLocationEnums();
    // Takes away the kind of note that this location doesn't accept. The map below still names the
    // location, so the journal knows of it either way.
    if (!XLogicLocation::takesNotes(event().locationUUID)) std::erase(types, XEnumLogEntryType::LOCATION);
    journal::openJournal(
        nav().showing(),
        {.ownerUUID = host_->rounds.currentArcherUUID,
         .creatableTypes = journalKindsOf(types),
         .recordTypeToUUIDMap = RecordTypeToUUIDMap{{XEnumLogEntryType::EVENT, {uuid}},
                                                    {XEnumLogEntryType::LOCATION, {event().locationUUID}}}},
        {.subtitle = event().name});
}

XDPickerItem::List XDPickerItemEvent::childCards() const {
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    if (!event) return {};
    List cards;
    // The round cards are 10 narrower than this one and get the part of the host that is meant for
    // rounds.
    for (const auto& round : event->rounds())
        cards.push_back(XDPickerItemRound::of(*round, maxWidth() - 10, host_->rounds));
    return cards;
}

// Only the owner of a tournament can rename it and add matches. Others join them.
bool XDPickerItemEvent::isOurs() const {
    // An event without a tournament always counts as ours. For the others the owner is compared
    // with the archer of the browser, who need not be the user of the database.
    return !event().tournament || event().tournament->ownerUUID == host_->rounds.currentArcherUUID;
}

bool XDPickerItemEvent::canAddRound() const {
    // The order matters: categoryType is optional and must be tested before it is dereferenced for
    // canChooseRound().
    return isOurs() && event().lock() == EventLock::Open && event().categoryType &&
           canChooseRound(*event().categoryType);
}

// The tests on data already at hand come first, so that an ordinary or locked event costs no
// further fetches. An empty result means that there is nothing to offer, for whatever reason.
std::vector<Uuid> XDPickerItemEvent::matchesToJoin() const {
    std::vector<Uuid> matches;
    if (!holdsMatches(event()) || event().lock() != EventLock::Open || !utilsCloudState::isActiveMaster())
        return matches;
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    const auto tournament =
        event ? XLogicTournament::fetchTournamentIfExists(event->tournamentUUID) : nullptr;
    if (!tournament) return matches;
    for (const auto& match : tournament->matchesToJoin()) matches.push_back(match->uuid);
    return matches;
}

void XDPickerItemEvent::whenReadyToOpen(std::function<void()> open) {
    // An event without a category is treated as target shooting here.
    events::offerAnimalPictures(event().categoryType.value_or(XEnumCategoryType::TARGET), scope_,
                                std::move(open));
}

// Also called on a card that is already open, to renew its footer. offeredMatches_ must be set
// before setFooter(), because matchControls() builds its rows from it.
void XDPickerItemEvent::expand() {
    reloadEvent();
    offeredMatches_ = matchesToJoin();
    // The bool counts as 0 or 1. Two matches to join and the right to add one give 3 rows, and so
    // a footer of 34 * 3 = 102.
    const auto rows = offeredMatches_.size() + canAddRound();
    if (rows == 0) return setFooter(0);
    // For an event without matches, offeredMatches_ is empty, so rows is 1 here only if
    // canAddRound() held. newRoundControl() therefore needn't ask again.
    setFooter(addRowHeight * double(rows),
              [this] { return holdsMatches(event()) ? matchControls() : newRoundControl(); });
}

void XDPickerItemEvent::unexpand() {
    setFooter(0);
}

ui::NodeRef XDPickerItemEvent::newRoundControl() const {
    const auto row = addRow(maxWidth());
    row->appendItem(XDButton::getButton("FAVORITE_PLUS", actionFor(host_->addFavoriteCallback)),
                    {.x = 5, .y = 1})
        ->name = "ADD_FAVORITE";
    // Starts at 45, right of the favorite button, and ends at 45 + width - 52, which is 7 from the
    // right edge, like the line that addRow() draws.
    row->appendItem<AddRow>({.maxWidth = maxWidth() - 52,
                             .buttonName = "ADD_ROUND",
                             .caption = tr("sceneListRoundsAddRound"),
                             .add = actionFor(host_->addRoundCallback)},
                            {.x = 45, .y = 1});
    return row;
}

ui::NodeRef XDPickerItemEvent::matchControls() const {
    const auto rows = addRow(maxWidth());
    // The rows lie at 1, 35, 69 and so on. At x = 5 and 12 narrower than the card, they too end 7
    // from its right edge.
    double y = 1;
    const auto add = [&](const char* button, const std::string& caption, const ReleaseAction& action) {
        rows->appendItem<AddRow>({.maxWidth = maxWidth() - 12,
                                  .buttonName = button,
                                  .caption = caption,
                                  .hasName = true,
                                  .add = action},
                                 {.x = 5, .y = y});
        y += addRowHeight;
    };
    if (canAddRound()) add("ADD_MATCH", tr("addMatchToTournament"), actionFor(host_->addMatchCallback));
    // The matches are fetched again by identifier, and one that has gone since expand() gets no
    // row. The action copies the identifier, as the loop variable doesn't last until the tap.
    for (const Uuid& each : offeredMatches_)
        if (const auto match = XLogicMatch::fetchMatchIfExists(each))
            add("JOIN_MATCH", tr("joinMatchOfFriends", match->name),
                [this, each] { host_->joinMatchCallback(each); });
    return rows;
}
