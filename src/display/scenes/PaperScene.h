/*
 * Lays out a scene as a background, a page on top of it and a header as the first item of that
 * page. The members are built in the order of their declaration, and each step uses the ones
 * before it, so that order is part of the design. A derived scene passes its titles and actions to
 * the constructor and then fills `page`.
 */
#pragma once

#include "XDCommon/XD.h"
#include "app/Navigation.h"
#include "app/look/covers.h"
#include "app/look/frames.h"
#include "display/panels/XDSceneHeader.h"
#include "platform/screen.h"

// A scene on paper, with a header that leads back and home. Its content is put on `page`, below `contentTop`.
template <class R>
class PaperScene : public Screen<R> {
protected:
    struct Header {  // as in `XDSceneHeader::Options`
        std::string title{}, subTitleText{}, titleImage{};
        ReleaseAction homeCallback = goHome;
        ReleaseAction submitCallback{}, summaryCallback{}, analysisCallback{};
        std::optional<ReleaseAction> profileCallback{};
    };
    // `header` is declared last, so `width` and `page`, which `addHeader` reads, are ready when it
    // runs. Moved above them, it would read members that are not yet initialised.
    explicit PaperScene(const Header& wanted = {}) : header(addHeader(wanted)) {}

    static constexpr double contentTop = XDSceneHeader::contentTop;
    const double width = screenSize().w, height = screenSize().h;

    // Added to the view before `page`, so that it lies behind the content.
    const ui::NodeRef paper = this->view->add(createBackground());
    // Its origin is the top-left corner of the screen, so content is placed relative to that
    // corner and not to the view's own origin.
    const Ptr<XD> page = this->view->template add<XD>({}, {ui::screen().left, ui::screen().top});
    const Ptr<XDSceneHeader> header;

private:
    Ptr<XDSceneHeader> addHeader(const Header& wanted) {
        // The back button calls the same method as the back key, so a scene that overrides the
        // handling of the key changes both.
        return page->template appendItem<XDSceneHeader>(
            {.maxWidth = width,
             .title = wanted.title,
             .subTitleText = wanted.subTitleText,
             .titleImage = wanted.titleImage,
             .backCallback = [this] { this->handleBackKeyReleased(); },
             .homeCallback = wanted.homeCallback,
             .submitCallback = wanted.submitCallback,
             .summaryCallback = wanted.summaryCallback,
             .analysisCallback = wanted.analysisCallback,
             .profileCallback = wanted.profileCallback});
    }
};
