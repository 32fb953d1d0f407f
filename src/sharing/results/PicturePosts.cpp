/*
 * Sends a picture to a network unless a post to the same network is still under way. Each network
 * has its own flag, so a post to one doesn't block the other.
 */
#include "sharing/results/PicturePosts.h"

#include "base/Notices.h"
#include "model/journal/XLogicMedia.h"
#include "sharing/results/utilsSocial.h"

namespace {

void post(Scope& owner, const Ptr<XLogicMedia>& media, bool& isPosting, auto send) {
    if (isPosting || !media || media->mediaTypeEnum != XEnumMediaType::PICTURE) return refuse();
    // Set before sending, because the end can be reported during the call, such as when the
    // network isn't available. Set afterwards, the flag would stay true and block further posts.
    isPosting = true;
    const auto clear = [&isPosting] { isPosting = false; };
    send(owner, *media, sharing::PostEnd{.success = clear, .failure = clear});
}

}  // namespace

void PicturePosts::toFacebook(const Ptr<XLogicMedia>& media) {
    post(owner_, media, isFacebooking_, utilsSocial::onFacebookPostSnapshot);
}
void PicturePosts::toTwitter(const Ptr<XLogicMedia>& media) {
    post(owner_, media, isTweeting_, utilsSocial::onTwitterPostSnapshot);
}
