/*
 * Sorts a reply into one kind of Judgement and picks the texts for it, but shows and logs nothing
 * itself. The checks go from the outside in: HTTP status, network error, empty body, JSON, and
 * last the status field that the service writes. The first check that settles the kind ends the
 * work, so later ones can rely on a body that is a JSON object.
 */
#include "cloud/judge.h"

#include "XDCommon/texts/oneLine.h"
#include "base/tr.h"

namespace cloud {

namespace {

using enum Judgement::Kind;

constexpr std::size_t longestQuote = 200, longestLogged = 2000;  // bytes

std::string beginOf(std::string text, std::size_t longest) {
    if (text.size() <= longest) return text;
    // Bytes of the form 10xxxxxx continue a UTF-8 character. If a two-byte letter fills bytes 199
    // and 200 and the limit is 200, the cut moves back to 199 and drops the whole letter.
    const auto isInsideLetter = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (longest > 0 && isInsideLetter(text[longest])) --longest;
    return text.substr(0, longest) + "…";
}

// The service's own message to the archer.
std::string messageIn(const Json& reply) {
    return beginOf(oneLine(member<std::string>(reply, "message").value_or("")), longestQuote);
}

Judgement unreachable(const Request& request, std::string logged) {
    const std::string text =
        tr(request.isBackground ? "xdCloudStatus_serverUnavailable"  // the app keeps trying
                                : "utilsCloudCommunications_notAvailable");
    return {.kind = Unreachable, .failure = Toast{text, 3000}, .logged = std::move(logged)};
}

Judgement empty(std::string_view path) {
    // The path "secure/fetchDevice" gives the key "noReply_fetchDevice". Without a text for that
    // key the empty reply is only logged.
    const std::string key = "noReply_" + std::string(path.substr(path.rfind('/') + 1));
    if (!hasText(key)) return {.kind = Unreadable, .logged = "SERVER: nil response"};
    const std::string text = tr(key);
    return {.kind = Unreadable, .failure = Toast{text, 3000}, .logged = "SERVER: nil response: " + text};
}

}  // namespace

Judgement judge(const Request& request, const sys::Reply& reply) {
    if (reply.status == 401) return {.kind = Unauthorized};
    if (reply.status == 502)
        return unreachable(request, "SERVER: 502 error loadBalancer unable to see servers.");
    if (reply.networkError) return unreachable(request, "SERVER: communication returned error.");
    // Other HTTP statuses are not tested: a 500 with a body is judged by that body.
    if (reply.body.empty()) return empty(request.path);

    // The reply to a form contains the keys of the account, so it must not be shown or logged.
    const bool isSecret = request.headers == Headers::Form;
    const auto quoted = [&] {
        return isSecret ? std::string() : "    response: " + beginOf(reply.body, longestLogged);
    };
    const Toast unusable{tr("utilsCloudCommunications_notFavorable"), 3000};
    // With exceptions switched off, broken JSON gives a discarded value, which is no object and so
    // fails the next check.
    Judgement judgement{.kind = Ok, .reply = Json::parse(reply.body, nullptr, false)};
    const Json& content = judgement.reply;
    if (!content.is_object())
        return {.kind = Unreadable,
                .failure = unusable,
                .logged = "SERVER: unreadable: " + std::to_string(reply.status) + quoted()};

    const std::string status = member<std::string>(content, "status").value_or("");
    const bool isOk = status == "ok";
    const auto key = member<std::string>(content, "userMessage");
    // The service sends a language key, and one without a text is ignored.
    if (key && hasText(*key)) judgement.message = Toast{tr(*key), 2000, !isOk};
    if (!isSecret) judgement.note = member<std::string>(content, "sysLog").value_or("");
    if (isOk) return judgement;

    judgement.kind = Refused;
    judgement.logged = "SERVER: notOK: " + beginOf(status, longestQuote) + quoted();
    // The service has already explained the refusal, so a second toast is not needed.
    if (judgement.message) return judgement;
    const std::string message = messageIn(content);
    // The service's own words come first, then for a form the advice to check the entries, then
    // the general text.
    judgement.failure = !message.empty() ? Toast{message, 3000}
                        : isSecret       ? Toast{tr("cloud_checkEntries"), 3000}
                                         : unusable;
    return judgement;
}

}  // namespace cloud
