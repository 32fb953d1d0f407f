#pragma once

#include "app/Form.h"
#include "display/panels/Wizard.h"
#include "rounds/custom/TargetDraft.h"

struct RoundOptions;

// Makes a custom target round, page by page, to be shot at once.
class XDWidgetCustomRoundTarget final : public Wizard, public app::Form {
public:
    struct Options {
        Required<double> maxWidth;
        // Called once it is stored.
        Required<std::function<void(const Uuid& roundType, const RoundOptions&)>> callback;
    };
    explicit XDWidgetCustomRoundTarget(const Options&);
    std::optional<std::string> unsaved() const override;

private:
    // After the start page and one for each distance.
    int reviewPage() const { return draft_.endSetCount + 1; }
    int pageCount() const override { return reviewPage() + 1; }
    Ptr<XD> makePage(int page) override;
    bool willTurn(int from, int to) override;
    void complete(const RoundOptions&);

    Options options_;
    rounds::TargetDraft draft_, start_;
};
