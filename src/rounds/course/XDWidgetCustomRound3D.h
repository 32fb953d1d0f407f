#pragma once

#include "app/Form.h"
#include "display/panels/Wizard.h"
#include "rounds/course/CourseDraft.h"

struct RoundOptions;

// Makes a 3D course, page by page, to be shot at once. It follows a template, or is laid out by the archer
// and can be kept.
class XDWidgetCustomRound3D final : public Wizard, public app::Form {
public:
    struct Options {
        Required<ui::Size> size;
        Required<bool> useTemplates;
        // Called once it is stored.
        Required<std::function<void(const Uuid& roundType, const RoundOptions&)>> callback;
    };
    explicit XDWidgetCustomRound3D(const Options&);
    std::optional<std::string> unsaved() const override;

private:
    int pageCount() const override { return 2; }
    Ptr<XD> makePage(int page) override;
    bool willTurn(int from, int to) override;
    void complete(const RoundOptions&);

    Options options_;
    rounds::CourseDraft course_, start_;
};
