#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "journal/pictures/PictureRow.h"

// Asks for one square picture, or none. OK hands it over: if it is not `media`, the caller deletes `media`.
class XDisplayBlockingDialogProfile final : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{};
        Ptr<XLogicMedia> media{};                                                      // never deleted here
        XEnumMediaSubjectType mediaSubjectTypeEnum = XEnumMediaSubjectType::UNTAGGED;  // of a new picture
        std::optional<Uuid> mediaOwnerUUID{}, archerUUID{};
        double boxHeight = 200;
        Handler<const Ptr<XLogicMedia>&> callOnOk{};
        Handler<> callOnCancel{};  // a new picture has been deleted by then
    };
    explicit XDisplayBlockingDialogProfile(const Options&);

    const Ptr<XLogicMedia>& getMedia() const { return row_->media(); }

private:
    Ptr<journal::PictureRow> row_;
};
