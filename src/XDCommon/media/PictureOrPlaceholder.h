#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/storage/files.h"

// A picture, stretched to a size. A placeholder shows while there is none, or while it is on its way from the
// cloud. Its origin is its top-left corner.
class PictureOrPlaceholder final : public XD {
public:
    struct Options {
        ui::Size size{};
    };
    explicit PictureOrPlaceholder(Options options) : size_(options.size) {}

    void show(const std::optional<Uuid>& media, const File& placeholder);
    const std::optional<Uuid>& mediaUUID() const { return mediaUUID_; }

private:
    bool draw(const File&);  // false: there is none

    ui::Size size_;
    std::optional<Uuid> mediaUUID_;
};
