#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"
#include "journal/pictures/PictureRow.h"

// Asks for a comment and at most one picture. OK hands both over: if the picture is not `media`, the caller
// deletes `media`.
class XDisplayBlockingDialogTextAndImage : public XDisplayBlockingDialog {
public:
    struct Options {
        std::string title{}, comment{};
        Ptr<XLogicMedia> media{};                                                      // never deleted here
        XEnumMediaSubjectType mediaSubjectTypeEnum = XEnumMediaSubjectType::UNTAGGED;  // of a new picture
        std::optional<Uuid> mediaOwnerUUID{}, archerUUID{};
        std::optional<std::size_t> maxLength{};  // in bytes
        double boxHeight = 250;
        double yInsert = 0;  // room above the comment
        Handler<const std::string&, const Ptr<XLogicMedia>&> callOnOk{};
        Handler<> callOnCancel{};  // a new picture has been deleted by then
    };
    explicit XDisplayBlockingDialogTextAndImage(const Options&);

    std::string getComment() const { return editBox_->getText(); }
    const Ptr<XLogicMedia>& getMedia() const { return row_->media(); }

protected:
    // `innerWidth()` wide; derived dialogs add their own parts.
    const Ptr<XD> contentGroup = std::make_shared<XD>();

private:
    void showComment(bool);

    Ptr<TextEntry> editBox_;
    Ptr<journal::PictureRow> row_;
};
