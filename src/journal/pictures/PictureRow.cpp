/*
 * Keeps one current picture, `media_`, beside the one the row began with, `options_.media`, and
 * deletes the current one's files and record when it is given up. New pictures arrive from a
 * capture as drafts and go through `hold`, which removes the previous one and redraws the
 * thumbnail. `handOver` saves the draft and passes ownership to the caller, while `revert` and
 * `removed` end a running capture and clean up. The pointer comparison with `options_.media`
 * decides whether a picture is the row's own to delete.
 */
#include "journal/pictures/PictureRow.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/media/XDisplayShowMedia.h"
#include "XDCommon/media/fittedPicture.h"
#include "app/Navigation.h"
#include "base/Loop.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "platform/press.h"
#include "platform/sys.h"
#include "platform/widgets.h"

namespace journal {

PictureRow::PictureRow(Options options) : options_(std::move(options)), media_(options_.media) {
    drawThumbnail();
    addButtons();
}

bool PictureRow::handOver(const std::function<bool()>& accept) {
    // Saves the draft first, so that `accept` can refer to a stored record. If `accept` then
    // refuses, the picture stays the row's own, and `deleteOwnPicture` can still erase that
    // record.
    if (media_ && media_->isNew()) media_->save();
    isHandedOver_ = true;  // set before, since `accept` may close the dialog
    try {
        isHandedOver_ = accept();
    } catch (...) {
        isHandedOver_ = false;
        throw;
    }
    // A refusal keeps the capture running, since the dialog may stay open.
    if (isHandedOver_) capture_.clear();
    return isHandedOver_;
}

void PictureRow::revert() {
    // Ends the capture before the old picture returns, or a late result could replace it through
    // `hold`.
    capture_.clear();
    if (media_ != options_.media) hold(options_.media);
}

std::optional<std::string> PictureRow::unsaved() const {
    return media_ == options_.media ? std::nullopt : std::optional(tr("picture"));
}

void PictureRow::removed() {
    capture_.clear();
    if (db().isOpen()) deleteOwnPicture();
}

void PictureRow::addButtons() {
    double x = 90;
    const auto button = [&](const char* name, ReleaseAction action) {
        appendItem(XDButton::getButton(name, std::move(action)), {.x = x, .y = 7});
        // Advances only for a button that is added, so a missing source leaves no hole. With all
        // three they stand at 90, 140 and 190; without a camera, DELETE moves to 140.
        x += 50;
    };
    if (sys::has(sys::Source::Library))
        button("GALLERY", [this] { make(utilsMedia::newPictureFromGallery); });
    if (sys::has(sys::Source::Camera)) button("CAMERA", [this] { make(utilsMedia::newPictureFromCamera); });
    button("DELETE", [this] { hold(nullptr); });
}

void PictureRow::make(Maker maker) {
    ui::clearFocus();
    maker(capture_, {.archerUUID = options_.archerUUID,
                     .subjectEnum = options_.mediaSubjectTypeEnum,
                     .owningRecordUUID = options_.mediaOwnerUUID,
                     .successCallback =
                         [this](const Ptr<XLogicMedia>& media) {
                             // Held before the listener is told, so `media()` already returns the
                             // new picture there.
                             hold(media);
                             if (options_.onNewPicture) options_.onNewPicture();
                         },
                     .imageChromeFunction = utilsMedia::photoOverlayQELWatermark,
                     .forceToSquare = options_.forceToSquare,
                     .isDraft = true});
}

void PictureRow::hold(Ptr<XLogicMedia> media) {
    // Must come before the assignment, because it deletes whatever `media_` points to at that
    // moment.
    deleteOwnPicture();
    media_ = std::move(media);
    drawThumbnail();
}

// The archer must be able to leave the dialog even if the disk is full. Deleting the files makes room; a
// record that remains is deleted when it is next looked up.
void PictureRow::deleteOwnPicture() {
    if (isHandedOver_ || !media_ || media_ == options_.media) return;
    for (const File& file : {media_->getPath(), media_->getIconPath()}) utilsFile::fileRemove(file);
    loop().attempt([this] {
        // A draft that was not saved has no record, so the lookup may find nothing.
        if (const auto stored = fetch<XLogicMedia>(media_->uuid)) stored->erase();
    });
}

void PictureRow::drawThumbnail() {
    if (thumbnail_) thumbnail_->remove();
    thumbnail_ = add(thumbnail(media_));
    thumbnail_->name = "THUMBNAIL";
    thumbnail_->hint = tr("picture");
    thumbnail_->set(ui::Prop::X, 20);
    // Only a real picture can be opened in full. Without one, the thumbnail gets a placeholder of
    // 50 by 50, which is the height of 54 less a rim of 2 on both sides.
    if (media_) return void(ui::onRelease(*thumbnail_, [this] { showInFull(); }));
    constexpr double rim = 2, side = height - 2 * rim;
    thumbnail_->add(ui::image({.file = {XLogicMedia::unknownMediaFilenameUnknown},
                               .at = {rim, rim, ui::TopLeft},
                               .size = ui::Size{side, side}}));
}

void PictureRow::showInFull() {
    const auto tell = [this](bool isOpen) {
        if (options_.onFullView) options_.onFullView(isOpen);
    };
    nav().popup<XDisplayShowMedia>(scope_, {.media = media_, .onDismiss = [tell] { tell(false); }});
    tell(true);
}

}  // namespace journal
