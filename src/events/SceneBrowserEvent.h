/*
 * Holds the tree of event cards between showings together with the archer it belongs to. Rows,
 * cards and the options dialog work through one tree, picker_, which may be null, so code that
 * reaches for a card must expect to find none.
 */
#pragma once

#include "app/routes/events.h"
#include "data/RecordWatcher.h"
#include "display/scenes/PaperScene.h"
#include "events/EventEditor.h"
#include "events/XDPickerItemEvent.h"

class AddRow;
class CardTree;
class XDisplaySortingText;

// Lists all events of an archer. Their cards open into rounds, end-sets and ends, where scoring starts.
class SceneBrowserEvent final : public PaperScene<route::SceneBrowserEvent> {
public:
    SceneBrowserEvent();

    void open(const route::SceneBrowserEvent&) override;
    void willHide() override;

private:
    void addControls();
    void setArcher(const Uuid&);
    void createPicker();
    void dropPicker();
    Ptr<XDPickerItemEvent> cardOf(const ListedEvent&) const;
    bool hasMoved(const Uuid& event) const;

    void chooseCategory();
    void chooseMatchCategory(const ui::Node& pressed);
    void switchSortOrder();
    void sortCards();
    void showOptions();
    void showNewEvent(const XLogicEvent&);
    void showNewRound(const XLogicRound&);
    void showMoved(const Uuid& event);
    void doNewFavoriteEvent();
    void addFavoriteRound(const Uuid& event);
    void remember(const XLogicRound& begun);
    void followOwnChange(const RecordChange&);

    Ptr<AddRow> newEvent_;
    Ptr<XDisplaySortingText> sortingText_;
    Ptr<CardTree> picker_;  // nullptr: the next showing builds it

    Uuid archer_;
    std::unique_ptr<events::EventEditor> editor_;
    // The cards take their own Ptr to this const host, so cards already built keep the callbacks
    // they were given even if another host is stored here.
    Ptr<const XDPickerItemEvent::Host> cardHost_;
    // Starts as true because the scene is constructed before its first open().
    bool isOffScreen_ = true;
    Timer update_{};
    RecordWatcher watcher_;
};
