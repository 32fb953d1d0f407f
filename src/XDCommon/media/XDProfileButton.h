#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/storage/files.h"
#include "platform/ReleaseAction.h"

class PictureOrPlaceholder;

// A button that shows a person's picture, or the newest picture of a bow or any other record.
class XDProfileButton final : public XD {
public:
    static inline const ReleaseAction DEFAULT{};  // shows the picture larger

    struct Options {
        Box box{};
        Required<double> size;
        ReleaseAction actionCallback = DEFAULT;
    };
    explicit XDProfileButton(const Options&);

    // Both also make it visible.
    void setArcherUUID(const std::optional<Uuid>& user);
    void setUUID(const std::optional<Uuid>& record);

    ui::Size measure() const override { return {size_, size_}; }

private:
    void updateImage(const std::optional<Uuid>& media, const File& placeholder);
    void doDefaultTapAction();

    double size_;
    Ptr<PictureOrPlaceholder> picture_;
};
