/*
 * Holds the fixed table of 3D course templates and turns a chosen one into a course draft. The
 * table is constant data made of translation keys, UUIDs and parts, and texts are translated only
 * when they are needed. The page that lists the templates reads courseTemplates() and passes a
 * group and one of its templates to courseFrom.
 */
#include "rounds/course/courseTemplates.h"

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"

namespace rounds {

namespace {

using namespace databaseConstants;

// Names for the last value of a part, which reads: stations, arrows per station, marked. So {24,
// 2, unmarked} is 24 stations with 2 arrows at each, 48 arrows in all.
constexpr bool marked = true, unmarked = false;

// clang-format off
constexpr CourseTemplate ibo[] = {
    {"threeD_predefined_ibo_nationals_name",      "threeD_predefined_ibo_nationals_desc",      {{20, 1, unmarked}, {20, 1, unmarked}}},
    {"threeD_predefined_ibo_r100_name",           "threeD_predefined_ibo_r100_desc",           {{50, 1, unmarked}, {50, 1, unmarked}}},
};
// The second entry has no parts, so canBeChosen() is false and the list shows it without a radio
// button.
constexpr CourseTemplate asa[] = {
    {"threeD_predefined_asa_tournament_name",     "threeD_predefined_asa_tournament_desc",     {{20, 1, unmarked}, {20, 1, marked}}},
    {"threeD_predefined_asa_dairRedirect_name",   "threeD_predefined_asa_dairRedirect_desc"},
};
constexpr CourseTemplate fita[] = {
    {"threeD_predefined_fita_qualification_name", "threeD_predefined_fita_qualification_desc", {{24, 2, unmarked}}},
    {"threeD_predefined_fita_elimination12_name", "threeD_predefined_fita_elimination12_desc", {{12, 1, unmarked}}},
    {"threeD_predefined_fita_elimination8_name",  "threeD_predefined_fita_elimination8_desc",  {{ 8, 1, unmarked}}},
    {"threeD_predefined_fita_elimination4_name",  "threeD_predefined_fita_elimination4_desc",  {{ 4, 1, unmarked}}},
};
// The third group shares the face group and scoring style of the first; only its templates differ.
constexpr CourseTemplateGroup groups[] = {
    {"sceneRounds3DDispatch_iboCourse",  faceGroup3DIBOUUID, scoringStyle3DIBO_UUID, ibo},
    {"sceneRounds3DDispatch_asaCourse",  faceGroup3DASAUUID, scoringStyle3DASA_UUID, asa},
    {"sceneRounds3DDispatch_fitaCourse", faceGroup3DIBOUUID, scoringStyle3DIBO_UUID, fita},
};
// clang-format on

}  // namespace

// The span points to a static array, so callers may keep references to its groups and templates.
std::span<const CourseTemplateGroup> courseTemplates() {
    return groups;
}

CourseDraft courseFrom(const CourseTemplateGroup& group, const CourseTemplate& chosen) {
    const std::string today = utilsDate::formatted(Clock::epoch(), "%b %d, %Y");
    CourseDraft course;
    course.name = {tr(chosen.nameKey) + " (" + today + ")", tr(chosen.descriptionKey)};
    course.faceGroupUUID = group.faceGroupUUID;
    course.scoringStyleUUID = group.scoringStyleUUID;
    course.isReusable = false;
    // Skips the unused second place: the qualification course above gives one part, the first one
    // of the IBO gives two. A template without stations would leave parts empty, which the wizard
    // treats as no choice made.
    for (const CoursePart& part : chosen.parts)
        if (part.stations > 0) course.parts.push_back(part);
    return course;
}

}  // namespace rounds
