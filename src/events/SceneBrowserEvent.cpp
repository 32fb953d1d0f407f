/*
 * Shows an archer's events as a tree of cards, from which events are added, sorted, changed and
 * scored. `open` sets up an editor and a card host for a new archer, and then builds the cards or
 * updates the ones it kept. Card buttons call the editor, whose results come back through the show
 * methods or by removing a card. Settings and the stored selection are written before a rebuild,
 * which depends on them. While the screen is hidden, cards that no longer fit are dropped, and the
 * next `open` builds new ones.
 */
#include "events/SceneBrowserEvent.h"

#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "data/settings/Setting.h"
#include "data/sync/utilsCloudState.h"
#include "display/items/XDisplaySortingText.h"
#include "display/panels/XDSceneHeader.h"
#include "display/quickTabs/XDQuickTab.h"
#include "display/rows/AddRow.h"
#include "events/XDisplayBlockingDialogEventBrowser.h"
#include "events/dispatch.h"
#include "events/favourites/startFavorite.h"
#include "events/mayChange.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "rounds/cards/CardTree.h"

using events::EventEditor;

namespace {

constexpr double listTop = XDSceneHeader::contentTop + 31;
constexpr int listLimit = 50;
const Setting<SortOrder> eventSortOrder{"eventSortOrder", SortOrder::Decreasing};
const Setting<bool> usesLimit{"eventBrowserUseLimit", false};

struct Category {
    const char *button, *captionKey;
    XEnumCategoryType type;
};
constexpr Category categories[] = {
    {"NEW_TARGET", "target", XEnumCategoryType::TARGET},
    {"NEW_FIELD", "field", XEnumCategoryType::FIELD},
    {"NEW_3D", "threeD", XEnumCategoryType::THREE_D},
};

// Changes to other kinds of record do not lead to a rebuild by the watcher.
bool concernsCards(const RecordChange& change) {
    return change.is<XLogicEvent, XLogicRound, XLogicSet, XLogicShot, XLogicTournament, XLogicMatch>();
}

// Whether somebody who could shoot a match with this user has been asked, or has asked.
bool hasAnyRequest(const XLogicUser& user) {
    return !user.fetchRelations(user.typeEnum == XEnumUserType::COACH ? XEnumRelationType::ARCHER_COACH
                                                                      : XEnumRelationType::ARCHER_ARCHER)
                .empty();
}

}  // namespace

SceneBrowserEvent::SceneBrowserEvent()
    : PaperScene({.title = tr("sceneListEventsTitle"), .profileCallback = XDProfileButton::DEFAULT}),
      watcher_({.concerns = concernsCards,
                .changed = [this](bool) { isOffScreen_ ? dropPicker() : createPicker(); },
                .isBusy = [] { return nav().isPopupOpen(); }}) {
    // A visible picker is left alone here; a hidden one is dropped and built again by `open`.
    const auto dropHidden = [this] {
        if (isOffScreen_) dropPicker();
    };
    recordChanged.connect(whileKept_, [this](const RecordChange& change) {
        if (change.origin == Origin::Ours) followOwnChange(change);
    });
    databaseOpened.connect(whileKept_, dropHidden);  // another device may have scored in the meantime
    addControls();
}

void SceneBrowserEvent::addControls() {
    page->appendItem(XDButton::getButton("FAVORITE_PLUS", [this] { doNewFavoriteEvent(); }),
                     {.x = 4, .y = contentTop});
    newEvent_ = page->appendItem<AddRow>({.maxWidth = width - 124,
                                          .buttonName = "NEW_EVENT",
                                          .caption = tr("newEvent"),
                                          .shape = ButtonShape::RRECT_CHOICE,
                                          .add = [this] { chooseCategory(); }},
                                         {.x = 44, .y = contentTop});
    page->appendItem(
        XDButton::getButton("PREFERENCES", [this] { showOptions(); }, {.caption = tr("eventBrowserOptions")}),
        {.x = width - 74, .y = contentTop});
    page->appendItem(XDButton::getButton("REORDER", [this] { switchSortOrder(); }),
                     {.x = width - 36, .y = contentTop});
    sortingText_ = page->appendItem<XDisplaySortingText>({.box = {.maxWidth = width - 119}},
                                                         {.x = width - 84, .y = contentTop + 15});
}

void SceneBrowserEvent::open(const route::SceneBrowserEvent& route) {
    isOffScreen_ = false;
    // followOwnChange schedules nothing while this holds a timer, so one left over from before the
    // screen was hidden would block later updates.
    update_ = Timer::None;
    // A new archer also loses the old picker in setArcher, which leads to createPicker below.
    if (*route.archer != archer_) setArcher(route.archer);
    header->setArcherUUID(archer_);
    if (route.once.event) {
        BrowserState state(archer_);
        // Written before the picker is built, so the requested event can come up open. The round
        // is selected too, but without the flag that opens it.
        state.select(BrowserLevel::Top, {*route.once.event, true});
        if (route.once.round) state.select(BrowserLevel::Round, {*route.once.round});
    }
    // A requested event forces a rebuild because updating the kept picker adds no cards, and the
    // event may not have one yet.
    if (!picker_ || route.once.refresh || route.once.event) {
        createPicker();
    } else {
        picker_->update();
        picker_->resume();
    }
    // With an empty list, attention is drawn to the button that adds the first event.
    if (picker_->pickerList().empty()) newEvent_->button->beckon();
    if (route.once.favorite) doNewFavoriteEvent();
}

void SceneBrowserEvent::willHide() {
    isOffScreen_ = true;
    // The picker is kept, so that coming back usually needs only an update and not a rebuild.
    if (picker_) picker_->suspend();
}

void SceneBrowserEvent::setArcher(const Uuid& archer) {
    // The old cards go first, since their callbacks point to the editor that is replaced below.
    dropPicker();
    archer_ = archer;
    const auto removeCard = [this](const Uuid& record) {
        // The answer to a deletion may arrive when the picker has already been dropped.
        if (picker_) picker_->deleteCard(record);
    };
    editor_ = std::make_unique<EventEditor>(
        EventEditor::Options{.archer = archer,
                             .eventAdded = [this](const XLogicEvent& event) { showNewEvent(event); },
                             .roundAdded = [this](const XLogicRound& round) { showNewRound(round); },
                             .moved = [this](const Uuid& event) { showMoved(event); },
                             .deleted = removeCard});

    const auto score = [this](BrowserCard& card, const Uuid& endSet) {
        // Selected before leaving, so the card that was used for scoring is the selected one.
        picker_->select(card);
        dispatchToEndSet(endSet, archer_);
    };
    // Binds the raw pointer of the current editor. The card host must therefore be rebuilt
    // whenever the editor is, as happens here, or its callbacks would point to a destroyed object.
    const auto edit = [this](auto change) { return std::bind_front(change, editor_.get()); };
    cardHost_ = std::make_shared<XDPickerItemEvent::Host>(XDPickerItemEvent::Host{
        .rounds = {.currentArcherUUID = archer,
                   .onDispatchToEndSetCallback = score,
                   .deleteRoundCallback = edit(&EventEditor::deleteRound),
                   .deleteEndCallback = edit(&EventEditor::deleteEnd)},
        .addRoundCallback = edit(&EventEditor::addRound),
        .addMatchCallback = edit(&EventEditor::addMatch),
        .addFavoriteCallback = std::bind_front(&SceneBrowserEvent::addFavoriteRound, this),
        .renameCallback = edit(&EventEditor::rename),
        .configureCallback = edit(&EventEditor::configure),
        .deleteEventCallback = edit(&EventEditor::deleteEvent),
        .joinMatchCallback = edit(&EventEditor::joinMatch)});
}

void SceneBrowserEvent::createPicker() {
    // Removes the old tree first, so there is never more than one on the page.
    dropPicker();
    XDPickerItem::List cards;
    // With the limit switched off, nullopt is passed in place of 50.
    for (const ListedEvent& event : ListedEvent::fetchAll(
             eventSortOrder.get(), usesLimit.get() ? std::optional(listLimit) : std::nullopt))
        cards.push_back(cardOf(event));
    const auto visit = [this](BrowserCard& end) { dispatchToEnd(end.uuid, archer_); };
    picker_ = page->add<CardTree>({.maxWidth = width - XDQuickTab::width,
                                   .maxHeight = height - listTop,
                                   .archer = archer_,
                                   .cards = std::move(cards),
                                   .leafChosen = visit,
                                   .whenEmpty = tr("sceneListEventsNone")},
                                  {0, listTop});
}

void SceneBrowserEvent::dropPicker() {
    // The member is emptied before the tree is removed, so code that runs during the removal
    // already finds no picker.
    if (picker_) std::exchange(picker_, nullptr)->remove();
}

Ptr<XDPickerItemEvent> SceneBrowserEvent::cardOf(const ListedEvent& event) const {
    // All cards share one host and so reach the same editor.
    return std::make_shared<XDPickerItemEvent>(event, width - XDQuickTab::width - 10, cardHost_);
}

void SceneBrowserEvent::chooseCategory() {
    std::vector<XDMultiButton::Button> buttons;
    for (const Category& category : categories)
        buttons.push_back({.buttonName = category.button,
                           .callback =
                               [this, type = category.type](const ui::Touch& touch) {
                                   closePopup(*touch.target);
                                   editor_->addEvent(type);
                               },
                           .caption = tr(category.captionKey)});
    // Any relation of the fitting kind is enough for this button, even one not yet accepted.
    // Whether there is somebody to shoot with is checked after the press.
    if (utilsCloudState::gAllowFriendConnections() && hasAnyRequest(*XLogicUser::fetchUser(archer_)))
        buttons.push_back({.buttonName = "NEW_MATCH",
                           .callback = [this](const ui::Touch& touch) { chooseMatchCategory(*touch.target); },
                           .caption = tr(keyFor("qelEvent", "qelEventCoach")),
                           .buttonShape = ButtonShape::RRECT_CHOICE});
    nav().popup<XDBlockingMultiButton>(scope_, {.blocking = {.alpha = .7},
                                                .under = topCentreOf(*newEvent_->button),
                                                .row = {.buttons = buttons, .buttonSize = 50}});
}

// The choices stand under the pressed button and its caption.
void SceneBrowserEvent::chooseMatchCategory(const ui::Node& pressed) {
    constexpr double captionHeight = 30;
    // Requests may exist without an accepted one, and then the archer is told so and gets no empty
    // choice.
    if (XLogicUser::fetchUser(archer_)->fetchRelatedArchers().empty())
        return refuse(tr("newMatch_nobodyAccepted"), 4000);
    const ui::Point button = topCentreOf(pressed);
    std::vector<XDMultiButton::Button> buttons;
    for (const Category& category : categories)
        if (category.type != XEnumCategoryType::THREE_D)  // friends cannot share its stations yet
            buttons.push_back({.buttonName = category.button,
                               .callback =
                                   [this, type = category.type](const ui::Touch&) {
                                       // Clears the whole layer because pressing NEW_MATCH does
                                       // not close the first popup, so two can be open here.
                                       ui::layer(ui::Layer::Popup).clear();
                                       editor_->addTournament(type);
                                   },
                               .caption = tr(category.captionKey)});
    nav().popup<XDBlockingMultiButton>(scope_, {.under = ui::Point{button.x, button.y + captionHeight},
                                                .row = {.buttons = buttons, .buttonSize = 50}});
}

void SceneBrowserEvent::switchSortOrder() {
    // Stored before sorting, since sortCards reads the order from the setting.
    eventSortOrder.set(reversed(eventSortOrder.get()));
    sortCards();
    notices().playSound("sort");
    sortingText_->updateText(tr("sceneListEventsSortingEvents"));
}

void SceneBrowserEvent::sortCards() {
    const bool isIncreasing = eventSortOrder.get() == SortOrder::Increasing;
    // There must be a picker here; the show methods check for one before they call this.
    picker_->sort(isIncreasing ? XDPickerItemEvent::sortIncreasing : XDPickerItemEvent::sortDecreasing);
}

void SceneBrowserEvent::showOptions() {
    const auto take = [this](bool useLimit) {
        // Confirming the dialog without a change does not rebuild the list.
        if (useLimit == usesLimit.get()) return;
        usesLimit.set(useLimit);
        createPicker();
    };
    nav().popup<XDisplayBlockingDialogEventBrowser>(
        scope_, {.useLimitInitialState = usesLimit.get(), .callOnOk = take});
}

void SceneBrowserEvent::showNewEvent(const XLogicEvent& event) {
    if (!picker_) return;
    const auto card = cardOf({event.uuid, event.date});
    // The first place suits the decreasing order, where the newest event is on top. Only the
    // increasing order needs the sort that follows.
    picker_->insertItem(card, 1);
    if (eventSortOrder.get() == SortOrder::Increasing) sortCards();
    picker_->selectAndOpen(*card);
    picker_->jumpToItem(*card);
    // Otherwise no button that starts scoring would be in sight.
    const auto rounds = event.rounds();  // none, in a tournament of friends
    if (!rounds.empty() && rounds.front()->fetchSetCount() > 1) showNewRound(*rounds.front());
}

void SceneBrowserEvent::showNewRound(const XLogicRound& round) {
    if (!picker_) return;
    // Gives the new round its card, which the search below would otherwise not find.
    picker_->update();
    // A round with several sets is opened to show them; one with a single set is only selected.
    if (const auto card = picker_->find(round.uuid))
        round.fetchSetCount() > 1 ? picker_->selectAndOpen(*card) : picker_->select(*card);
}

void SceneBrowserEvent::showMoved(const Uuid& event) {
    const auto card = picker_ ? picker_->find(event) : nullptr;
    if (!card) return;
    // Noted before the cards are updated and sorted, so that an open card can be opened again at
    // its new place.
    const bool wasOpen = card->isOpen();
    picker_->update();
    sortCards();
    if (wasOpen) picker_->selectAndOpen(*card);
    picker_->jumpToItem(*card);
}

void SceneBrowserEvent::doNewFavoriteEvent() {
    events::startFavorite(scope_,
                          {.archer = archer_, .made = std::bind_front(&SceneBrowserEvent::remember, this)});
}

void SceneBrowserEvent::addFavoriteRound(const Uuid& event) {
    // The check comes before the choice of a favourite, so nobody chooses one for an event that
    // cannot take it.
    if (!events::mayChange(XLogicEvent::fetchEventIfExists(event))) return;
    events::startFavorite(
        scope_,
        {.archer = archer_, .event = event, .made = std::bind_front(&SceneBrowserEvent::remember, this)});
}

// Coming back from scoring, the archer finds this round selected and open.
void SceneBrowserEvent::remember(const XLogicRound& begun) {
    BrowserState state(archer_);
    state.select(BrowserLevel::Top, {begun.eventUUID, true});
    state.select(BrowserLevel::Round, {begun.uuid, true});
    // On screen the tree is rebuilt at once from the stored selection. Off screen it is enough to
    // drop it, as `open` then builds it from the same state.
    isOffScreen_ ? dropPicker() : createPicker();
}

// Since its card was last drawn, as by the first arrow of a round that was prepared on an earlier day.
bool SceneBrowserEvent::hasMoved(const Uuid& event) const {
    // Without a card or a stored event the answer is false, as there are no two dates to compare.
    const auto card = picker_ ? picker_->find(event) : nullptr;
    const auto now = card ? XLogicEvent::fetchEventIfExists(event) : nullptr;
    // The cast is to a reference and throws if the card is of another type, so the uuid must be
    // that of an event.
    return now && now->date != dynamic_cast<const XDPickerItemEvent&>(*card).date();
}

// Updates the cards after a change in a quick tab or on another screen.
void SceneBrowserEvent::followOwnChange(const RecordChange& change) {
    // An added or deleted event, or one with a new date, changes which cards there are or their
    // order. Other changes made while hidden can wait for the update in `open`.
    if (isOffScreen_ && change.is<XLogicEvent>() &&
        (change.action != RowAction::Update || hasMoved(change.uuid)))
        dropPicker();  // `open` updates the cards, but adds and moves none
    if (isOffScreen_ || update_ != Timer::None) return;
    // Gathers a burst of changes into one update: if five records are saved in a row, the first
    // sets the timer and the other four return above.
    update_ = scope_.afterOpen(0, [this] {
        // Reset before updating, so a change made during the update can schedule the next one.
        update_ = Timer::None;
        // The picker may have been dropped since the timer was set.
        if (picker_) picker_->update();
    });
}
