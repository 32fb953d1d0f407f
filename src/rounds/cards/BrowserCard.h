#pragma once

#include <map>

#include "display/cards/ContentCard.h"
#include "platform/ReleaseAction.h"
#include "rounds/cards/BrowserState.h"

// The card of an event, a round, an end-set or an end. It keeps only the identifier, and reads the record at
// each refresh. While it is selected, it shows its tray and a hint about the second tap.
class BrowserCard : public ContentCard {
public:
    const Uuid uuid;
    const BrowserLevel level;

    // For a card that `canHaveChildren`.
    virtual void whenReadyToOpen(std::function<void()> open) { open(); }
    void showChildren();
    void hideChildren();
    bool hasOutdatedChildren() const;  // it is open, but the parts of its record have changed

protected:
    struct Tray {
        std::string name = "cardEvent";
        std::map<std::string, ReleaseAction> actions{};  // by button; a card without any has no tray
    };
    BrowserCard(const Uuid&, BrowserLevel, ui::Size, const CardStyle&);

    ReleaseAction actionFor(const std::function<void(const Uuid&)>&) const;  // calls it with `uuid`

    // A record may be deleted before its card: then these and `content` return nothing.
    virtual Tray tray() { return {}; }
    virtual List childCards() const { return {}; }

private:
    void _assertionsForSelected() override;
};
