#pragma once

#include <map>

#include "XDCommon/buttons/ReleaseAction.h"
#include "XDCommon/lists/XDPickerItem.h"
#include "display/cards/CardContent.h"
#include "rounds/cards/BrowserState.h"

// The card of an event, a round, an end-set or an end. It holds only the record's identifier, and is asked
// what it says at each refresh. While it is selected it hints at the second tap, and carries its tray.
class BrowserCard : public XDPickerItem {
public:
    const Uuid uuid;
    const BrowserLevel level;

    // For a card that `canHaveChildren`.
    void showChildren();
    void hideChildren();
    bool hasOutdatedChildren() const;  // it is open, and its record has other parts by now, or another order

protected:
    struct Tray {
        std::string name = "cardEvent";
        std::map<std::string, ReleaseAction> actions{};  // as the tray takes them; without any there is none
    };
    BrowserCard(const Uuid&, BrowserLevel, ui::Size, const CardStyle&);

    ReleaseAction actionFor(const std::function<void(const Uuid&)>&) const;  // on its record; empty for none

    // A record may be gone before its card is: then all of these answer with nothing.
    virtual void addBackgroundElements() {}  // to `renderGroup()`, beneath the content: pictures
    virtual CardContent content() = 0;
    virtual Tray tray() { return {}; }
    virtual List childCards() const { return {}; }

    void render() override { addBackgroundElements(); }
    void updateValues() override;
    void derender() override;

private:
    void _assertionsForSelected() override;
    void popHint();

    ui::Size contentSize_;  // a card that expands keeps its content at the top
    CardContent shown_;
    ui::NodeRef drawn_, hint_;
};
