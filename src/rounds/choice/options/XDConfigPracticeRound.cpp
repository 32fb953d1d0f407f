/*
 * Lets the archer set up a practice session by editing one RoundOptions object. It starts from the
 * stored options, fitted to the generic round type by roundOptionsFor(). The face, distance and
 * style rows open dialogs whose callbacks store a UUID and call update(); the advanced controls
 * change flags and call updateAdvancedPart(). Nothing is stored until getOptions() is called,
 * which both saves and returns the result.
 */
#include "rounds/choice/options/XDConfigPracticeRound.h"

#include <nlohmann/json.hpp>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/rows/XDKeywordValue.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/appConstants.h"
#include "data/constants/databaseConstants.h"
#include "data/settings/Setting.h"
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "display/items/faceImages.h"
#include "display/rows/StepperRow.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "platform/press.h"
#include "rounds/choice/options/OptionToggles.h"

using rounds::OptionToggles;

namespace {

// Read once by the constructor and written by getOptions(), so changes on a page that is left
// without that call are not kept here.
const Setting<RoundOptions> lastPracticeOptions{"xdConfigPracticeRound_options"};
// The face and distance rows give up 88 units of width, the picture's 76 plus a gap of 12, to stay
// clear of it.
constexpr double pictureSize = 76, besidePicture = pictureSize + 12;

// Options that the archer does not see are switched off.
RoundOptions withoutHiddenOnes(RoundOptions options) {
    // Clears the four flags but leaves secondsPerEnd alone, so the time is still there when the
    // advanced part and its timer are switched on again.
    if (!options.isAdvanced)
        options.useInsideOut = options.numberedArrows = options.useShotMetrics = options.useTimer = false;
    return options;
}

}  // namespace

// The column has to exist before addRow() appends to it, and both update methods come last because
// they write to widgets created above them. The lookups in update() dereference the face, distance
// and style UUIDs, so the starting options must hold all three.
XDConfigPracticeRound::XDConfigPracticeRound(const Options& options)
    : width_(options.maxWidth),
      offer_(options.offer),
      options_(withoutHiddenOnes(
          roundOptionsFor(*XLogicRoundType::fetchRoundType(databaseConstants::genericRoundTypeUUID),
                          lastPracticeOptions.get()))) {
    column_ = appendItem<XDLayoutVertical>({.maxWidth = width_, .yItemGap = 4});
    picture_ = appendItem<XD>({}, {.x = width_ - pictureSize / 2 - 8, .y = pictureSize / 2 + 4});
    face_ =
        addRow(tr("face"), "TARGETSIZE", width_ - besidePicture, &XDConfigPracticeRound::handleUpdateFace);
    distance_ = addRow(tr("distance"), "DISTANCE", width_ - besidePicture,
                       &XDConfigPracticeRound::handleUpdateDistance);
    // This row takes the full width, unlike the two above it that share their space with the
    // picture.
    style_ =
        addRow(tr("scoringStyle"), "SCORINGSTYLE", width_, &XDConfigPracticeRound::handleUpdateScoringStyle);
    addAdvancedPart();
    update();
    updateAdvancedPart();
}

// Saving is part of the call: even a caller that just wants to look at the options replaces what
// the next page starts from.
RoundOptions XDConfigPracticeRound::getOptions() {
    lastPracticeOptions.set(options_);
    return options_;
}

// Takes the handler as a member pointer so that the button and the row itself can run the same
// one. The value text is left for update() to set.
Ptr<XDKeywordValue> XDConfigPracticeRound::addRow(const std::string& keyword, const std::string& button,
                                                  double width, void (XDConfigPracticeRound::*ask)()) {
    const XDKeywordValue::ButtonOptions opener{button, [this, ask] { (this->*ask)(); }, {.size = 40}};
    const auto row = column_->appendItem<XDKeywordValue>({.maxWidth = width,
                                                          .keywordText = keyword,
                                                          .fontSize = 14,
                                                          .isMultiLine = true,
                                                          .buttonOptions = opener});
    ui::onRelease(*row, [this, ask] { (this->*ask)(); });  // a tap on the texts counts too
    return row;
}

void XDConfigPracticeRound::addAdvancedPart() {
    // Flips the stored flag without asking the checkbox for its state. The two agree because the
    // checkbox starts from the same flag. Switching off clears the hidden flags, so switching on
    // again shows them off.
    const auto switched = [this] {
        options_.isAdvanced = !options_.isAdvanced;
        options_ = withoutHiddenOnes(options_);
        updateAdvancedPart();
    };
    column_->appendItem<XDCheckbox>({.maxWidth = width_,
                                     .title = tr("advanced"),
                                     .isChecked = options_.isAdvanced,
                                     .stateChangeCallback = switched},
                                    {.x = 2});
    // A holder of its own lets updateAdvancedPart() show or hide the toggles and the stepper in
    // one go.
    advancedPart_ = column_->appendItem<XD>({});

    constexpr double timerY = 76;
    // setFlag() may change other flags than the pressed one. Turning metrics on, for example,
    // turns the timer off, which sits in the other group, so both groups are refreshed.
    const auto pressed = [this](rounds::Flag flag, bool on) {
        setFlag(options_, offer_, flag, on);
        updateAdvancedPart();
    };
    // The timer toggle is a separate group so that it can stand at y 76, with the seconds stepper
    // beside it at x 60 and y 85.
    toggles_ = {
        advancedPart_->appendItem<OptionToggles>(
            {{rounds::Flag::InsideOut, rounds::Flag::Numbered, rounds::Flag::Metrics}, offer_, pressed}),
        advancedPart_->appendItem<OptionToggles>({{rounds::Flag::Timer}, offer_, pressed}, {.y = timerY})};

    // Steps by 10 and stops at the limits: if the maximum were 300, a step up from 295 would give
    // 300. In contrast, rounds::nextSeconds() returns nothing for such a step.
    const auto step = [this](int direction) {
        options_.secondsPerEnd = std::clamp(options_.secondsPerEnd + 10 * direction,
                                            appConstants::minSecondsPerEnd, appConstants::maxSecondsPerEnd);
    };
    const auto text = [this] { return std::to_string(options_.secondsPerEnd) + ' ' + tr("secondsPerEnd"); };
    seconds_ = advancedPart_->appendItem<StepperRow>(
        {.maxWidth = width_ - 60, .name = "SECONDS", .step = step, .text = text, .repeatMs = 100},
        {.x = 60, .y = timerY + 9});
}

// Reads everything back from options_, so it is right after any of the three dialogs. The old
// picture must go first, as appending does not replace it.
void XDConfigPracticeRound::update() {
    face_->setValue(getFace()->getDisplayString());
    distance_->setValue(getDistance()->getDisplayString());
    style_->setValue(getScoringStyle()->getDisplayString());
    picture_->purgeContainedItems();
    picture_->appendItem(fetchFaceImage(*getFace(), pictureSize));
}

// Needs toggles_ and seconds_ to be filled. The offer is tested along with the flag because stored
// options may have the timer on where this page does not offer it.
void XDConfigPracticeRound::updateAdvancedPart() {
    advancedPart_->visible(options_.isAdvanced);
    for (const auto& row : toggles_) row->show(options_);
    seconds_->visible(offer_.timer && options_.useTimer);
}

void XDConfigPracticeRound::handleUpdateFace() {
    const auto chosen = [this](const Ptr<XLogicFace>& face) {
        // This comparison has to come before faceUUID is assigned, since getFace() reads that
        // field. A face from another group brings its group's default scoring style, because the
        // old style may not belong there; within the same group the archer's style is kept.
        if (face->faceGroup != getFace()->faceGroup)
            options_.scoringStyleUUID = face->faceGroup->getDefaultScoringStyle()->uuid;
        options_.faceUUID = face->uuid;
        update();
    };
    nav().popup<XDisplayBlockingDialogFaceSelection>(scope_, {.title = tr("sceneOverlayFaceSelectionTitle"),
                                                              .choices = XLogicFace::fetchAllFacesSorted(),
                                                              .currentChoice = getFace(),
                                                              .callOnOk = chosen});
}

// Distance has no bearing on face or style, so the callback stores it without adjusting anything
// else.
void XDConfigPracticeRound::handleUpdateDistance() {
    const auto chosen = [this](const Ptr<XLogicDistance>& distance) {
        options_.distanceUUID = distance->uuid;
        update();
    };
    nav().popup<XDisplayBlockingDialogDistance>(
        scope_,
        {.title = tr("sceneOverlayEditDistanceTitle"), .distance = getDistance(), .callOnOk = chosen});
}

void XDConfigPracticeRound::handleUpdateScoringStyle() {
    // The choices follow the current face's group. With one style or none there is nothing to
    // choose, and a warning appears in place of the dialog.
    const auto& styles = getFace()->faceGroup->scoringStyles;
    if (styles.size() <= 1) return notices().transientWarning(tr("globalOnlyOneScoringStyle"));
    const auto chosen = [this](const std::optional<Ptr<XLogicScoringStyle>>& style) {
        // An empty style would make value() throw, so the dialog has to pass a real choice here.
        options_.scoringStyleUUID = style.value()->uuid;
        update();
    };
    nav().popup<XDisplayBlockingDialogRadioChoice<Ptr<XLogicScoringStyle>>>(
        scope_, {.title = tr("scenePracticeSessionScoringStyleTitle"),
                 .choices = styles,
                 .currentChoice = getScoringStyle(),
                 .callOnOk = chosen});
}

// This and the two getters below look up the object from its UUID at each call, so no second copy
// can go stale. They dereference the optional unchecked: the UUID must be set.
Ptr<XLogicFace> XDConfigPracticeRound::getFace() const {
    return XLogicFace::fetchFace(*options_.faceUUID);
}

Ptr<XLogicDistance> XDConfigPracticeRound::getDistance() const {
    return XLogicDistance::fetchDistance(*options_.distanceUUID);
}

Ptr<XLogicScoringStyle> XDConfigPracticeRound::getScoringStyle() const {
    return XLogicScoringStyle::fetchScoringStyle(*options_.scoringStyleUUID);
}
