#pragma once

#include "XDCommon/media/XDProfileButton.h"
#include "platform/shapes.h"

// The strip across the top of a screen or a pop-up. It has a button for each callback that is given, and the
// title on the right.
class XDSceneHeader final : public XD {
public:
    static constexpr double contentTop = 48;  // its height with some air, where the content begins

    struct Options {
        Box box{};
        Required<double> maxWidth;
        std::string title{}, subTitleText{};
        std::string titleImage{};  // in place of the title
        ReleaseAction backCallback{}, homeCallback{}, submitCallback{}, summaryCallback{}, analysisCallback{};
        std::optional<ReleaseAction> profileCallback{};  // or `XDProfileButton::DEFAULT`
        double profileImageSize = 32;
        std::string fubarImage = "qelIcons/hexTargetAndFubar";  // the badge of a build without the cloud
        bool isCornerTaken = false;                             // a close icon stands in the top right corner
    };
    explicit XDSceneHeader(const Options&);

    // An image hides the title until that is set again.
    void setTitleText(const std::string& text);
    void setSubTitleText(const std::string& text);
    void setTitleImage(const std::string& path);

    // These do nothing without their button.
    void showSubmitButton(bool isShown = true);
    void unshowSubmitButton() { showSubmitButton(false); }
    void setArcherUUID(const std::optional<Uuid>&);

    // Shows the archer's picture, and the name under the title unless it is the user's own.
    void tellWhose(const Uuid& archer);
    static std::string nameUnlessOwn(const Uuid& archer);

    bool handleReturnKey() override;  // presses the submit button

private:
    int addButtons(const Options&);  // gives their number
    void writeTitles();

    double buttonsRight_;
    bool isCornerFree_;
    std::string titleText_, subTitleText_;
    Ptr<ui::Text> title_, subTitle_;
    ui::NodeRef titleImage_, submitButton_;
    ReleaseAction submit_;
    Ptr<XDProfileButton> profileButton_;
};
