/*
 * Runs a wizard of two pages that build one 3D course and then store it. The pages get a reference
 * to course_ and edit it in place, so the review page sees what the first page has set. willTurn
 * holds the archer on the first page until the course has a part. At the end complete() saves the
 * course and hands the new round type to the callback.
 */
#include "rounds/course/XDWidgetCustomRound3D.h"

#include "base/Notices.h"
#include "base/storage/utilsCounters.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/course/XDisplayCustom3DSelectType.h"
#include "rounds/course/XDisplayCustom3DStart.h"
#include "rounds/custom/XDisplayCustomRoundReview.h"

XDWidgetCustomRound3D::XDWidgetCustomRound3D(const Options& options)
    : Wizard({.width = options.size->w, .arrowSize = rounds::WizardPage::arrowSize}), options_(options) {
    const auto number = utilsCounters::incrementGlobalCounter("customRoundCount");
    if (!*options.useTemplates) {
        // Gives the course a default scoring style as well as the face group.
        course_.useFaceGroup(*XLogicFaceGroup::fetchFaceGroup(keys::last3DFaceGroupUUID.get()));
        course_.name.name = tr("numberedName", tr("threeD_predefined_custom_name"), number);
        // The first page edits this part by reference, so it must exist before showPage(0).
        course_.parts = {{.stations = 20, .arrowsPerStation = 1, .isMarked = true}};
    }
    // Copied after the proposed values are in, so that unsaved() does not count them as the
    // archer's work.
    start_ = course_;
    showPage(0);
}

// A chosen template is nothing to lose: one tap chooses it again.
std::optional<std::string> XDWidgetCustomRound3D::unsaved() const {
    const bool isFilledIn = *options_.useTemplates ? !course_.isNameProposed : course_ != start_;
    return isFilledIn ? std::optional(course_.name.name) : std::nullopt;
}

Ptr<XD> XDWidgetCustomRound3D::makePage(int page) {
    const auto [width, height] = *options_.size;
    if (page == 1)
        return std::make_shared<XDisplayCustomRoundReview>(XDisplayCustomRoundReview::Options{
            .maxWidth = width,
            .draft = course_,
            .offer = {.numbered = true},
            .finished = [this](const RoundOptions& options) { complete(options); }});
    if (*options_.useTemplates)
        return std::make_shared<XDisplayCustom3DSelectType>(XDisplayCustom3DSelectType::Options{
            .maxWidth = width, .availableHeight = height, .course = course_});
    return std::make_shared<XDisplayCustom3DStart>(
        XDisplayCustom3DStart::Options{.maxWidth = width, .course = course_});
}

bool XDWidgetCustomRound3D::willTurn(int from, int) {
    // Happens only with templates, before one is picked: a course laid out by hand starts with one
    // part.
    if (course_.parts.empty()) {
        notices().transientWarning(tr("sceneCreateCustom3DRound_makeChoice"));
        return false;
    }
    if (from == 0 && *options_.useTemplates) dropPagesFrom(1);  // they show the name of the template
    return true;
}

void XDWidgetCustomRound3D::complete(const RoundOptions& options) {
    // Saving comes first, because the callback is given the UUID of the stored type.
    const Uuid type = course_.save()->uuid;
    const auto callback = *options_.callback;
    callback(type, options);
}
