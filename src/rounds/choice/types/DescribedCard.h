#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"

class XLogicRoundType;

namespace rounds {

// A card with the name of a round type, and its description while it is expanded. Both leave room for a tray.
class DescribedCard : public XDPickerItem {
public:
    void expand() override { setExpanded(true); }
    void unexpand() override { setExpanded(false); }

    const Uuid uuid;  // of the round type, or of the round to shoot again

protected:
    DescribedCard(const Uuid&, const XLogicRoundType&, Options, double leastExpandedHeight,
                  bool hasTray = false);
    void describe(const XLogicRoundType&);

private:
    void setExpanded(bool);
    void updateValues() override;

    std::string name_, description_;
    double collapsedHeight_, leastExpandedHeight_, textWidth_;
    bool isExpanded_ = false;
};

}  // namespace rounds
