#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "model/sights/XLogicSighting.h"
#include "platform/widgets.h"

// Records a new mark, starting from the current one.
class XDisplayBlockingDialogEditMark final : public XDisplayBlockingDialog {
public:
    struct Options {
        Required<Ptr<XLogicSighting>> sighting;
        std::function<void()> callOnOk{};  // there is a new mark
    };
    explicit XDisplayBlockingDialogEditMark(const Options&);

private:
    void addRows();
    bool submit();
    std::optional<SightSetting> validateValues();  // none: the archer knows why not

    Options options_;
    Ptr<XLogicMark> previous_;
    Ptr<TextEntry> vertical_, horizontal_, extension_, clicker_;
    Ptr<ui::Switch> reversed_;
};
