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
    bool isChanged() const override;

    Options options_;
    Ptr<equipment::BowChoices> choices_;
    std::optional<XEnumBowType> typeBefore_;
    std::optional<XEnumHandednessType> handBefore_;
};
