#pragma once

#include "XDCommon/XD.h"
#include "display/popups/XDBlockingPopup.h"

// A thumb at the edge of the screen that opens a pop-up. Its origin is its top-left corner.
class XDQuickTab final : public XD {
public:
    static constexpr double width = 20, height = 36;
    struct Options {
        Required<std::string> imagePath;
        Required<std::function<XDBlockingPopup::Options()>> popup;  // asked at each opening
    };
    explicit XDQuickTab(Options);

    void changeImage(const std::string& imagePath);
    void updateCount(int);  // writes it on the thumb; 0 removes it
    void activate();
    bool deactivate();  // false: its pop-up was not open

private:
    Ptr<XDBlockingPopup> openPopup() const;

    std::function<XDBlockingPopup::Options()> popup_;
    std::weak_ptr<XDBlockingPopup> blocker_;
    ui::NodeRef thumb_, badge_;
};
