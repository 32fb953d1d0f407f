#pragma once

#include <array>

#include "app/Form.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "model/sights/XLogicSighting.h"
#include "platform/widgets.h"

// Records a new sight mark, beginning with the current one.
class XDisplayBlockingDialogEditMark final : public XDisplayBlockingDialog, public app::Form {
public:
    struct Options {
        Required<Ptr<XLogicSighting>> sighting;
        std::function<void()> callOnOk{};  // called after a new mark
    };
    explicit XDisplayBlockingDialogEditMark(const Options&);
    std::optional<std::string> unsaved() const override;

private:
    void addRows();
    std::array<std::string, 5> entered() const;
    bool submit();
    std::optional<SightSetting> validateValues();  // none: a value is invalid, and the archer has been told

    Options options_;
    Ptr<XLogicMark> previous_;
    Ptr<TextEntry> vertical_, horizontal_, extension_, clicker_;
    Ptr<ui::Switch> reversed_;
    std::array<std::string, 5> before_;
};
