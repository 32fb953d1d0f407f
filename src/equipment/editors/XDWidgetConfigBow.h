#pragma once

#include "equipment/editors/GearEditor.h"
#include "equipment/editors/choices.h"

// Makes a new bow of a name, a type and a hand. An existing one is only renamed, by `utilsEquipment`.
class XDWidgetConfigBow final : public equipment::GearEditor {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Uuid> archerUUID;
    };
    explicit XDWidgetConfigBow(const Options&);

    std::optional<Uuid> doSubmission() override;

private:
    bool isChanged() const override;

    Uuid archer_;
    Ptr<equipment::BowChoices> choices_;
};
