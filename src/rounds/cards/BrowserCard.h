#pragma once

#include <map>

#include "display/cards/ContentCard.h"
#include "platform/ReleaseAction.h"
#include "rounds/cards/BrowserState.h"

// The card of an event, a round, an end-set or an end. It holds only the record's identifier, and is asked
// what it says at each refresh. While it is selected it hints at the second tap, and carries its tray.
class BrowserCard : public ContentCard {
public:
    const Uuid uuid;
    const BrowserLevel level;

    // For a card that `canHaveChildren`.
    virtual void whenReadyToOpen(std::function<void()> open) { open(); }
    void showChildren();
    void hideChildren();
    bool hasOutdatedChildren() const;  // open, but its record has other parts by now, or another order

protected:
    struct Tray {
        std::string name = "cardEvent";
        std::map<std::string, ReleaseAction> actions{};  // by button; a card without any has no tray
    };
    BrowserCard(const Uuid&, BrowserLevel, ui::Size, const CardStyle&);

    ReleaseAction actionFor(const std::function<void(const Uuid&)>&) const;  // calls it with `uuid`

    // A record may be gone before its card is: then these and `content` answer with nothing.
    virtual Tray tray() { return {}; }
    virtual List childCards() const { return {}; }

private:
    void _assertionsForSelected() override;
};
