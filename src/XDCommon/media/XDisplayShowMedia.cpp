/*
 * Puts one medium in the middle of the screen and leaves its size and its choice of file to the
 * helpers for fitted pictures.
 */
#include "XDCommon/media/XDisplayShowMedia.h"

#include "XDCommon/media/fittedPicture.h"
#include "app/look/covers.h"
#include "model/journal/XLogicMedia.h"

using toolkit::PictureView;

XDisplayShowMedia::XDisplayShowMedia(const Options& options) : PictureView({"BLACK", .8}, options.onDismiss) {
    const Ptr<XLogicMedia>& media = options.media;
    // The medium is dereferenced, so it must not be null.
    add(pictureOf(*media, screenCentre(), shrunkInto(screenSize(), sizeOf(*media))));
}

void XDisplayShowMedia::doGoBack() {
    close();
    remove();
}
