#pragma once

#include "XDCommon/XD.h"
#include "app/routes/matches.h"
#include "base/json.h"

class XDPickerMatchStandings;

// The standings of a match, which are asked for when it opens and whenever the archer wants them again.
class XDWidgetMatchStandings final : public XD {
public:
    using Route = route::XDWidgetMatchStandings;
    XDWidgetMatchStandings(const Route&, ui::Size room);

private:
    void addHeader();
    void buildPicker();
    void show(Json rounds);
    void tellOfSilence();

    const Route route_;
    const ui::Size room_;
    Ptr<XDPickerMatchStandings> picker_;  // nullptr: no answer yet
    ui::NodeRef silence_;                 // what stands in its place then
};
