/*
 * Lets the archer correct a count of shots and its comment. The stepper reports each count to
 * `show`, which keeps `shotCount_` and the text in step. OK goes through `submit`, which hands the
 * count and the comment to the caller's handler or refuses a count of zero.
 */
#include "journal/entries/XDisplayBlockingDialogShotCounter.h"

#include "XDCommon/texts/XDText.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "journal/entries/countStepper.h"

// The OK handler captures `this` before `editBox_` is set, so it must not run before the
// constructor is done.
XDisplayBlockingDialogShotCounter::XDisplayBlockingDialogShotCounter(const Options& options)
    : XDisplayBlockingDialog(
          {.title = options.shotType ? tr("unscoredShotsTakenofType", getDisplayString(*options.shotType))
                                     : tr("unscoredShotsTaken"),
           .boxHeight = 250,
           .showCancelButton = true,
           .callOnOk = [this, ok = options.callOnOk] { return submit(ok); },
           .callOnCancel = options.callOnCancel}),
      countBefore_(options.shotCount) {
    const auto content = std::make_shared<XD>();
    const double middle = innerWidth() / 2;
    const auto text = content->appendItem<XDText>({.x = middle,
                                                   .y = -3,
                                                   .font = BoldFontName,
                                                   .fontSize = 40,
                                                   .align = ui::Align::Centre,
                                                   .color = "DARKER_ORANGE",
                                                   .scalingToWidthX = innerWidth()});
    // `countStepper` calls this at once with the first count, so `shotCount_` leaves its default
    // of 0 before `unsaved` can compare it with `countBefore_`.
    const auto show = [this, text](int count) {
        shotCount_ = count;
        text->setText(tr("journal_shots", count));
    };
    content->add(journal::countStepper({middle, 44, ui::Top},
                                       {.start = options.shotCount, .isTyped = true, .show = show}));
    editBox_ = content->appendItem(commentBox(options.comment, *options.maxLength), {.y = 82});
    assertContentGroup(content);
}

std::optional<std::string> XDisplayBlockingDialogShotCounter::unsaved() const {
    return shotCount_ == countBefore_ ? std::nullopt : std::optional(tr("unscoredShotsTaken"));
}

bool XDisplayBlockingDialogShotCounter::submit(const Handler<int, const std::string&>& ok) {
    // The comment is read only now, so it is the text at the moment of OK. With 0 shots the
    // caller's handler is not called.
    if (shotCount_ > 0) return ok(shotCount_, editBox_->getText());
    refuse(tr("xdLogEntryShots_enterShotsTaken"), 0);
    return false;
}
