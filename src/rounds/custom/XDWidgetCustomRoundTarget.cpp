/*
 * Runs the wizard for a custom target round: a start page, a page for each distance and a review.
 * The pages edit draft_ in place, while start_ keeps the first state for comparison. As the number
 * of pages depends on the draft, willTurn brings the sets up to date before a page that needs them
 * is made. complete() stores the round type and passes its UUID on.
 */
#include "rounds/custom/XDWidgetCustomRoundTarget.h"

#include "base/edition.h"
#include "base/storage/utilsCounters.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "data/sync/utilsCloudState.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/custom/XDisplayCustomRoundEndSet.h"
#include "rounds/custom/XDisplayCustomRoundReview.h"
#include "rounds/custom/XDisplayCustomRoundStart.h"

XDWidgetCustomRoundTarget::XDWidgetCustomRoundTarget(const Options& options)
    : Wizard({.width = options.maxWidth, .arrowSize = rounds::WizardPage::arrowSize, .fadeMs = 500}),
      options_(options) {
    draft_.useFaceGroup(*XLogicFaceGroup::fetchFaceGroup(keys::lastFaceGroupUUID.get()));
    draft_.name.name = tr("numberedName", tr("sceneCreateCustomRoundDefaultName"),
                          utilsCounters::incrementGlobalCounter("customRoundCount"));
    // Taken once the proposed group and name are in, so these do not count as unsaved work.
    start_ = draft_;
    showPage(0);
}

std::optional<std::string> XDWidgetCustomRoundTarget::unsaved() const {
    return draft_.differsFrom(start_) ? std::optional(draft_.name.name) : std::nullopt;
}

// With 3 distances, page 0 is the start, pages 1 to 3 are the distances and page 4 is the review.
// Page 2 edits set 1 but shows the number 2, since sets count from 0. The sets exist by then,
// because willTurn fills them on leaving page 0.
Ptr<XD> XDWidgetCustomRoundTarget::makePage(int page) {
    const double width = options_.maxWidth;
    if (page == 0)
        return std::make_shared<XDisplayCustomRoundStart>(
            XDisplayCustomRoundStart::Options{.maxWidth = width, .draft = draft_});
    if (page < reviewPage())
        return std::make_shared<XDisplayCustomRoundEndSet>(
            XDisplayCustomRoundEndSet::Options{.maxWidth = width,
                                               .roundSet = draft_.roundSets.at(page - 1),
                                               .roundSetIndex = page,
                                               .faceGroup = draft_.faceGroupUUID});
    return std::make_shared<XDisplayCustomRoundReview>(XDisplayCustomRoundReview::Options{
        .maxWidth = width,
        .draft = draft_,
        .offer = {.numbered = true, .metrics = utilsCloudState::gAllowMetrics(), .timer = true},
        .asksHowToShoot = edition() == Edition::Archer,
        .finished = [this](const RoundOptions& options) { complete(options); }});
}

// The pages of the distances are made anew whenever the first page may have changed what they show.
bool XDWidgetCustomRoundTarget::willTurn(int from, int to) {
    if (from == 0) {
        // Must run before openRoundSet below, which would otherwise reach for sets that do not
        // exist yet.
        draft_.fillRoundSets();
        dropPagesFrom(1);
    }
    // Only a step forward opens a set, and the review page has none: with one distance,
    // reviewPage() is 2, so turning to page 2 opens nothing.
    if (to > from && to < reviewPage()) draft_.openRoundSet(to - 1);
    return true;
}

void XDWidgetCustomRoundTarget::complete(const RoundOptions& options) {
    // Read by the constructor, so the next round starts with this face group.
    keys::lastFaceGroupUUID.set(draft_.faceGroupUUID);
    const Uuid type = draft_.save()->uuid;
    // A copy, so that the function being run survives even if the call ends this wizard.
    const auto callback = *options_.callback;
    callback(type, options);
}
