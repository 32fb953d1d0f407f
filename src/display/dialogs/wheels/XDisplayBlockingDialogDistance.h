#pragma once

#include "display/dialogs/wheels/WheelDialog.h"

class XLogicDistance;

// Asks for a distance of 1 to 200 meters, yards or feet.
class XDisplayBlockingDialogDistance final : public display::WheelDialog {
public:
    struct Options {
        std::string title{};
        Ptr<XLogicDistance> distance{};  // the one shown first; none: 40 meters
        Handler<const Ptr<XLogicDistance>&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogDistance(const Options&);

    Ptr<XLogicDistance> getDistance() const;  // the record of a fixed distance, already stored

private:
    static std::vector<ui::Column> columnsAt(const XLogicDistance*);
};
