#pragma once

#include "rounds/cards/BrowserCard.h"

class XLogicEnd;

// The card of one end, or of one station of a course.
class XDPickerItemEnd final : public BrowserCard {
public:
    static constexpr double height = 52;
    struct Options {
        Required<double> maxWidth;
        ReleaseAction onEditCallback{}, onDeleteCallback{};  // an empty one has no button
    };
    XDPickerItemEnd(const XLogicEnd&, Options);

    Ptr<XLogicEnd> setEnd() const;  // nullptr: deleted

    const Uuid setUUID;

private:
    CardContent content() override;
    Tray tray() override;
    void renderComplete() override;

    Options options_;
};
