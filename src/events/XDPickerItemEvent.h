#pragma once

#include "model/scoring/events/EventCardData.h"
#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

// The card of an event. It opens into its rounds, and then has a row to add another if this device may.
class XDPickerItemEvent final : public BrowserCard {
public:
    struct Host {
        RoundCardHost rounds;
        std::function<void(const Uuid&)> addRoundCallback{}, addMatchCallback{}, addFavoriteCallback{},
            renameCallback{}, configureCallback{}, deleteEventCallback{};
        std::function<void(const Uuid& match)> joinMatchCallback{};
    };
    XDPickerItemEvent(const ListedEvent&, double width, Ptr<const Host>);  // all cards share one host
    std::int64_t date() const { return date_; }

    // For a list that holds only events.
    static bool sortIncreasing(const XDPickerItem&, const XDPickerItem&);
    static bool sortDecreasing(const XDPickerItem& a, const XDPickerItem& b) { return sortIncreasing(b, a); }

    void whenReadyToOpen(std::function<void()> open) override;
    void expand() override;
    void unexpand() override;

private:
    std::string preTitle() const override;
    CardContent content() override;
    void updateValues() override;
    Tray tray() override;
    List childCards() const override;

    const EventCardData& event() const;
    void reloadEvent();
    void handleEventSummary() const;
    void handleNote() const;
    bool isOurs() const;
    bool canAddRound() const;
    std::vector<Uuid> matchesToJoin() const;
    ui::NodeRef newRoundControl() const;
    ui::NodeRef matchControls() const;

    std::int64_t date_;
    mutable std::optional<EventCardData> event_;  // read when it is first needed
    Ptr<const Host> host_;
    std::vector<Uuid> offeredMatches_;  // to be joined, while the card is open
};
