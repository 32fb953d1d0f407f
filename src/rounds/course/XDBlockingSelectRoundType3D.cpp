/*
 * Sets up the pop-up for 3D rounds. Two of its five buttons open the same wizard, with or without
 * templates; the others offer practice, the archer's own courses and recent rounds. No button
 * depends on the question, so their positions are fixed.
 */
#include "rounds/course/XDBlockingSelectRoundType3D.h"

#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "rounds/course/XDWidgetCustomRound3D.h"

XDBlockingSelectRoundType3D::XDBlockingSelectRoundType3D(const rounds::RoundQuestion& question, ui::Size room)
    : XDBlockingSelectRoundType(question, room) {
    // The builders below copy this lambda, as they outlive the constructor.
    const auto wizard = [this](bool useTemplates) {
        return buildCustomLayer([useTemplates](ui::Size size, HandOver handOver) {
            return std::make_shared<XDWidgetCustomRound3D>(
                XDWidgetCustomRound3D::Options{size, useTemplates, std::move(handOver)});
        });
    };
    // clang-format off
    const auto practice  = [this] { return buildPracticeLayer(); };
    const auto free      = [wizard] { return wizard(false); };
    // Lists the category that CourseDraft::save gives to reusable courses; those saved for one
    // time have another category and do not appear.
    const auto own       = [this] { return buildSingleList({databaseConstants::roundCategoryCustom3D}); };
    const auto templates = [wizard] { return wizard(true); };
    const auto recent    = [this] { return buildCloneLayer(XEnumCategoryType::THREE_D); };
    addChoices("XDBlockingSelectRoundType3D", {
        {"PRACTICE",      tr("practice"),    practice},
        {"CUSTOM",        tr("newCustom"),   free},
        {"CUSTOM_MINE",   tr("myCustom"),    own},
        {"COPY_TEMPLATE", tr("templates"),   templates},
        {"CLONE",         tr("cloneRecent"), recent},
    });
    // clang-format on
}
