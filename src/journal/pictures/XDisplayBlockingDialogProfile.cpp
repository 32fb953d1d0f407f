/*
 * Wraps a single `PictureRow` in a dialog and ties its buttons to the row's ownership rules. OK
 * runs the caller's handler inside `handOver`, so its answer decides whether the picture changes
 * hands. Cancel reverts the row first and then calls the caller's handler.
 */
#include "journal/pictures/XDisplayBlockingDialogProfile.h"

// The handlers are copied into the lambdas, as `options` is a reference that may not outlive the
// constructor. `row_` is reached through `this` because it is set only in the body below.
XDisplayBlockingDialogProfile::XDisplayBlockingDialogProfile(const Options& options)
    : XDisplayBlockingDialog({
          .title = options.title,
          .boxHeight = options.boxHeight,
          .showCancelButton = true,
          .callOnOk = [this,
                       ok = options.callOnOk] { return row_->handOver([&] { return ok(getMedia()); }); },
          .callOnCancel =
              [this, cancel = options.callOnCancel] {
                  row_->revert();
                  return cancel();
              },
      }) {
    constexpr double top = 10, rim = 8;
    const auto content = std::make_shared<XD>();
    // The panel is 70 high, the row's 54 plus a rim of 8 above and below, so the row starts at 18.
    content->add(ui::box({.at = {0, top, ui::TopLeft},
                          .size = {innerWidth(), journal::PictureRow::height + 2 * rim},
                          .corner = 3,
                          .fill = {"GRAY", .2}}));
    row_ = content->appendItem<journal::PictureRow>({.media = options.media,
                                                     .mediaSubjectTypeEnum = options.mediaSubjectTypeEnum,
                                                     .mediaOwnerUUID = options.mediaOwnerUUID,
                                                     .archerUUID = options.archerUUID,
                                                     .forceToSquare = true},
                                                    {.y = top + rim});
    assertContentGroup(content);
}
