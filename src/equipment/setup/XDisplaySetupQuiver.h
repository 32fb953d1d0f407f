/*
 * Collects a quiver's name and shaft and offers them through getters, leaving the storing to the
 * owner of the form.
 */
#pragma once

#include "app/Form.h"
#include "equipment/editors/choices.h"
#include "equipment/setup/SetupForm.h"

// Asks for the first quiver, but stores nothing.
class XDisplaySetupQuiver final : public equipment::SetupForm, public app::Form {
public:
    struct Options {
        Required<double> maxWidth;
    };
    explicit XDisplaySetupQuiver(const Options&);
    bool isValid() override;
    std::optional<std::string> unsaved() const override;

    const std::string& quiverName() const { return quiverName_; }
    Ptr<XLogicShaft> currentShaft() const { return choice_->shaft; }  // nullptr: none is chosen

private:
    std::string quiverName_;
    // Set in the constructor and read without a check by currentShaft, isValid and unsaved.
    Ptr<equipment::ShaftChoice> choice_;
};
