#pragma once

#include "XDCommon/XD.h"
#include "app/routes/matches.h"
#include "base/json.h"

class XDPickerMatchStandings;

// The standings of a match. They are fetched when this opens, and again when the archer presses the button.
class XDWidgetMatchStandings final : public XD {
public:
    using Route = route::XDWidgetMatchStandings;
    XDWidgetMatchStandings(const Route&, ui::Size room);

private:
    void addHeader();
    void buildPicker();
    void show(Json rounds);
    void showNoAnswer();

    const Route route_;
    const ui::Size room_;
    Ptr<XDPickerMatchStandings> picker_;  // nullptr: no answer yet
    ui::NodeRef noAnswer_;                // a text in its place
};
