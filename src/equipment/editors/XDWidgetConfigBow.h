#pragma once

#include "equipment/editors/GearEditor.h"
#include "equipment/editors/choices.h"

class XLogicBow;

// Gives a new bow its name, type and hand. An existing one is only renamed, by `utilsEquipment`.
class XDWidgetConfigBow final : public equipment::GearEditor {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Ptr<XLogicBow>> bow;  // new and not saved yet
    };
    explicit XDWidgetConfigBow(const Options&);

    std::optional<Uuid> doSubmission() override;

private:
    bool isChanged() const override;

    const Ptr<XLogicBow> bow_;
    Ptr<equipment::BowChoices> choices_;
};
