#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "model/sights/XLogicSighting.h"
#include "platform/widgets.h"

// Records a new mark, starting from the current one. The mark is stored from the moment the dialog opens, and
// is erased again if the archer cancels or changes nothing.
class XDisplayBlockingDialogEditMark final : public XDisplayBlockingDialog {
public:
    struct Options {
        Required<Ptr<XLogicSighting>> sighting;
        std::function<void()> callOnOk{};  // the mark is kept
    };
    explicit XDisplayBlockingDialogEditMark(const Options&);

private:
    void addRows();
    bool submit(const std::function<void()>& kept);
    std::optional<SightSetting> validateValues();  // none: the archer knows why not

    Ptr<XLogicMark> previous_, mark_;
    Ptr<TextEntry> vertical_, horizontal_, extension_, clicker_;
    Ptr<ui::Switch> reversed_;
};
