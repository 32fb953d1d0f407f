/*
 * Shows the course templates as a scrolling list, grouped by governing body, and writes the picked
 * one into the wizard's course. A template with parts gets a radio button, one without gets only
 * its name and description. Nothing is picked at first, so the course stays without parts until a
 * button is pressed.
 */
#include "rounds/course/XDisplayCustom3DSelectType.h"

#include "XDCommon/rows/XDRadioButton.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "base/tr.h"
#include "rounds/course/courseTemplates.h"

using rounds::CourseTemplate, rounds::CourseTemplateGroup;

namespace {

constexpr double indent = 34;  // of texts, with or without a radio button
constexpr double air = 6;      // before the scroll bar

}  // namespace

XDisplayCustom3DSelectType::XDisplayCustom3DSelectType(const Options& options)
    : WizardPage(options.maxWidth, tr("xdCustom3DSelectType_title")), course_(options.course) {
    // Leaves room for the title row: of an available height of 500, the list may take 500 - 36 - 6
    // = 458.
    list_ = appendItem<XDScrollView>(
        {.maxWidth = options.maxWidth, .maxHeight = options.availableHeight - arrowSize - 6});
    for (const CourseTemplateGroup& group : rounds::courseTemplates()) {
        list_->appendItem<XDText>(
            {.text = tr(group.titleKey), .font = BoldFontName, .fontSize = 16, .color = "DARK_ORANGE"});
        for (const CourseTemplate& each : group.templates) addTemplate(group, each);
    }
}

void XDisplayCustom3DSelectType::addTemplate(const CourseTemplateGroup& group, const CourseTemplate& shown) {
    const double width = list_->availableContentWidth() - air;
    const auto row = list_->appendItem<XD>({});
    double y = 0;
    if (shown.canBeChosen()) {
        // The button's place is taken before it joins radios_, so it equals its later index: the
        // first button gets 0. Capturing group and template by reference works because
        // courseTemplates() refers to static arrays, which outlive the page.
        const auto pressed = [this, &group, &shown, place = radios_.size()] {
            for (std::size_t other = 0; other < radios_.size(); ++other)
                if (other != place) radios_[other]->unselect();
            // Replaces the whole course, so a name the archer gave to an earlier pick is replaced
            // too.
            course_ = courseFrom(group, shown);
        };
        radios_.push_back(row->appendItem<XDRadioButton>(
            {.maxWidth = width, .title = tr(shown.nameKey), .stateChangeCallback = pressed}));
        y = 25;
    } else {
        row->appendItem<XDText>({.text = tr(shown.nameKey), .font = BoldFontName, .fontSize = 13},
                                {.x = indent});
        y = 17;
    }
    row->appendItem<XDText>(
        {.text = tr(shown.descriptionKey), .width = width - indent, .font = ItalicFontName},
        {.x = indent, .y = y});
}
