#pragma once

#include "XDCommon/media/XDProfileButton.h"
#include "platform/shapes.h"

// The strip across the top of a screen or a pop-up: a button for each callback that is given, and on the
// right the title.
class XDSceneHeader final : public XD {
public:
    static constexpr double contentTop = 48;  // from its top to what stands under it

    struct Options {
        Box box{};
        Required<double> maxWidth;
        std::string title{}, subTitleText{};
        std::string titleImage{};  // in place of the title
        ReleaseAction backCallback{}, homeCallback{}, submitCallback{}, summaryCallback{}, analysisCallback{};
        std::optional<ReleaseAction> profileCallback{};  // or `XDProfileButton::DEFAULT`
        double profileImageSize = 32;
        std::string fubarImage = "qelIcons/hexTargetAndFubar";  // the badge of a build without the cloud
        bool isCornerTaken = false;                             // the top right one, by a close icon
    };
    explicit XDSceneHeader(const Options&);

    // Empty: none. An image hides the title until that is set again.
    void setTitleText(const std::string& text);
    void setSubTitleText(const std::string& text);
    void setTitleImage(const std::string& path);

    // They do nothing without their button.
    void showSubmitButton(bool isShown = true);
    void unshowSubmitButton() { showSubmitButton(false); }
    void setArcherUUID(const std::optional<Uuid>&);

    // The same, and under the title the name, unless it is the user's own.
    void tellWhose(const Uuid& archer);

    bool handleReturnKey() override;  // the submit button

private:
    int addButtons(const Options&);  // how many
    void writeTitles();

    double buttonsRight_;
    bool isCornerFree_;
    std::string titleText_, subTitleText_;
    Ptr<ui::Text> title_, subTitle_;
    ui::NodeRef titleImage_, submitButton_;
    ReleaseAction submit_;
    Ptr<XDProfileButton> profileButton_;
};
