/*
 * Takes a picture from the camera or the gallery through to a finished media record. The steps run
 * in order: pick, load, an optional square crop, then finish, which adds the chrome and calls
 * successCallback. media_ is the state they share: while it is set, the capture is under way and
 * its files are not yet final. Cancelling or failing leads to end, which deletes those files.
 */
#include "journal/pictures/Capture.h"

#include <algorithm>
#include <utility>

#include "XDCommon/media/fittedPicture.h"
#include "app/LifeCycle.h"
#include "app/Navigation.h"
#include "app/look/covers.h"
#include "base/Error.h"
#include "base/Machine.h"
#include "base/appConstants.h"
#include "base/tr.h"
#include "journal/pictures/CropScreen.h"
#include "platform/screen.h"

namespace journal {

namespace {

// Pixels per unit, on every screen. The second is for files that would be too large for the cloud.
constexpr double fineDensity = 4, coarseDensity = 3;

Ptr<ui::Image> fittedToScreen(const File& picture) {
    const auto pixels = machine().pictureSize(picture);
    if (!pixels) throw Mishap(tr("picture_unreadable"));
    const auto [width, height] = *pixels;
    return ui::image({.file = picture, .size = shrunkInto(screenSize(), {width * 1., height * 1.})});
}

File draftOf(const XLogicMedia& media) {
    return {media.getPath().path + ".draft", Folder::Documents};
}

}  // namespace

void Capture::start(Scope& owner, sys::Source source, utilsMedia::NewPicture wanted) {
    static std::weak_ptr<Capture> latest;
    // A finished or cancelled capture has an empty media_, so it does not block a new one even if
    // its owner still keeps it.
    if (const auto other = latest.lock(); other && other->media_) return;  // a second tap on the button

    const auto capture = std::make_shared<Capture>(std::move(wanted));
    latest = capture;
    // The owner holds the capture, while latest is weak and does not prolong its life.
    owner.keep(capture);
    capture->pick(source);
}

Capture::Capture(utilsMedia::NewPicture wanted)
    : wanted_(std::move(wanted)),
      media_(XLogicMedia::createNewMediaPicture(wanted_.archerUUID, wanted_.subjectEnum,
                                                wanted_.owningRecordUUID)) {}

// A phone suspends the app while its picker is open.
void Capture::pick(sys::Source source) {
    usesPicker_ = lifeCycle().gIsUsingSystemResource();
    staysOnMenu_ = lifeCycle().gDontExitOnMenuSuspend();
    sys::pickPicture(scope_, source, media_->getPath(), [this](sys::Pick pick) {
        // Given back as soon as the picker answers, whereas staysOnMenu_ is held until end.
        usesPicker_.reset();
        if (pick == sys::Pick::Cancelled) return end();
        then([this, pick] { load(pick); });
    });
}

void Capture::load(sys::Pick pick) {
    // These two results are sorted out before the file is read, so the user gets the precise
    // reason and not just that it is unreadable.
    if (pick == sys::Pick::TooLarge) throw Mishap(tr("picture_tooLarge"));
    if (pick == sys::Pick::NotWritten) throw Mishap(tr("picture_notSaved"));
    const auto pixels = machine().pictureSize(media_->getPath());
    if (pick == sys::Pick::Unreadable || !pixels) throw Mishap(tr("picture_unreadable"));
    media_->width = (*pixels)[0];
    media_->height = (*pixels)[1];
    if (!media_->saveImageIcon()) throw Mishap(tr("picture_notSaved"));
    wanted_.forceToSquare ? askForSquare() : finish();
}

void Capture::askForSquare() {
    indicator_.reset();
    const auto cut = [this](const ui::NodeRef& square) { then([this, square] { crop(*square); }); };
    const auto photo = fittedToScreen(media_->getPath());
    const ui::Size size = photo->size();
    const auto onPaper = ui::group();  // the picture may be transparent
    // One unit smaller than the photo, so that no white edge shows around it. The max keeps a tiny
    // photo from giving a negative size.
    onPaper->add(ui::box({.size = {std::max(size.w - 1, 0.), std::max(size.h - 1, 0.)}, .fill = "WHITE"}));
    onPaper->add(photo);
    nav().popup<CropScreen>(scope_, {.photo = onPaper, .onCut = cut, .onBack = [this] { end(); }});
}

void Capture::crop(ui::Node& square) {
    store(square);
    media_->width = media_->height = int(square.size().w);
    finish();
}

void Capture::finish() {
    if (wanted_.imageChromeFunction) {
        const auto drawing = wanted_.imageChromeFunction(fittedToScreen(media_->getPath()));
        const double density = store(*drawing);
        // The small addition keeps a product such as 318.9999999 from being cut to 318 when 319 is
        // meant.
        media_->width = int(drawing->size().w * density + 1e-6);
        media_->height = int(drawing->size().h * density + 1e-6);
    }
    // Read after the chrome is stored, because that rewrites the file.
    media_->size = utilsFile::fileSize(media_->getPath()).value_or(0);
    // A draft reaches the callback unsaved, so storing it is left to the caller.
    if (!wanted_.isDraft) media_->save();
    // Takes the record out of media_ first, or end would delete the files of the finished picture.
    const auto made = std::exchange(media_, {});
    end();
    wanted_.successCallback(made);
}

// Takes the next step behind the activity indicator, once the database is open. If it fails, the capture
// ends.
void Capture::then(std::function<void()> step) {
    // Assigned before the wait, so the user sees activity while the database opens.
    indicator_ = sys::busy();
    scope_.afterOpen(0, [this, step] {
        const auto self = shared_from_this();  // the last step may delete the owner
        try {
            step();
        } catch (...) {
            end();
            throw;
        }
    });
}

// Writes a draft first, because the drawing reads the picture's file again for a second try.
double Capture::store(ui::Node& drawing) const {
    const File draft = draftOf(*media_);
    const auto bytesAt = [&](double density) {
        if (!ui::saveJpeg(drawing, draft, density)) throw Mishap(tr("picture_notSaved"));
        return std::size_t(utilsFile::fileSize(draft).value_or(0));
    };
    // A drawing 300 units wide is first written 1200 pixels wide. If that file exceeds the limit,
    // the draft is overwritten at 900. The density used is returned, as finish derives the pixel
    // size from it.
    const bool isTooLarge = bytesAt(fineDensity) > appConstants::maxImageFileSize;
    if (isTooLarge) bytesAt(coarseDensity);
    // The picture is replaced only after a draft was written in full, so a failed write leaves it
    // as it was.
    if (!utilsFile::rename(draft, media_->getPath().path)) throw Mishap(tr("picture_notSaved"));
    return isTooLarge ? coarseDensity : fineDensity;
}

void Capture::end() {
    // Emptying media_ first makes a second call harmless. After finish there is nothing to delete,
    // and only the holds and the indicator are released.
    if (const auto unsaved = std::exchange(media_, {}))
        for (const File& file : {unsaved->getPath(), unsaved->getIconPath(), draftOf(*unsaved)})
            utilsFile::fileRemove(file);
    usesPicker_ = staysOnMenu_ = indicator_ = {};
}

}  // namespace journal
