#pragma once

#include <span>

#include "base/Uuid.h"
#include "display/dialogs/XDisplayBlockingDialog.h"

class XLogicFace;

// Asks for one of several faces. Faces of one type that follow each other share a heading and a picture.
class XDisplayBlockingDialogFaceSelection final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        std::vector<Ptr<XLogicFace>> choices;
        Ptr<XLogicFace> currentChoice{};
        Handler<const Ptr<XLogicFace>&> callOnOk{};  // nullptr: nothing was chosen
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogFaceSelection(const Options&);

    Ptr<XLogicFace> getFaceSelected() const;

private:
    double addGroup(ui::Group& list, std::span<const Ptr<XLogicFace>>, double top);  // gives its bottom
    void addRow(ui::Group& list, const Ptr<XLogicFace>&, double top);

    std::optional<Uuid> selected_;  // no record: a suspend of the app ends those
    double currentTop_ = 0;         // of the row that is selected at first
};
