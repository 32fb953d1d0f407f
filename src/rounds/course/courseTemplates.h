#pragma once

#include <span>

#include "rounds/course/CourseDraft.h"

namespace rounds {

// A course as a governing body lays it out. One without parts only shows its description.
struct CourseTemplate {
    const char *nameKey, *descriptionKey;
    CoursePart parts[2]{};  // the second may have no stations

    bool canBeChosen() const { return parts[0].stations > 0; }
};

struct CourseTemplateGroup {
    const char* titleKey;
    Uuid faceGroupUUID, scoringStyleUUID;
    std::span<const CourseTemplate> templates;
};
std::span<const CourseTemplateGroup> courseTemplates();

CourseDraft courseFrom(const CourseTemplateGroup&, const CourseTemplate&);  // named with today's date

}  // namespace rounds
