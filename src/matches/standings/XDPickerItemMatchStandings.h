#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "matches/standings/standings.h"

// The round of one archer in a match. Its name, like all that it says, comes from the service: the archer
// need not be known on this device.
class XDPickerItemMatchStandings final : public XDPickerItem {
public:
    struct Options {
        Required<Ptr<const Json>> dataItem;    // the round, as the service sent it
        Required<matches::Standing> standing;  // what the card shows of it
        Required<double> maxWidth;
        Required<std::function<void(XDPickerItemMatchStandings&)>> onSummaryCallback;
        Required<Uuid> currentArcherUUID;  // who looks
    };
    explicit XDPickerItemMatchStandings(const Options&);

    const Json& round() const { return **options_.dataItem; }
    const matches::Standing& standing() const { return options_.standing; }

private:
    std::string preTitle() const override { return standing().name; }
    void render() override;
    void _assertionsForSelected() override;
    void handleMessages();

    const Options options_;
};
