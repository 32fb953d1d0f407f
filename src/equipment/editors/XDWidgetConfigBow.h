#pragma once

#include "equipment/editors/GearEditor.h"
#include "equipment/editors/choices.h"

// Names a bow, and sets its type and hand.
class XDWidgetConfigBow final : public equipment::GearEditor {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Uuid> archerUUID;
        std::optional<Uuid> bow{};  // none: a new one, with nothing chosen
    };
    explicit XDWidgetConfigBow(const Options&);

    std::optional<Uuid> doSubmission() override;

private:
    Options options_;
    Ptr<TextEntry> textField_;
    Ptr<equipment::BowChoices> choices_;
};
