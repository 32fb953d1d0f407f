#include "rounds/course/XDisplayCustom3DSelectType.h"

#include "XDCommon/rows/XDRadioButton.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "base/tr.h"
#include "rounds/course/courseTemplates.h"

using rounds::CourseTemplate, rounds::CourseTemplateGroup;

namespace {

constexpr double descriptionIndent = 34;  // under the name, which follows the radio

}  // namespace

XDisplayCustom3DSelectType::XDisplayCustom3DSelectType(const Options& options)
    : WizardPage(options.maxWidth, tr("xdCustom3DSelectType_title")), course_(options.course) {
    list_ = appendItem<XDScrollView>(
        {.maxWidth = options.maxWidth, .maxHeight = options.availableHeight - arrowSize - 6});
    for (const CourseTemplateGroup& group : rounds::courseTemplates()) {
        list_->appendItem<XDText>(
            {.text = tr(group.titleKey), .font = BoldFontName, .fontSize = 16, .color = "DARK_ORANGE"});
        for (const CourseTemplate& each : group.templates) addTemplate(group, each);
    }
}

void XDisplayCustom3DSelectType::addTemplate(const CourseTemplateGroup& group, const CourseTemplate& shown) {
    if (shown.canBeChosen())
        addRadio(tr(shown.nameKey), [&group, &shown] { return courseFrom(group, shown); });
    else
        list_->appendItem<XDText>({.text = tr(shown.nameKey), .font = BoldFontName, .fontSize = 13},
                                  {.xInset = descriptionIndent});
    list_->appendItem<XDText>({.text = tr(shown.descriptionKey),
                               .width = list_->availableContentWidth() - descriptionIndent,
                               .font = ItalicFontName},
                              {.xInset = descriptionIndent});
}

void XDisplayCustom3DSelectType::addRadio(const std::string& title,
                                          std::function<rounds::CourseDraft()> picked) {
    const auto pressed = [this, picked, place = radios_.size()] {
        for (std::size_t other = 0; other < radios_.size(); ++other)
            if (other != place) radios_[other]->unselect();
        course_ = picked();
    };
    radios_.push_back(list_->appendItem<XDRadioButton>(
        {.maxWidth = list_->availableContentWidth(), .title = title, .stateChangeCallback = pressed}));
}
