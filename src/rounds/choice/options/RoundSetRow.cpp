/*
 * Lays out one set of a round and lets the archer change it in place. The constructor places a
 * picture and a text row, adds the steppers or face list that the options call for, and ends with
 * update(), which fills in the texts and picture. Callbacks write straight into the SetOptions
 * that the creator passed by reference, so that object has to outlive the row. Changes to the face
 * or the arrows call update() again, which keeps the display derived from the options.
 */
#include "rounds/choice/options/RoundSetRow.h"

#include "XDCommon/rows/RadioGrid.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/items/faceImages.h"
#include "display/rows/StepperRow.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "rounds/choice/options/OptionDialog.h"

namespace rounds {

namespace {

constexpr double stepperX = 10, faceSize = 50;

// The title from the catalogue may name the usual face, which need not be the chosen one.
std::string titleOf(const XLogicRoundSet& set, const SetOptions& chosen) {
    // The composed title needs a language key, a distance and a chosen face, and a set without
    // separate round ends. Otherwise the set's own display string is used.
    const auto distance = set.distance();
    if (!set.langKey || !distance || !chosen.faceUUID || !set.roundEnds.empty())
        return set.getDisplayString();
    return tr("xdRoundTypeDetails_EndsAtDistance", chosen.shotsPerEnd, distance->getDisplayString());
}

}  // namespace

// hasFace_ is looked up through options_, which is declared before it and so is already filled.
// The parameter has been moved from by then, hence the body reads options_ alone.
RoundSetRow::RoundSetRow(Options options)
    : options_(std::move(options)), hasFace_(XLogicFace::fetchFaceIfExists(options_.chosen.faceUUID)) {
    const double radius = faceSize / 2;
    picture_ = appendItem<XD>({}, {.x = options_.maxWidth - radius - 4, .y = radius + 4});
    picture_->set(ui::Prop::Alpha, .5);

    const auto heading =
        hasFace_ ? tr("xdRoundTypeSummary_RoundSetDetailsWithTarget", options_.number, options_.count)
                 : tr("xdRoundTypeSummary_RoundSetDetailsWithoutTarget", options_.number, options_.count);
    // Both texts start empty because update() writes them at the end of the constructor. Without a
    // face the second text is left out altogether, and with listsFaces the button has no name
    // since the radios take its place.
    row_ =
        appendItem<XDisplayLaunchPoint>({.maxWidth = options_.maxWidth - faceSize + 4,
                                         .description = heading,
                                         .data1Text = "",
                                         .data2Text = hasFace_ ? std::optional("") : std::nullopt,
                                         .buttonName = hasFace_ && !options_.listsFaces ? "TARGETFACE" : "",
                                         .releaseAction = [this] { selectTargetFace(); },
                                         .textClickable = false});
    // An empty shotsPerEnd compares as not greater than 0, so this test also guarantees that the
    // stepper may dereference it.
    if (options_.offer.arrowsPerEnd && options_.chosen.shotsPerEnd > 0 && options_.chosen.endsInSet > 0)
        addArrowsStepper();
    if (options_.offer.timer) addSecondsStepper();
    if (options_.listsFaces && hasFace_) addFaces();
    update();
}

// A value stored for this set wins over the round's usual one. Without an offered timer seconds_
// stays null and nothing happens.
void RoundSetRow::showSeconds(bool isTimerUsual) {
    if (seconds_) seconds_->visible(options_.chosen.timerEnabled.value_or(isTimerUsual));
}

// The lambdas refer to the caller's SetOptions itself, not to a local of this method, so they
// remain valid after it returns.
void RoundSetRow::addArrowsStepper() {
    SetOptions& chosen = options_.chosen;
    const auto step = [this, &chosen](int direction) {
        // The total stays fixed while arrows and ends trade off. With 36 arrows at 6 per end, a
        // step up skips 7 and 8 and gives 9 per end in 4 ends; a step down gives 4 per end in 9
        // ends. The division is exact because nextSplit() returns divisors of the total.
        const int total = options_.roundSet->fetchTotalArrows();
        const auto arrows = rounds::nextSplit(total, *chosen.shotsPerEnd, direction);
        if (!arrows) return refuse();
        chosen.shotsPerEnd = arrows;
        chosen.endsInSet = total / *arrows;
        update();
    };
    const auto text = [&chosen] {
        return tr("xdRoundTypeDetails_ArrowsPerEnd", chosen.shotsPerEnd) + '\n' +
               tr("xdRoundTypeDetails_EndsInSet", chosen.endsInSet);
    };
    row_->appendItem<StepperRow>({options_.maxWidth - stepperX, "ARROWS", step, text}, {.x = stepperX});
}

void RoundSetRow::addSecondsStepper() {
    std::optional<int>& seconds = options_.chosen.secondsPerEnd;
    // Replaces an empty, zero or negative time, so that the step below can dereference it. This
    // writes to the options even if the timer is off.
    if (seconds.value_or(0) <= 0) seconds = RoundOptions::usualSecondsPerEnd;
    const auto step = [&seconds](int direction) {
        if (const auto next = rounds::nextSeconds(*seconds, direction))
            seconds = next;
        else
            refuse();
    };
    const auto text = [&seconds] { return tr("xdRoundTypeDetails_SecondsPerEnd", seconds); };
    seconds_ =
        row_->appendItem<StepperRow>({options_.maxWidth - stepperX, "SECONDS", step, text}, {.x = stepperX});
}

void RoundSetRow::addFaces() {
    const auto current = XLogicFace::fetchFace(*options_.chosen.faceUUID);
    std::vector<Uuid> faces;
    RadioGrid::Options radios{.maxWidth = options_.maxWidth - stepperX, .columns = 1};
    for (const auto& face : XLogicFace::fetchFacesInEquivalencyGroup(current->equivalencyGroup)) {
        // The size before the push is the index this face is about to get, which ties the chosen
        // radio to its place in both lists.
        if (face == current) radios.chosen = int(faces.size());
        radios.titles.push_back(face->getDisplayString());
        faces.push_back(face->uuid);
    }
    if (faces.empty()) return;
    // The list is captured by copy because the callback outlives this method. Its order matches
    // the radio titles, so a place leads to the right UUID.
    radios.onChange = [this, faces](int place) {
        options_.chosen.faceUUID = faces[place];
        update();
    };
    row_->appendItem<XDText>({.text = tr("xdRoundTypeDetails_SelectFace"), .font = ItalicFontName},
                             {.x = stepperX});
    row_->appendItem<RadioGrid>(radios, {.x = stepperX});
}

// Looks the face up afresh, since a callback may just have changed its UUID. The old picture is
// removed first, or pictures would pile up in the holder. A set without a face gets a picture made
// from the set itself.
void RoundSetRow::update() {
    const auto face = XLogicFace::fetchFaceIfExists(options_.chosen.faceUUID);
    row_->setData1Text(titleOf(*options_.roundSet, options_.chosen));
    if (face) row_->setData2Text(face->getDisplayString());
    picture_->purgeContainedItems();
    picture_->appendItem(face ? fetchFaceImage(*face, faceSize)
                              : fetchFaceImage(*options_.roundSet, faceSize));
}

// Needs a chosen face, as its UUID is dereferenced at once. Choices come from the same equivalency
// group, and a group with no second face gives a warning in place of a dialog.
void RoundSetRow::selectTargetFace() {
    const auto current = XLogicFace::fetchFace(*options_.chosen.faceUUID);
    const auto faces = XLogicFace::fetchFacesInEquivalencyGroup(current->equivalencyGroup);
    if (faces.size() <= 1) return notices().transientWarning(tr("xdRoundSummaryType_noOtherFacesAvailable"));
    std::vector<OptionDialog::Choice> choices;
    for (const auto& face : faces)
        choices.push_back(
            {face->getDisplayString(), face == current, fetchFaceImage(*face, OptionDialog::pictureSize)});
    const auto chosen = [this, faces](std::size_t row) {
        options_.chosen.faceUUID = faces[row]->uuid;
        update();
    };
    nav().popup<OptionDialog>(
        scope_, {.title = tr("xdRoundSummaryType_selectFace"), .choices = choices, .chosen = chosen});
}

}  // namespace rounds
