#pragma once

#include <filesystem>

#include "base/Machine.h"
#include "base/storage/files.h"
#include "model/journal/XLogicMedia.h"
#include "platform/screen.h"

// A record with its files: a gold disc between sky and grass. A video has the icon only.
inline Ptr<XLogicMedia> storedMedia(int width, int height, XEnumMediaType type = XEnumMediaType::PICTURE) {
    const auto media = XLogicMedia::createNewMediaPicture({}, XEnumMediaSubjectType::UNTAGGED, {});
    const double across = std::min(width, height) / 2.;
    const auto photo = ui::group();
    photo->add(
        ui::box({.size = {double(width), double(height)}, .fill = ui::Linear{{.4, .7, 1}, {.2, .5, .1}}}));
    photo->add(ui::box({.size = {across, across}, .corner = across / 2, .fill = ui::Rgba{1, .85, .23}}));
    const File picture = media->getPath();
    ui::saveJpeg(*photo, picture, 1);
    media->mediaTypeEnum = type;
    media->width = width;
    media->height = height;
    media->size = utilsFile::fileSize(picture).value_or(0);
    machine().makeIcon(picture, media->getIconPath(), 120);
    return media;
}

// Another picture with the same files, which take no room of their own; on a journal's entry, if one is
// given.
inline void storeAgain(const XLogicMedia& photo, std::optional<Uuid> entry = {}) {
    const auto media = XLogicMedia::createNewMediaPicture({}, XEnumMediaSubjectType::LOG_ENTRY, entry);
    for (const auto file : {&XLogicMedia::getPath, &XLogicMedia::getIconPath})
        std::filesystem::create_hard_link(utilsFile::path((photo.*file)()),
                                          utilsFile::path((*media.*file)()));
    media->width = photo.width;
    media->height = photo.height;
    media->size = photo.size;
    media->save();
}
