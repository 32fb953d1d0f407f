/*
 * Turns each operation of the cloud service into one request, with its path, flags, parameters and
 * body, and keeps nothing between calls. The account operations go through sendForm(), a page goes
 * through sendForPage(), and the rest go straight to send(). The result of that call is returned
 * as it is, while the content of an answer arrives through the caller's replies. The flag
 * isBackground also decides which text judge() picks when the service is unreachable.
 */
#include "cloud/operations.h"

#include <nlohmann/json.hpp>

#include "base/Machine.h"
#include "cloud/requests.h"
#include "data/sync/utilsCloudState.h"

using cloud::Headers;
using cloud::send;
using cloud::sendForPage;
using cloud::urlencode;
using utilsCloudState::getCloudDeviceUUID;

namespace {

std::string text(const Uuid& uuid) {
    return std::string(uuid.text());
}

// On Android the model is used with a prefix, so a model "M1" becomes "Android: M1"; other kinds
// use the name of the device.
std::string deviceName() {
    const DeviceFacts& device = machine().device();
    return device.kind == "android" ? "Android: " + device.model : device.name;
}

using Fields = std::initializer_list<std::pair<std::string_view, std::string_view>>;

// Joins the fields into one body: code 12 and type A give "code=12&type=A". Only the values are
// encoded, so the names must be plain.
bool sendForm(std::string_view path, Fields fields, Replies replies) {
    std::string form;
    for (const auto& [name, value] : fields)
        form += (form.empty() ? "" : "&") + std::string(name) + '=' + urlencode(value);
    // Headers::Form does more than set the format: judge() recognises it and keeps the reply and
    // its note out of the log. Anything that sends a password or receives keys should therefore
    // come through here.
    return send(
        {.path = path, .isPost = true, .headers = Headers::Form, .isBusy = true, .flashesDownload = false},
        {.body = form}, std::move(replies));
}

}  // namespace

namespace utilsCloud {

bool createAccount(const NewAccount& account, Replies replies) {
    // The fields are only views, some of them into temporary strings such as that of deviceName().
    // These live until sendForm() returns, which is enough because it copies them into the body
    // first.
    return sendForm("public/createAccount",
                    {{"uuid", account.uuid.text()},
                     {"username", account.username},
                     {"password", account.password},
                     {"email", account.email},
                     {"type", account.type},
                     {"name", account.name},
                     {"deviceID", getCloudDeviceUUID()},
                     {"deviceName", deviceName()}},
                    std::move(replies));
}
bool accountLogin(const std::string& username, const std::string& password, Replies replies) {
    return sendForm("public/accountLogin",
                    {{"username", username},
                     {"password", password},
                     {"deviceID", getCloudDeviceUUID()},
                     {"deviceName", deviceName()}},
                    std::move(replies));
}
bool activateAccount(std::string_view type, const std::string& email, const std::string& code,
                     Replies replies) {
    // The id that createAccount() and accountLogin() send as deviceID goes out here as deviceUUID.
    return sendForm("public/activateAccount",
                    {{"code", code}, {"email", email}, {"type", type}, {"deviceUUID", getCloudDeviceUUID()}},
                    std::move(replies));
}
bool resendActivateCode(std::string_view type, const std::string& email, Replies replies) {
    return sendForm("public/resendActivateCode", {{"email", email}, {"type", type}}, std::move(replies));
}
bool forgotAccount(std::string_view type, const std::string& email, Replies replies) {
    return sendForm("public/forgotAccount", {{"email", email}, {"type", type}}, std::move(replies));
}

bool fetchCloudVersion(Replies replies) {
    // The one public operation that is not a form, and it carries neither parameters nor a body.
    return send({.path = "public/fetchCloudVersion", .isBackground = true}, {}, std::move(replies));
}
bool fetchDevice(Replies replies) {
    // Names the device by its id, unlike purgeDeviceState() and disconnectDevice(), which send no
    // parameters.
    return send({.path = "secure/fetchDevice", .isBackground = true}, {{getCloudDeviceUUID()}},
                std::move(replies));
}
// The reply empties this device, so the indicator must keep the archer from shooting until then.
bool purgeDeviceState(Replies replies) {
    return send({.path = "secure/purgeDeviceState", .isBusy = true}, {}, std::move(replies));
}
bool disconnectDevice(Replies replies) {
    // Needs no busy flag for its use in Disconnection, which puts its own cover over the screen.
    return send({.path = "secure/disconnectDevice"}, {}, std::move(replies));
}

bool findUserViaEmail(const std::string& email, std::string_view userType, Replies replies) {
    // An e-mail address may contain characters with a meaning in a URL, such as a plus sign, so it
    // is encoded. The ids in the calls below go in as they are.
    return send({.path = "secure/findUserViaEmail", .isBusy = true},
                {{urlencode(email), urlencode(userType)}}, std::move(replies));
}
// The service spells the path like this.
bool frindUserRequest(const Uuid& user, Replies replies) {
    return send({.path = "secure/frindUserRequest", .isBusy = true}, {{text(user)}}, std::move(replies));
}
bool friendUser(const Uuid& user, Replies replies) {
    return send({.path = "secure/friendUser", .isBusy = true}, {{text(user)}}, std::move(replies));
}
bool unfriendUser(const Uuid& user, Replies replies) {
    return send({.path = "secure/unfriendUser", .isBusy = true}, {{text(user)}}, std::move(replies));
}
bool fetchArcherJournal(const Uuid& archer, Replies replies) {
    return send({.path = "secure/fetchArcherJournal", .isBusy = true}, {{text(archer)}}, std::move(replies));
}
bool fetchImage(const Uuid& media, Replies replies) {
    // Also reached from `data` and `model` through ServerLink, as are the two withdrawals further
    // down.
    return send({.path = "secure/fetchImage", .isBackground = true}, {{text(media)}}, std::move(replies));
}
// The caller chooses the path here, and gets the result as a string through show instead of
// through replies.
bool fetchSecureURL(std::string_view path, Scope& owner, std::function<void(std::string)> show) {
    return sendForPage({.path = path}, {}, owner, std::move(show));
}

bool findMatches(Replies replies) {
    return send({.path = "secure/findMatches", .isBusy = true}, {}, std::move(replies));
}
bool joinMatch(const Uuid& match, Replies replies) {
    return send({.path = "secure/joinMatch", .isBusy = true}, {{text(match)}}, std::move(replies));
}
bool declineMatchInvite(const Uuid& match, Replies replies) {
    return send({.path = "secure/declineMatchInvite", .isBusy = true}, {{text(match)}}, std::move(replies));
}
bool fetchTournament(const Uuid& tournament, Replies replies) {
    // Neither busy nor background, so if the service is unreachable, judge() picks the text for
    // requests in the foreground.
    return send({.path = "secure/fetchTournament"}, {{text(tournament)}}, std::move(replies));
}
bool withdrawFromMatch(const Uuid& match, Replies replies) {
    return send({.path = "secure/withdrawFromMatch"}, {{text(match)}}, std::move(replies));
}
bool withdrawFromTournament(const Uuid& tournament, Replies replies) {
    return send({.path = "secure/withdrawFromTournament"}, {{text(tournament)}}, std::move(replies));
}
bool fetchMatchAsOwner(const Uuid& match, Replies replies) {
    return send({.path = "secure/fetchMatchAsOwner"}, {{text(match)}}, std::move(replies));
}
bool fetchMatchScores(const Uuid& match, Replies replies) {
    return send({.path = "secure/fetchMatchScores", .isBusy = true}, {{text(match)}}, std::move(replies));
}
bool inviteArcherToMatch(const Uuid& match, const Uuid& archer, Replies replies) {
    // The match comes before the archer. Both are of type Uuid, so the compiler would not notice
    // if they were swapped.
    return send({.path = "secure/inviteArcherToMatch", .isBusy = true}, {{text(match), text(archer)}},
                std::move(replies));
}
bool uninviteArcherToMatch(const Uuid& match, const Uuid& archer, Replies replies) {
    return send({.path = "secure/uninviteArcherToMatch"}, {{text(match), text(archer)}}, std::move(replies));
}

bool fetchReportArcherData(const Uuid& archer, std::string_view report, Replies replies) {
    // The report is a name and not an id, so it is encoded; for the plain id the encoding changes
    // nothing.
    return send({.path = "secure/fetchReportArcherData",
                 .isBackground = true},  // many cards ask while their list is scrolled
                {{urlencode(archer.text()), urlencode(report)}}, std::move(replies));
}
bool fetchRoundDetails(const Uuid& round, Replies replies) {
    return send({.path = "secure/fetchRoundDetails", .isBusy = true}, {{text(round)}}, std::move(replies));
}
bool fetchRoundTypeCounts(const Uuid& archer, bool isAwaited, Replies replies) {
    // Exactly one of the two flags is set. If the archer waits for the counts, the request is
    // busy; if not, it runs in the background and gets the milder text on failure.
    return send({.path = "secure/fetchRoundTypeCounts", .isBusy = isAwaited, .isBackground = !isAwaited},
                {{text(archer)}}, std::move(replies));
}
bool fetchFaceGroupCounts(const Uuid& archer, bool isAwaited, Replies replies) {
    // The flags follow isAwaited in the same way as for the round types.
    return send({.path = "secure/fetchFaceGroupCounts", .isBusy = isAwaited, .isBackground = !isAwaited},
                {{text(archer)}}, std::move(replies));
}
bool fetchReportRoundTypeCounts(const Uuid& archer, const Uuid& roundType, const std::string& options,
                                Replies replies) {
    // The options are sent as the body exactly as given, so the caller must have written them in
    // their final form.
    return send({.path = "secure/fetchReportRoundTypeCounts", .isPost = true, .isBackground = true},
                {{text(archer), text(roundType)}, options}, std::move(replies));
}
bool fetchReportFaceGroupCounts(const Uuid& archer, const Uuid& faceGroup, const std::string& options,
                                Replies replies) {
    // Differs from the request for round types only in its path and in the group that the second
    // id names.
    return send({.path = "secure/fetchReportFaceGroupCounts", .isPost = true, .isBackground = true},
                {{text(archer), text(faceGroup)}, options}, std::move(replies));
}
bool fetchReportDigest(const Uuid& archer, const Uuid& focus, std::string_view focusType,
                       const std::string& options, Replies replies) {
    // The focus is an id whose kind is given by focusType, so the two must belong together. The
    // kind is not encoded here, unlike the report name above.
    return send({.path = "secure/fetchReportDigest", .isPost = true, .isBusy = true},
                {{text(archer), text(focus), std::string(focusType)}, options}, std::move(replies));
}
bool fetchShotData(const Uuid& archer, const Uuid& focus, std::string_view focusType,
                   const std::string& options, Replies replies) {
    // Takes the same parameters in the same order as fetchReportDigest(), so one focus and its
    // options can serve both.
    return send({.path = "secure/fetchShotData", .isPost = true, .isBusy = true},
                {{text(archer), text(focus), std::string(focusType)}, options}, std::move(replies));
}

}  // namespace utilsCloud
