#pragma once

#include "XDCommon/popups/Handler.h"
#include "XDCommon/popups/XDBlocking.h"
#include "base/Uuid.h"

// A panel over nearly the whole screen, with a header and one component under it.
//
//     nav().popup<XDBlockingPopup>(scope_, {
//         .title = title,
//         .contentBuilder = [=](double width, double height) { return std::make_shared<Editor>(…); },
//         .submitCallback = [](XDBlockingPopup& popup) { if (popup.content<Editor>().save()) popup.exit(); },
//     });
//
// The content can close it by `closePopup(*this)`.
class XDBlockingPopup : public XDBlocking {
public:
    struct Options {
        double padding = 5;  // around the panel
        std::string title{}, titleImage{}, subtitle{};
        std::optional<Uuid> userUUID{};  // whose picture the header shows
        std::function<Ptr<Component>(double maxWidth, double maxHeight)> contentBuilder{};
        double contentWidthAdjustment = 0;
        Handler<XDBlockingPopup&> submitCallback{};  // adds the header's button, which does not close it
        std::function<void()> callOnOk{}, onCloseCallback{};
        Handler<XDBlockingPopup&> exitCallback{};  // whenever it closes; its content is still there
        bool dontExitOnMenuSuspend = false;        // see `LifeCycle::gDontExitOnMenuSuspend`
    };
    explicit XDBlockingPopup(const Options&);

    template <class C = Component>
    C& content() const {  // throws if the content is of another class
        return dynamic_cast<C&>(anyContent());
    }
    void exitWithAllInside();  // first closes the windows over it, and whatever its content has open
    void doGoHome();           // the same, and then leads to the menu

private:
    void addHeader(const Options&, double width);
    Component& anyContent() const;

    Ptr<Component> content_;
};
