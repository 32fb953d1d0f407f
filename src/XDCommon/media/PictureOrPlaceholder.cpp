/*
 * Draws the picture if its file is there and loads, else the placeholder. A copy that comes later
 * replaces it through the same `draw`.
 */
#include "XDCommon/media/PictureOrPlaceholder.h"

#include "model/journal/XLogicMedia.h"
#include "platform/shapes.h"

void PictureOrPlaceholder::show(const std::optional<Uuid>& media, const File& placeholder) {
    mediaUUID_ = media;
    scope_.clear();  // a picture that is still on its way is no longer wanted
    const auto file = XLogicMedia::getOrRequestImage(media, scope_, [this](const File& copy) { draw(copy); });
    if (!file || !draw(*file)) draw(placeholder);
}

bool PictureOrPlaceholder::draw(const File& file) {
    const auto picture = ui::image({.file = file, .at = {0, 0, ui::TopLeft}, .size = size_});
    // Checked before `clear()`, so a failed load leaves the old content standing.
    if (!picture->loaded()) return false;
    clear();
    add(picture)->name = file.path;
    return true;
}
