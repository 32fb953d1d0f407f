#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "matches/standings/standings.h"

// An archer's round in a match. All that the card shows comes from the cloud service, since the archer may be
// unknown here.
class XDPickerItemMatchStandings final : public XDPickerItem {
public:
    struct Options {
        Required<Ptr<const Json>> dataItem;    // the round, as the service sent it
        Required<matches::Standing> standing;  // what the card shows of it
        Required<double> maxWidth;
        Required<std::function<void(XDPickerItemMatchStandings&)>> onSummaryCallback;
        Required<Uuid> currentArcherUUID;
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
