#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "app/Form.h"
#include "journal/pictures/utilsMedia.h"

namespace journal {

// The picture in a dialog: its thumbnail, and buttons to choose, take and remove one. The picture at the
// beginning belongs to the caller, and is never deleted here. A new one is, if it is replaced, removed, or
// not handed over.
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

    // Once `accept` has returned true, nothing is deleted.
    bool handOver(const std::function<bool()>& accept);
    void revert();  // to the picture that the row began with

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
