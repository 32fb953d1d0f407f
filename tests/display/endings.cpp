/*
 * Has a dialog or popup removed by the callback that it is running, for one callback after
 * another. The shared check opens the window, lets act set off the callback, and then verifies
 * that it ran once, that the window is gone and that the screen takes touches again.
 */
#include "XDCommon/buttons/XDButton.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextField.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/popups/XDBlockingPopup.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

namespace {

// Windows that are torn down, unasked and without a fade, by the very callback that they are running.
struct Endings : Heard, OnScreen {
    template <class Window>
    void check(typename Window::Options options, const std::function<void()>& act) {
        window = nav().popup<Window>(nav().showing(), std::move(options));
        advance(1100);
        act();
        advance(1100);
        EXPECT_THAT(news(), testing::ElementsAre("ended"));
        // Expired means that no owner still holds the window.
        EXPECT_TRUE(window.expired());
        EXPECT_EQ(gotThrough, 0);
        tapAt({160, 200});
        // The count goes back to zero, because check runs several times in one test and expects
        // zero before this tap.
        EXPECT_GT(std::exchange(gotThrough, 0), 0) << "the screen is blocked";
    }
    std::function<void()> tapping(const std::string& what) {
        // The second tap comes when the window has already been removed, yet must not reach what
        // lies below.
        return [this, what] { tap(what, 2); };
    }

    std::weak_ptr<ui::Group> window;
    const std::function<void()> end = [this] {
        // This temporary pointer holds the window until remove() returns and no longer, or the
        // window could not expire.
        window.lock()->remove();
        heard.push_back("ended");
    };
    const std::function<void()> back = [this] { key("back"); };
};

}  // namespace

TEST_F(Endings, OfADialogFromEachOfItsCallbacks) {
    using Dialog = XDisplayBlockingDialog;
    check<Dialog>({.callOnOk = end}, tapping("OK"));
    check<Dialog>({.callOnNo = end}, tapping("No"));
    check<Dialog>({.showCloseButton = true, .callOnCancel = end}, tapping("#CLOSE"));
    check<Dialog>({.callOnCancel = end}, back);
    check<Dialog>({.backgroundTapCallback = end}, [this] { tapAt({5, 470}); });
    check<XDisplayBlockingDialogDate>({.callOnOk = end}, tapping("OK"));
    check<XDisplayBlockingDialogTextField>({.maxLength = 9, .callOnOk = end}, [this] { key("return"); });
}

TEST_F(Endings, OfAPopupFromEachOfItsCallbacks) {
    check<XDBlocking>({.callOnOk = end}, tapping("OK"));
    check<XDBlocking>({.onCloseCallback = end}, tapping("#CLOSE"));
    check<XDBlocking>({.exitCallback = end}, back);
    check<XDBlockingPopup>({.submitCallback = end}, tapping("#SUBMIT"));
    check<XDBlockingPopup>({.exitCallback = end}, tapping("#BACK"));
    check<XDBlockingPopup>(
        {.contentBuilder = [this](double, double) { return XDButton::getButton("DELETE", end); }},
        tapping("#DELETE"));
}
