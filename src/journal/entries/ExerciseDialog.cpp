/*
 * Builds the dialog from a stepper for the minutes, a grid of kinds and a comment box. The stepper
 * and the grid write straight into `exercise_`, while the comment is read from its box only on OK.
 * `before_` keeps the starting values, against which unsaved changes are judged.
 */
#include "journal/entries/ExerciseDialog.h"

#include "XDCommon/rows/RadioGrid.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/enums.h"
#include "display/dialogs/text/TextEntry.h"
#include "journal/entries/countStepper.h"

namespace journal {
namespace {

using Kind = LogEntryExerciseType;
// The order here is the order in the grid, whose place numbers index this array: place 3 is
// balance.
constexpr Kind exerciseKinds[] = {Kind::flexibility, Kind::strength, Kind::endurance,
                                  Kind::balance,     Kind::spt,      Kind::other};
// Leaves room for two rows, which is what six kinds in three columns need. A seventh kind would
// need a third row here.
constexpr double kindsTop = 42, exerciseCommentTop = kindsTop + 2 * RadioGrid::rowPitch + 4;

}  // namespace

ExerciseDialog::ExerciseDialog(const Options& options)
    : XDisplayBlockingDialog({.title = tr("xdTrainingLogSlidePanel_newEntryTitle",
                                          getDisplayString(XEnumLogEntryType::EXERCISE)),
                              .boxHeight = exerciseCommentTop + 172,
                              .showCancelButton = true,
                              .callOnOk = [this, ok = options.callOnOk] { return submit(ok); },
                              .callOnCancel = options.callOnCancel}),
      before_(options.start),
      exercise_(options.start) {
    const auto content = std::make_shared<XD>();
    addMinutes(*content);
    addKinds(*content);
    editBox_ =
        content->appendItem(commentBox(exercise_.comment, *options.maxLength), {.y = exerciseCommentTop});
    assertContentGroup(content);
}

// Compares values rather than noting touches: going from 30 minutes to 35 and back to 30 counts as
// unchanged.
std::optional<std::string> ExerciseDialog::unsaved() const {
    if (exercise_.minutes == before_.minutes && exercise_.kind == before_.kind) return {};
    return getDisplayString(XEnumLogEntryType::EXERCISE);
}

void ExerciseDialog::addMinutes(XD& content) {
    constexpr double left = 110;
    const auto text = content.appendItem<XDText>({.x = left,
                                                  .y = 5,
                                                  .font = BoldFontName,
                                                  .fontSize = 20,
                                                  .color = "DARKER_ORANGE",
                                                  .scalingToWidthX = innerWidth() - left});
    // Stores the number as well as showing it; nothing else in the dialog changes the minutes.
    const auto show = [this, text](int minutes) {
        exercise_.minutes = minutes;
        text->setText(tr("journal_minutes", minutes));
    };
    content.add(
        countStepper({4, 0, ui::TopLeft}, {.start = exercise_.minutes, .isTyped = true, .show = show}));
}

void ExerciseDialog::addKinds(XD& content) {
    RadioGrid::Options grid{
        .maxWidth = innerWidth(), .columns = 3, .fontSize = 11, .onChange = [this](int place) {
            // Takes the focus away from a text field, such as the comment box, when the archer
            // turns to the grid.
            ui::clearFocus();
            exercise_.kind = exerciseKinds[place];
        }};
    for (const Kind kind : exerciseKinds) {
        // The size before the title is added is the place of this kind: for endurance two titles
        // are there already, so 2. Without a kind nothing is set, and the grid keeps its default.
        if (kind == exercise_.kind) grid.chosen = int(grid.titles.size());
        grid.titles.push_back(getDisplayString(kind));
    }
    content.appendItem<RadioGrid>(grid, {.y = kindsTop});
}

// The result goes back to the dialog as its answer to OK. `ok` may refuse as well, since its own
// result is passed on.
bool ExerciseDialog::submit(const Handler<const Exercise&>& ok) {
    exercise_.comment = editBox_->getText();
    if (exercise_.kind && exercise_.minutes > 0) return ok(exercise_);
    // A missing kind is named first: with neither kind nor minutes, the archer is asked to make a
    // choice, and for the time only after that.
    refuse(exercise_.kind ? tr("xdLogEntryExercise_enterTime") : tr("xdLogEntryExercise_makeAChoice"), 0);
    return false;
}

}  // namespace journal
