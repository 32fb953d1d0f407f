#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "app/Form.h"
#include "journal/pictures/utilsMedia.h"

namespace journal {

// The picture in a dialog: its thumbnail, and buttons to choose, take and remove one. The picture that it
// starts with is the caller's and is never deleted here. One that it has made is deleted when it is replaced
// or removed, and when the row ends without having handed it over.
class PictureRow final : public XD, public app::Form {
public:
    struct Options {
        Ptr<XLogicMedia> media{};
        XEnumMediaSubjectType mediaSubjectTypeEnum = XEnumMediaSubjectType::UNTAGGED;
        std::optional<Uuid> mediaOwnerUUID{}, archerUUID{};
        bool forceToSquare = false;
        std::function<void()> onNewPicture{};
        std::function<void(bool isOpen)> onFullView{};
    };
    static constexpr double height = 54;
    explicit PictureRow(Options);

    const Ptr<XLogicMedia>& media() const { return media_; }  // nullptr: none

    bool handOver(const std::function<bool()>& accept);  // once that has given true, nothing is deleted
    void revert();                                       // to the picture that it started with

    std::optional<std::string> unsaved() const override;
    void removed() override;

private:
    using Maker = void (*)(Scope&, utilsMedia::NewPicture);
    void addButtons();
    void make(Maker);
    void hold(Ptr<XLogicMedia>);
    void deleteOwnPicture();
    void drawThumbnail();
    void showInFull();

    Options options_;
    Ptr<XLogicMedia> media_;
    Ptr<ui::Group> thumbnail_;
    bool isHandedOver_ = false;
    Scope capture_;
};

}  // namespace journal
