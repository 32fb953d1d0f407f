/*
 * Posts a picture or a message to Facebook after logging in with the app's own identifier. Both
 * functions build a request and give it to post(), which runs login and request one after the
 * other and reports the end through PostEnd.
 */
#include "sharing/results/utilsFacebook.h"

#include "base/Notices.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "platform/sys.h"

using sharing::PostEnd;

namespace {

// Either function of a PostEnd may be empty, and calling an empty std::function would throw.
void call(const std::function<void()>& end) {
    if (end) end();
}

// Logs in, posts, and shows errors. `posted` is called after a success.
void post(Scope& owner, const sys::GraphRequest& request, const PostEnd& end, std::function<void()> posted) {
    // Makes the handler for a reply, used for the login and again for the post. Done leads to
    // `next`; an abandoned step ends as a failure without a message; an error is shown first, and
    // the failure follows when the dialog is closed.
    const auto whenDone = [&owner, end](std::function<void()> next) {
        return [&owner, end, next](const sys::SocialReply& reply) {
            if (reply.end == sys::SocialReply::Done) return next();
            if (reply.end == sys::SocialReply::Abandoned) return call(end.failure);
            notices().ask(owner, tr("utilsFacebook_error"), reply.text, {tr("ok")},
                          [end](int) { call(end.failure); });
        };
    };
    // Request and handlers are copied, since the login is answered after this function has
    // returned. Only the owner is a reference and has to outlive the post.
    sys::logIntoNetwork(owner, buildSettings().facebookAppId, {"publish_actions"},
                        whenDone([=, &owner] { sys::postToNetwork(owner, request, whenDone(posted)); }));
}

}  // namespace

void utilsFacebook::postImage(Scope& owner, const std::string& message, const File& picture, PostEnd end) {
    post(owner, {.path = "me/photos", .parameters = {{"message", message}}, .source = picture}, end, [end] {
        notices().transientWarning(tr("utilsFacebook_photoPosted"));
        call(end.success);
    });
}

void utilsFacebook::postAppMessage(Scope& owner, const std::string& message, const std::string& mention,
                                   const std::string& caption, PostEnd end) {
    sys::GraphRequest request{.path = "me/feed", .parameters = {{"message", message}, {"name", mention}}};
    // Leaves out a parameter without a value instead of sending it empty, as with the caption that
    // utilsSocial passes as "".
    const auto addIfSet = [&request](const char* name, const std::string& value) {
        if (!value.empty()) request.parameters.emplace_back(name, value);
    };
    addIfSet("caption", caption);
    addIfSet("link", buildSettings().pellwrightWebsiteLink);
    addIfSet("picture", buildSettings().appIconURL);
    post(owner, request, end, [end] {
        notices().transientWarning(tr("utilsFacebook_messageAdded"));
        call(end.success);
    });
}
