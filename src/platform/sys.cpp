/*
 * Hands what the app asks for to Outside or World and ties the answers to their owner. Handlers
 * for World are wrapped by once(), which lets them run from the loop, a single time at most, and
 * only while the owner exists. Outside is given the owner itself, as alerts and network calls end
 * with it. Callers can therefore let an owner end without first withdrawing what it has asked for.
 */
#include "platform/sys.h"

#include <QCryptographicHash>
#include <algorithm>

#include "base/Loop.h"
#include "base/log.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/sys/World.h"
#include "platform/inside/sys/archives.h"

namespace sys {
namespace {

// The handler runs from the loop, and at most once.
template <class... Answer>
std::function<void(Answer...)> once(Scope& owner, std::function<void(Answer...)> handler) {
    // Copies of the returned function share this one handler. The first call empties it and posts
    // it to the loop; a second finds nothing and does nothing. The guard is asked only when the
    // posted call runs, so an owner that ends in between hears nothing.
    const auto left = std::make_shared<std::function<void(Answer...)>>(owner.guard(std::move(handler)));
    return [left](Answer... answer) {
        if (const auto call = std::exchange(*left, nullptr)) loop().post([=] { call(answer...); });
    };
}

// The function from once() takes the same types as its handler, so the handler is first turned
// into one that takes the reply by value.
std::function<void(SocialReply)> onceReplied(Scope& owner, std::function<void(const SocialReply&)> handler) {
    return once(owner, std::function<void(SocialReply)>(std::move(handler)));
}

}  // namespace

void alert(Scope& owner, std::string title, std::string text, std::vector<std::string> buttons,
           std::function<void(int)> answer, int usual) {
    Outside::get().show(owner, {.title = std::move(title),
                                .text = std::move(text),
                                .buttons = std::move(buttons),
                                .answer = owner.guard(std::move(answer)),
                                .usual = usual});
}
Hold busy() {
    return Outside::get().busy();
}
void dropBusy() {
    Outside::get().dropBusy();
}

void mail(Mail mail) {
    World::get().mail(mail);
}
bool canShare(const std::string& network) {
    return World::get().canShare(network);
}
void share(Scope& owner, Share share, std::function<void(bool)> answer) {
    World::get().share(share, once(owner, std::move(answer)));
}

void logIntoNetwork(Scope& owner, std::string appId, std::vector<std::string> permissions,
                    std::function<void(const SocialReply&)> answer) {
    World::get().logIntoNetwork(appId, permissions, onceReplied(owner, std::move(answer)));
}
void postToNetwork(Scope& owner, GraphRequest request, std::function<void(const SocialReply&)> answer) {
    World::get().postToNetwork(request, onceReplied(owner, std::move(answer)));
}

bool openOutside(const std::string& address) {
    const std::string scheme = schemeOf(address);
    // An address that is nothing but the scheme word is refused too: for tel it needs more than 3
    // characters.
    for (const char* known : {"http", "https", "mailto", "tel"})
        if (scheme == known && address.size() > scheme.size()) return World::get().openOutside(address);
    logAlways("Not opened, since no program outside is for it: " + scheme);
    return false;
}

bool openWeb(WebPopup popup) {
    return World::get().openWeb(popup);
}
void closeWeb() {
    World::get().closeWeb();
}

bool has(Source source) {
    return World::get().has(source);
}
void pickPicture(Scope& owner, Source source, File to, std::function<void(Pick)> answer) {
    // Tells whether the owner still exists: the guarded call sets the flag at once if so, and
    // otherwise leaves it false. A picture that arrives for an ended owner is deleted, since tell
    // would then reach nobody.
    auto askOwner = owner.guard([](bool& isWanted) { isWanted = true; });
    World::get().pickPicture(source, to, [=, tell = once(owner, std::move(answer))](Pick pick) mutable {
        bool isWanted = false;
        askOwner(isWanted);
        if (!isWanted && pick == Pick::Done) utilsFile::fileRemove(to);
        tell(pick);
    });
}

Call http(Scope& owner, Request request, std::function<void(const Reply&)> answer) {
    return Outside::get().http(owner, std::move(request), std::move(answer));
}
void cancel(Call call) {
    Outside::get().cancel(call);
}

std::optional<int> play(const std::string& sound, double volume, bool loop) {
    return Outside::get().play(sound, volume, loop);
}
void stop(int channel) {
    Outside::get().stop(channel);
}

void zip(Scope& owner, File source, File archive, std::function<void(bool)> answer) {
    // The paths are worked out before the work starts, so it holds two strings and nothing of the
    // caller.
    World::get().workOut(
        [from = utilsFile::path(source), to = utilsFile::path(archive)] { return zipFile(from, to); },
        once(owner, std::move(answer)));
}

void unzip(Scope& owner, File archive, File folder,
           std::function<void(bool, std::vector<std::string>)> answer) {
    using Names = std::optional<std::vector<std::string>>;
    World::get().workOut(
        [from = utilsFile::path(archive), to = utilsFile::path(folder)] { return unzipInto(to, from); },
        [tell = once(owner, std::move(answer))](const Names& names) {
            // No list means failure and becomes false with no names; an empty list is a success
            // without files.
            tell(names.has_value(), names.value_or(std::vector<std::string>()));
        });
}

std::array<unsigned char, 20> sha1(std::string_view text) {
    std::array<unsigned char, 20> digest;
    // The length is passed along, so zero bytes in the text count as well. A SHA-1 sum has 20
    // bytes, which fill the array exactly.
    const QByteArray sum =
        QCryptographicHash::hash({text.data(), qsizetype(text.size())}, QCryptographicHash::Sha1);
    std::copy(sum.begin(), sum.end(), digest.begin());
    return digest;
}
Hold keepAwake() {
    return Outside::get().keepAwake();
}

}  // namespace sys
