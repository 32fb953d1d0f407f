/*
 * Shows one HTML page in a framed overlay, with a header and up to three answer buttons. open()
 * keeps the route's callbacks, builds the frame and then chooses where the page comes from: a
 * translated text, a plain URL or a path of the cloud service. All three ways end in show(), which
 * writes the text to a temporary file and places a page on it. The buttons must come first,
 * because they take their height from pageHeight_, which show() reads.
 */
#include "cloud/screens/OverlayHTMLView.h"

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "app/look/appColors.h"
#include "base/Error.h"
#include "base/tr.h"
#include "cloud/operations.h"
#include "data/sync/ServerLink.h"
#include "platform/sys.h"
#include "platform/widgets.h"

namespace {

constexpr double lineWidth = 2, buttonRow = 40;
constexpr double retryMs = 5000;  // while the cloud service is unavailable

// Ties a callback member of the route to the label and colour of its button, so addButtons() can
// test and use each one through the member pointer.
struct Answer {
    std::function<void()> route::OverlayHTMLView::*callback;
    const char* titleKey;
    ui::Color color;
};
constexpr Answer answers[] = {
    {&route::OverlayHTMLView::approveCallback, "approve", "BUTTON_BGCOLOR_DGREEN"},
    {&route::OverlayHTMLView::declineCallback, "decline", "BUTTON_BGCOLOR_RED"},
    {&route::OverlayHTMLView::okCallback, "ok", "BUTTON_BGCOLOR_YELLOW"},
};

}  // namespace

void OverlayHTMLView::open(const Route& route) {
    callback_ = route.callback;
    dismissCallback_ = route.dismissCallback;
    // What is left below the header and its line. addButtons() takes another 40 from it if there
    // is a button.
    pageHeight_ = height - contentTop - lineWidth;
    addHeader(route);
    addButtons(route);

    // The first source that is set wins: a translation key hides a URL, and a URL hides a secure
    // path. A route with none of them is a mistake of the caller, so it throws.
    if (!route.tlatorKey.empty())
        show(route.tlatorKey + ".html", trComputed(route.tlatorKey));
    else if (!route.url.empty())
        load(route.url);
    else if (!route.securePath.empty())
        fetch(route.securePath);
    else
        throw Error("No content provided to overlayHTMLView");
}

void OverlayHTMLView::addHeader(const Route& route) {
    panel->appendItem<XDSceneHeader>(
        {.maxWidth = width,
         .title = route.title,
         .titleImage = route.titleImage,
         .backCallback = [this] { goBack(); },
         .submitCallback = route.hideSubmitButton ? ReleaseAction() : [this] { submit(); }});
    panel->add(ui::box({.at = {0, contentTop, ui::TopLeft}, .size = {width, lineWidth}, .fill = "ORANGE"}));
}

void OverlayHTMLView::addButtons(const Route& route) {
    const auto row = std::make_shared<XDLayoutHorizontal>(
        XDLayoutHorizontal::Options{.maxWidth = width,
                                    .frameStyle = styles::buttonBoxStyle,
                                    .layoutStyle = XDLayoutHorizontal::distributeHorizontal,
                                    .xItemGap = 2,
                                    .alignmentVertically = XDLayoutHorizontal::automatic});
    for (const auto& [callback, titleKey, color] : answers)
        if (route.*callback)
            row->appendItem<XDMenuButton>({.buttonTitle = tr(titleKey),
                                           .releaseAction = route.*callback,
                                           .size = MenuButton::isMini,
                                           .backgroundColor = color,
                                           .backgroundAlpha = appColors::BUTTON_BGALPHA});
    // Without an answer to give, the row is dropped and the page keeps the full height.
    if (row->getContainedItemsCount() == 0) return;
    pageHeight_ -= buttonRow;
    panel->appendItem(row, {.x = 0, .y = height - buttonRow});
}

void OverlayHTMLView::fetch(const std::string& securePath) {
    const auto arrived = [this](const std::string& html) { show("temp.html", html); };
    if (utilsCloud::fetchSecureURL(securePath, scope_, arrived))
        busy_ = sys::busy();
    else if (!server().isAvailable())  // another reason does not pass by itself, and the archer was told
        fetchLater(securePath);
}

void OverlayHTMLView::fetchLater(const std::string& securePath) {
    // Looks again every 5 seconds, and asks only once the service is available. The path is copied
    // into the timer, since the caller's reference may be gone by then.
    scope_.after(retryMs, [=, this] { server().isAvailable() ? fetch(securePath) : fetchLater(securePath); });
}

void OverlayHTMLView::load(const std::string& url) {
    busy_ = sys::busy();
    sys::http(scope_, {.url = url}, [this](const sys::Reply& reply) {
        // The wait ends with either outcome. After a network error the archer gets the alert and
        // no page is added.
        busy_.reset();
        if (reply.networkError)
            sys::alert(scope_, "Error!", reply.body, {"OK"});
        else
            show("temp.html", reply.body);
    });
}

void OverlayHTMLView::show(const std::string& fileName, const std::string& html) {
    // For fetch() this is where the wait ends, as its callback does nothing but call show().
    busy_.reset();
    const File file{fileName, Folder::Temporary};
    utilsFile::overwriteFile(file, html);
    // Starts just below the orange line and leaves 4 free on the left and on the right, hence the
    // width less 8.
    panel->add(ui::page(
        {.at = {4, contentTop + lineWidth, ui::TopLeft}, .size = {width - 8, pageHeight_}, .file = file}));
}

void OverlayHTMLView::submit() {
    if (!hasEntered()) return;
    // Hidden before the callback runs, so an overlay that the callback opens is not the one hidden
    // here.
    nav().hideOverlay();
    if (callback_) callback_();
}

void OverlayHTMLView::wentBack() {
    if (dismissCallback_) dismissCallback_();
}
