#pragma once

#include "rounds/custom/WizardPage.h"

class XDRadioButton;
class XDScrollView;

namespace rounds {
struct CourseDraft;
struct CourseTemplate;
struct CourseTemplateGroup;
}  // namespace rounds

// The first page of a 3D course made from a template, which is picked here.
class XDisplayCustom3DSelectType final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth, availableHeight;
        rounds::CourseDraft& course;  // replaced by the course of the picked template
    };
    explicit XDisplayCustom3DSelectType(const Options&);

private:
    void addTemplate(const rounds::CourseTemplateGroup&, const rounds::CourseTemplate&);

    rounds::CourseDraft& course_;
    Ptr<XDScrollView> list_;
    std::vector<Ptr<XDRadioButton>> radios_;
};
