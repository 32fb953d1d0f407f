#pragma once

#include <map>

#include "base/Uuid.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

namespace display {
class RadioCards;
}

class XLogicRoundType;

// Asks for one of the round types that the archer has completed, the most shot first.
class XDisplayBlockingDialogSelectRoundType final : public XDisplayBlockingDialog {
public:
    struct Count {
        int roundCount;
    };
    struct Options {
        std::string title{};
        std::map<Uuid, Count> choices;                    // by round type; one without a record gets no row
        Handler<const Ptr<XLogicRoundType>&> callOnOk{};  // nullptr: nothing was chosen
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogSelectRoundType(const Options&);

    Ptr<XLogicRoundType> getRoundTypeSelected() const;

private:
    Ptr<display::RadioCards> list_;
};
