#pragma once

#include "rounds/custom/WizardPage.h"

class XDRadioButton;
class XDScrollView;

namespace rounds {
struct CourseDraft;
struct CourseTemplate;
struct CourseTemplateGroup;
}  // namespace rounds

// The first page of a 3D course that follows a template: the archer picks one.
class XDisplayCustom3DSelectType final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth, availableHeight;
        rounds::CourseDraft& course;  // replaced by that of the picked template
    };
    explicit XDisplayCustom3DSelectType(const Options&);

private:
    void addTemplate(const rounds::CourseTemplateGroup&, const rounds::CourseTemplate&);

    rounds::CourseDraft& course_;
    Ptr<XDScrollView> list_;
    std::vector<Ptr<XDRadioButton>> radios_;
};
