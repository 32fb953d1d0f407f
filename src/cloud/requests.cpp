/*
 * Builds the HTTP requests to the cloud service and brings their replies to the right handler.
 * send() and sendForPage() both pass through askIfReady(), which refuses what cannot be sent now,
 * runs the badge and the activity indicator, and leaves address and headers to ask(). For send(),
 * judge() then classifies the reply and answer() chooses the handler, log entries and messages.
 * sendForPage() skips that judgement and hands over the body as it came. ask() makes none of the
 * readiness checks itself.
 */
#include "cloud/requests.h"

#include <array>

#include "base/Notices.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/XDisplayCloudStatus.h"
#include "cloud/inside/ask.h"
#include "cloud/judge.h"
#include "data/XLogicSyslog.h"
#include "data/sync/utilsCloudState.h"

namespace cloud {

namespace {

constexpr double indicatorLastsMs = 100;  // so that it covers the work that a reply causes

// The slashes go first, or a port before them would not be found: "host:443/" becomes "host". The
// colon in the pattern leaves "host:8443" alone.
std::string baseAddress() {
    std::string address = buildSettings().cloudURL;
    while (address.ends_with('/')) address.pop_back();
    for (const std::string_view usual : {":443", ":80"})
        if (address.ends_with(usual)) address.erase(address.size() - usual.size());
    return address;
}

// Only Secure carries the keys of the account, while the device's UUID goes with each kind.
std::vector<std::pair<std::string, std::string>> headersOf(Headers kind) {
    std::vector<std::pair<std::string, std::string>> headers = {
        {"x_deviceuuid", utilsCloudState::getCloudDeviceUUID()},
        {"Accept-Language", language()},
        {"Cache-Control", "no-cache, no-store, must-revalidate"},
        {"Pragma", "no-cache"},
        {"Expires", "0"}};
    const bool isForm = kind == Headers::Form;
    headers.emplace_back("Content-Type", isForm ? "application/x-www-form-urlencoded" : "application/json");
    if (!isForm) headers.emplace_back("Accept", "application/json");
    if (kind == Headers::Secure) {
        headers.emplace_back("x_accesskey", utilsCloudState::getCloudAccessKey());
        headers.emplace_back("x_secret", utilsCloudState::getCloudAccessSecret());
    }
    return headers;
}

void show(const std::optional<Toast>& toast) {
    if (toast) notices().transientWarning(toast->text, toast->ms, toast->isWarning);
}
void log(const std::string& text) {
    if (!text.empty()) XLogicSyslog::error(text);
}

// Unauthorized is settled first and skips all logging and messages below. A request with its own
// `unauthorized` handler also keeps deviceRefused() from running, as a log-in needs: there it
// means a wrong password.
void answer(Judgement judgement, const Replies& replies) {
    using enum Judgement::Kind;
    if (judgement.kind == Unauthorized) {
        if (replies.unauthorized) return replies.unauthorized();
        notices().transientWarning(tr("utilsCloud_unauthorizedResponse"), 2000, true);
        return cloudClient().deviceRefused();
    }
    show(judgement.message);
    log(judgement.note.empty() ? "" : "SERVER: " + judgement.note);
    if (judgement.kind == Ok) return replies.ok(std::move(judgement.reply));

    // `failed` gets the reply only if the service refused; null stands for the other failures. The
    // pointer is valid only during the call.
    const bool isSeenTo =
        replies.failed && replies.failed(judgement.kind == Refused ? &judgement.reply : nullptr);
    // An unreadable reply is logged and shown even if the handler has dealt with it.
    if (isSeenTo && judgement.kind != Unreadable) return;
    log(judgement.logged);
    show(judgement.failure);
}

// The first reason wins. Paths outside "secure/" skip both account checks, so they can go out
// before the device belongs to an account.
const char* whyNotNow(const Request& request) {  // nullptr: it can be sent
    if (!utilsCloudState::hasService()) return "cloud_notSetUp";
    const bool isOfAccount = request.path.starts_with("secure/");
    if (isOfAccount && utilsCloudState::isDeviceDisconnected()) return "cloudAccountOnlyFeature";
    if (const char* why = isOfAccount ? cloudClient().whyNoKeys() : nullptr) return why;
    return cloudClient().isCloudAvailable() ? nullptr : "utilsCloud_unavailable";
}

// A reply is handled even if the screen that asked has closed. The activity indicator, which blocks input,
// ends with that screen, or when the service becomes unavailable.
bool askIfReady(const Request& request, const Payload& payload, Scope& asker,
                std::function<void(const sys::Reply&)> answer) {
    if (const char* why = whyNotNow(request)) {
        if (!request.isBackground) notices().transientWarning(tr(why), 3000, true);
        return false;
    }
    cloudStatus().animateUploadArrow();
    // Shared, because the reply and both endings have to act on the same Hold.
    const auto indicator = std::make_shared<Hold>(request.isBusy ? sys::busy() : Hold());
    const auto stop = [indicator] { indicator->reset(); };
    const std::array endings = {asker.atEnd(stop), cloudClient().whileAvailable().atEnd(stop)};
    const bool flashes = request.flashesDownload;
    ask(cloudClient().untilStopped(), request, payload,
        [=, answer = std::move(answer)](const sys::Reply& reply) {
            if (flashes) cloudStatus().animateDownloadArrow();
            // The empty function works by what it captures: it keeps the indicator alive until the
            // timer has run.
            if (*indicator) cloudClient().untilStopped().after(indicatorLastsMs, [indicator, endings] {});
            answer(reply);
        });
    return true;
}

}  // namespace

void ask(Scope& owner, const Request& request, const Payload& payload,
         std::function<void(const sys::Reply&)> answer) {
    // Segments are added as they are, so free text must have gone through urlencode() before. A
    // path "a" with the segment "b" ends as "/a/b?setLng=" and the language; one that already has
    // a "?" gets "&setLng=".
    std::string url = baseAddress() + '/' + std::string(request.path);
    for (const std::string& segment : payload.segments) url += '/' + segment;
    url += (url.find('?') == url.npos ? "?setLng=" : "&setLng=") + language();
    sys::http(owner,
              {.method = request.isPost ? "POST" : "GET",
               .url = std::move(url),
               .headers = headersOf(request.headers),
               .body = payload.body,
               .seconds = request.seconds},
              std::move(answer));
}

bool send(const Request& request, const Payload& payload, Replies replies) {
    const auto asker = replies.owner.lock();
    // The copy of `request` holds only a view of `path`, which is read again when the reply comes.
    // That is why it has to be a literal.
    return askIfReady(request, payload, asker ? *asker : cloudClient().untilStopped(),
                      [=](const sys::Reply& reply) {
                          Judgement judgement = judge(request, reply);
                          const bool isOk = judgement.kind == Judgement::Kind::Ok;
                          if (isOk) cloudClient().serviceHasAnswered();
                          // Successes are counted too. If countOutcome() returns false, the
                          // messages and log texts are dropped, but kind and reply stay, so the
                          // handlers still run.
                          if (request.isBackground && !cloudClient().countOutcome(request.path, isOk))
                              judgement = {.kind = judgement.kind, .reply = std::move(judgement.reply)};
                          answer(std::move(judgement), replies);
                      });
}

bool sendForPage(const Request& request, const Payload& payload, Scope& owner,
                 std::function<void(std::string)> show) {
    // The guard drops the page if `owner` has ended by then.
    return askIfReady(request, payload, owner,
                      [show = owner.guard(std::move(show))](const sys::Reply& reply) {
                          show(reply.networkError ? tr("cloud_pageUnreachable") : reply.body);
                      });
}

std::string urlencode(std::string_view text) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string encoded;
    // The unsigned parameter keeps both indexes within 0 to 15 for bytes above 127: 0xE9 gives 14
    // and 9, thus "%E9".
    const auto escape = [&](unsigned char byte) { encoded += {'%', digits[byte / 16], digits[byte % 16]}; };
    for (const char byte : text) {
        const bool isPlain =
            (byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') || (byte >= 'a' && byte <= 'z');
        // Forms end a line with CR LF, so "a b\n" becomes "a+b%0D%0A".
        if (byte == '\n') escape('\r');
        if (isPlain)
            encoded += byte;
        else if (byte == ' ')
            encoded += '+';
        else
            escape(byte);
    }
    return encoded;
}

}  // namespace cloud
