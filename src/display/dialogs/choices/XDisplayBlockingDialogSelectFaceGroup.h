#pragma once

#include <map>

#include "base/Uuid.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

namespace display {
class RadioCards;
}

class XLogicFaceGroup;

// Asks for one of several face groups. If counts are given, only groups that have been shot on are offered.
class XDisplayBlockingDialogSelectFaceGroup final : public XDisplayBlockingDialog {
public:
    struct Count {
        int shotCount, numberedCount;
    };
    using CountMap = std::map<Uuid, Count>;  // by face group
    struct Options {
        std::string title{};
        std::vector<Ptr<XLogicFaceGroup>> choices;
        Ptr<XLogicFaceGroup> currentChoice{};
        std::optional<CountMap> countMap{};
        Handler<const Ptr<XLogicFaceGroup>&> callOnOk{};  // nullptr: nothing was chosen
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogSelectFaceGroup(const Options&);

    Ptr<XLogicFaceGroup> getFaceGroupSelected() const;

private:
    Ptr<display::RadioCards> list_;
};
