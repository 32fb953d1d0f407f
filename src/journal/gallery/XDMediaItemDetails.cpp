/*
 * Shows a media record as rows of keyword and value, built once and refilled by setMediaItem for
 * each new selection.
 */
#include "journal/gallery/XDMediaItemDetails.h"

#include "XDCommon/rows/XDKeywordValue.h"
#include "base/appConstants.h"
#include "base/tr.h"
#include "model/journal/XLogicMedia.h"

// Each addRow appends a row as its member is initialised, so the order of the members in the class
// is the order on the screen.
XDMediaItemDetails::XDMediaItemDetails(const Options& options)
    : XDLayoutVertical({.maxWidth = *options.maxWidth,
                        .frameStyle = styles::buttonBoxStyle,
                        .alignmentHorizontally = justifyLeft}),
      mediaType_(addRow(tr("mediaType"))),
      createdAt_(addRow(tr("date"))),
      subjectType_(addRow(tr("subjectTag"))),
      specifications_(addRow(tr("specifications"))) {}

void XDMediaItemDetails::setMediaItem(const Ptr<XLogicMedia>& media) {
    if (!media) {
        // The rows stay in place, so the height measured by the gallery's layout still holds.
        for (const auto& row : {mediaType_, createdAt_, subjectType_, specifications_}) row->setValue("");
        return;
    }
    mediaType_->setValue(getDisplayString(media->mediaTypeEnum));
    createdAt_->setValue(media->getCreatedDateString());
    subjectType_->setValue(getDisplayString(media->mediaSubjectTypeEnum));
    specifications_->setValue(media->getSpecificationsString());
    const bool isTooLargeForTheCloud = media->size > std::int64_t(appConstants::maxImageFileSize);
    // The rows are reused, so the colour must be reset, or a small picture shown after a large one
    // would stay red.
    isTooLargeForTheCloud ? specifications_->setValueColor("RED_MEDIUM") : specifications_->setValueColor();
}

Ptr<XDKeywordValue> XDMediaItemDetails::addRow(const std::string& keyword) {
    return appendItem<XDKeywordValue>(
        {.maxWidth = availableContentWidth(), .keywordText = keyword, .fontSize = 11});
}
