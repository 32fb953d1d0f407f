#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

class XLogicRound;

// What the cards of all rounds show and offer.
class XDPickerItemRound : public BrowserCard {
public:
    static Ptr<XDPickerItemRound> of(const XLogicRound&, double width, const RoundCardHost&);  // of its kind

protected:
    XDPickerItemRound(const XLogicRound&, ui::Size, RoundCardHost);

    Ptr<XLogicRound> round() const;  // nullptr: it is gone
    void addBackgroundElements() override;

    // With what a kind of card adds; `inset` is that of the lines under the title.
    CardContent contentOf(const XLogicRound&, double inset, const CardContent& ofKind = {}) const;

    const RoundCardHost host_;

private:
    std::string preTitle() const override;
    Tray tray() override;
};
