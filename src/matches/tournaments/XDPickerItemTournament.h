#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

class XLogicTournament;

// The card of a tournament. One held by a coach opens into the rounds of one archer, any other into its
// matches.
class XDPickerItemTournament final : public BrowserCard {
public:
    struct Host {
        RoundCardHost rounds;
        std::function<void(const Uuid&)> addRoundCallback{};  // none: no row adds a round
    };
    XDPickerItemTournament(Ptr<XLogicTournament>, double width, Ptr<const Host>);

    // For a list that holds only tournaments.
    static bool sortIncreasing(const XDPickerItem&, const XDPickerItem&);
    static bool sortDecreasing(const XDPickerItem& a, const XDPickerItem& b) { return sortIncreasing(b, a); }

    void expand() override;
    void unexpand() override;

private:
    std::string preTitle() const override;
    CardContent content() override;
    Tray tray() override;
    List childCards() const override;

    Ptr<XLogicTournament> tournament() const;  // the stored record, or the listed one if there is none
    void handleEditName();
    void handleConfig();

    const Ptr<XLogicTournament> given_;
    const Ptr<const Host> host_;
};
