#pragma once

#include "equipment/editors/GearEditor.h"
#include "equipment/editors/choices.h"

// Names a quiver, and sets how many arrows it holds. Only a new quiver can get its shafts: with others,
// arrows that were scored on a line might no longer touch it.
class XDWidgetConfigQuiver final : public equipment::GearEditor {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Uuid> archerUUID;
        std::optional<Uuid> quiver{};  // none: a new one
    };
    explicit XDWidgetConfigQuiver(const Options&);

    std::optional<Uuid> doSubmission() override;

private:
    bool isChanged() const override;
    void appendStepper(int start);

    Options options_;
    int countBefore_ = 0, count_ = 0;
    Ptr<equipment::ShaftChoice> shafts_;  // nullptr: not offered
};
