#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

class XLogicRound;

// What the cards of all rounds show and offer.
class XDPickerItemRound : public BrowserCard {
public:
    // Of the matching class.
    static Ptr<XDPickerItemRound> of(const XLogicRound&, double width, const RoundCardHost&);

protected:
    XDPickerItemRound(const XLogicRound&, ui::Size, RoundCardHost);

    Ptr<XLogicRound> round() const;  // nullptr: deleted

    // What all rounds show, and `ofKind`.
    CardContent contentOf(const XLogicRound&, const CardContent& ofKind = {}) const;

    const RoundCardHost host_;

private:
    std::string preTitle() const override;
    Tray tray() override;
    void handleShowStandings() const;
    void handleMatchChat();
    void handleNote() const;
};
