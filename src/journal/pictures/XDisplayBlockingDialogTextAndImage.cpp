/*
 * Joins a comment box and a `PictureRow` in one dialog. OK passes the text and the picture to the
 * caller's handler within `handOver`, and Cancel reverts the row before the caller hears of it.
 * The row also steers the text box: a new picture gives it the focus, and a full view fades it
 * out.
 */
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"

#include "platform/transitions.h"

XDisplayBlockingDialogTextAndImage::XDisplayBlockingDialogTextAndImage(const Options& options)
    : XDisplayBlockingDialog({
          .title = options.title,
          .boxHeight = options.boxHeight,
          .showCancelButton = true,
          .callOnOk =
              [this, ok = options.callOnOk] {
                  // Both values are read inside the inner lambda, after `handOver` has saved a new
                  // picture.
                  return row_->handOver([&] { return ok(getComment(), getMedia()); });
              },
          .callOnCancel =
              [this, cancel = options.callOnCancel] {
                  row_->revert();
                  return cancel();
              },
      }) {
    // Placed in `contentGroup`, which as a member of this class is built only after the base
    // dialog. That is why the content is assembled here and not in the base's options.
    editBox_ =
        contentGroup->appendItem(commentBox(options.comment, options.maxLength), {.y = options.yInsert});
    row_ = contentGroup->appendItem<journal::PictureRow>(
        {.media = options.media,
         .mediaSubjectTypeEnum = options.mediaSubjectTypeEnum,
         .mediaOwnerUUID = options.mediaOwnerUUID,
         .archerUUID = options.archerUUID,
         .onNewPicture = [this] { editBox_->focus(); },  // the archer will write next
         .onFullView = [this](bool isOpen) { showComment(!isOpen); }},
        {.y = options.yInsert + 93});
    assertContentGroup(contentGroup);
    // Existing text or room reserved above the comment leaves the focus alone.
    const bool beginsWithText = options.yInsert == 0 && options.comment.empty();
    if (beginsWithText) editBox_->focus();
}

// A phone draws text inputs above everything else, even a full picture.
void XDisplayBlockingDialogTextAndImage::showComment(bool isShown) {
    ui::to(scope_, *editBox_, {.alpha = isShown ? 1 : 0, .ms = 300});
}
