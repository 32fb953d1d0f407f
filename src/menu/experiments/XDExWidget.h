#pragma once

#include "XDCommon/tabs/XDScrollView.h"
#include "display/popups/XDBlockingPopup.h"

// A page of the developers' pop-up: a list of things to try, in English. No archer sees it.
class XDExWidget : public XDScrollView {
protected:
    using XDScrollView::XDScrollView;

    void addLaunchPoint(const std::string& description, std::string_view button,
                        std::function<void()> action);

    using Content = std::function<Ptr<Component>(double width, double height)>;
    void open(const std::string& title, Content);
    template <std::derived_from<XDExWidget> Page>
    void openPage(const std::string& title) {
        open(title, [](double width, double height) {
            return std::make_shared<Page>(Options{.maxWidth = width, .maxHeight = height});
        });
    }
};
