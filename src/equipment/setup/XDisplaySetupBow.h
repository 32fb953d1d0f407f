/*
 * Collects a bow's name, type and handedness and hands them out through getters, so that the owner
 * of the form does the storing.
 */
#pragma once

#include "app/Form.h"
#include "equipment/editors/choices.h"
#include "equipment/setup/SetupForm.h"

// Asks for the first bow, but stores nothing.
class XDisplaySetupBow final : public equipment::SetupForm, public app::Form {
public:
    struct Options {
        Required<double> maxWidth;
    };
    explicit XDisplaySetupBow(const Options&);
    bool isValid() override;
    std::optional<std::string> unsaved() const override;

    // The reference is into the form, so copy the name if it must outlive it.
    const std::string& bowName() const { return bowName_; }
    std::optional<XEnumBowType> currentBowType() const { return choices_->bowType; }
    std::optional<XEnumHandednessType> currentHandednessType() const { return choices_->handedness; }

private:
    std::string bowName_;
    Ptr<equipment::BowChoices> choices_;
};
