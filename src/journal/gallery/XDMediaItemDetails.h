#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"

class XDKeywordValue;
class XLogicMedia;

// Four lines about a picture or a video: its kind, date, tag and size.
class XDMediaItemDetails final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
    };
    explicit XDMediaItemDetails(const Options&);

    void setMediaItem(const Ptr<XLogicMedia>&);  // nullptr: shows no values

private:
    Ptr<XDKeywordValue> addRow(const std::string& keyword);

    const Ptr<XDKeywordValue> mediaType_, createdAt_, subjectType_, specifications_;
};
