/*
 * Logs the archer in to the file-hosting service, keeps the two resulting tokens as secrets and
 * puts them into the header of each request. A login starts in connect; mayLoad then checks each
 * address until endOfLogin recognises the last one, and finishLogin stores the tokens and runs the
 * waiting callback. init has to come first, because it supplies the key and ends the uninitialized
 * status. The requests throw unless the status is connected.
 */
#include "sharing/backup/UtilsDropbox.h"

#include <nlohmann/json.hpp>

#include "app/LifeCycle.h"
#include "app/Navigation.h"
#include "base/Error.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/json.h"
#include "base/storage/BuildSettings.h"
#include "base/text/utilsString.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/dialogs/text/utilsEdit.h"
#include "sharing/backup/LoginBar.h"

namespace {

constexpr char tokenItem[] = "access_token", tokenSecretItem[] = "access_token_secret";
constexpr char probeFile[] = "currentTime.txt";  // written only to read the service's clock

// Earlier versions kept the tokens in plain files, where they stay if there is no key service.
void moveIntoStore(const char* item) {
    const File file{item, Folder::Documents};
    // While the store is still Asked, the file stays where it is; init runs this again when
    // secretsRead fires.
    if (machine().secretStore() == SecretStore::Asked || !utilsFile::fileExists(file)) return;
    machine().keepSecret(item, utilsFile::readFile(file));
    // The file goes only if the store keeps secrets. Otherwise it is the one copy that outlasts
    // this run.
    if (machine().keepsSecrets()) utilsFile::fileRemove(file);
}

// The last bytes of the secret's digest, each without a leading zero, are all that the login page gets.
std::string shortDigest(const std::string& secret) {
    const auto digest = sys::sha1(secret);
    std::string text;
    // Takes the last four bytes. For 0a 1b 00 ff the text is "a1b0ff", so its length varies
    // between 4 and 8.
    for (std::size_t i = digest.size() - 4; i < digest.size(); ++i) {
        char byte[3];
        std::snprintf(byte, sizeof byte, "%x", digest[i]);
        text += byte;
    }
    return text;
}

std::string valueIn(const std::string& query, const std::string& name) {
    // The '=' belongs to the search, so that "oauth_token" does not match "oauth_token_secret".
    const std::size_t start = query.find(name + '=');
    if (start == query.npos) return {};
    const std::size_t value = start + name.size() + 1;
    // For the last parameter, find gives npos, and the huge length makes substr take the rest. In
    // "a=1&b=2", b has its value at 6 and yields "2".
    return query.substr(value, query.find('&', value) - value);
}

const char* textOf(UtilsDropbox::Status status) {
    // Indexed by the enum's value, so the order must stay that of Status.
    constexpr const char* texts[] = {"uninitialized", "connected", "disconnected"};
    return texts[int(status)];
}

}  // namespace

bool isSuccess(const sys::Reply& reply) {
    return !reply.networkError && reply.status / 100 == 2;
}

bool isHostFull(const sys::Reply& reply) {
    return !reply.networkError && reply.status == 507;
}

void UtilsDropbox::init(std::string key, std::string secret) {
    key_ = std::move(key);
    secret_ = std::move(secret);
    // Runs now and again whenever the secrets have been read. Dropping the cached status makes the
    // next getStatus look at the secrets anew.
    const auto look = [this] {
        for (const char* item : {tokenItem, tokenSecretItem}) moveIntoStore(item);
        status_.reset();
    };
    look();
    secretsRead.connect(scope_, look);
}

UtilsDropbox::Status UtilsDropbox::getStatus() const {
    if (status_) return *status_;
    // One token alone does not count as a connection. The result is cached, so code that changes
    // the secrets must also set or reset status_, as init, finishLogin and disconnect do.
    const bool hasBoth = machine().secret(tokenItem) && machine().secret(tokenSecretItem);
    return status_.emplace(hasBoth ? Status::connected : Status::disconnected);
}

bool UtilsDropbox::isSetUp() {
    const BuildSettings& build = buildSettings();
    return !build.fileHostingWebURL.empty() && !build.fileHostingApiURL.empty() &&
           !build.fileHostingContentURL.empty();
}

void UtilsDropbox::connect(std::function<void()> callback) {
    if (getStatus() == Status::connected) return callback();
    // Ends an earlier attempt that is still open. It has to come before the guard and the windows
    // below, which belong to the same scope.
    login_.clear();
    pendingConnect_ = std::move(callback);
    const auto onRequest = login_.guard(std::function<bool(const std::string&)>(
        [this](const std::string& address) { return mayLoad(address); }));
    if (sys::openWeb({loginPage(), onRequest}))
        nav().popup<backup::LoginBar>(login_);
    else
        askForLastAddress(loginPage());
}

std::string UtilsDropbox::loginPage() const {
    return buildSettings().fileHostingWebURL + "1/connect_login?k=" + key_ + "&s=" + shortDigest(secret_) +
           "&u=none";
}

std::optional<UtilsDropbox::LoginEnd> UtilsDropbox::endOfLogin(const std::string& address) {
    const auto holds = [&address](const char* part) { return address.find(part) != address.npos; };
    // Has to be the first test: an address with "callback" lets the login go on, even if it
    // contains a token too.
    if (holds("callback")) return {};
    if (!holds("oauth_token")) return holds("not_approved=true") ? std::optional(LoginEnd{}) : std::nullopt;
    // Without a '?', rfind gives npos, and adding 1 wraps to 0, so the whole address is searched.
    const std::string query = address.substr(address.rfind('?') + 1);
    const Tokens tokens{valueIn(query, "oauth_token"), valueIn(query, "oauth_token_secret")};
    // Half a pair of tokens is useless for signing, so it ends the login like a refusal.
    if (tokens.token.empty() || tokens.secret.empty()) return LoginEnd{};
    return LoginEnd{tokens};
}

// Returns false for the address that ends the login, since its content has been used and the page
// need not load it. The way through the browser calls this only for its effect and ignores the
// result.
bool UtilsDropbox::mayLoad(const std::string& address) {
    const auto end = endOfLogin(address);
    if (end) finishLogin(*end);
    return !end;
}

void UtilsDropbox::finishLogin(const LoginEnd& end) {
    if (end.tokens) {
        machine().keepSecret(tokenItem, end.tokens->token);
        machine().keepSecret(tokenSecretItem, end.tokens->secret);
        status_ = Status::connected;
    }
    // Emptied before the call, so that a second final address cannot run the same callback again.
    const auto tell = std::exchange(pendingConnect_, nullptr);
    login_.after(0, [this] { login_.clear(); });  // later, because its window is still in use
    if (tell) tell();
}

// Without a web pop-up, the archer logs in with a browser, and enters here where that has ended.
void UtilsDropbox::askForLastAddress(const std::string& loginPage) {
    // Uses the same test as mayLoad, so an address without an objection is one that finishes the
    // login.
    const auto objection = [](const std::string& address) -> std::optional<std::string> {
        if (endOfLogin(address)) return {};
        return tr("xdSetupDropbox_NotLastAddress");
    };
    const auto ask = [this, loginPage, objection](int button) {
        if (button != 1) return;
        sys::openOutside(loginPage);
        // The callback holds `awake`, because the archer leaves the app for the browser and must
        // find this login still waiting on return.
        const auto end = [this, awake = lifeCycle().gDontExitOnMenuSuspend()](const std::string& address) {
            mayLoad(address);
        };
        utilsEdit::editField(login_, {.title = tr("xdSetupDropbox_LastAddress"),
                                      .maxLength = validate::maxLengthMessage,
                                      .callback = end,
                                      .validate = objection});
    };
    notices().ask(login_, tr("xdSetupDropbox_ButtonAuthorize"), tr("xdSetupDropbox_LoginOutside"),
                  {tr("ok"), tr("cancel")}, ask);
}

void UtilsDropbox::disconnect() {
    if (getStatus() == Status::connected)
        for (const char* item : {tokenItem, tokenSecretItem}) {
            machine().keepSecret(item, {});
            // A plain file left behind would be moved into the store by the next init and bring
            // the connection back.
            utilsFile::fileRemove({item, Folder::Documents});
        }
    status_ = Status::disconnected;
}

void UtilsDropbox::demandConnection(const char* operation) const {
    if (getStatus() == Status::connected) return;
    throw Error(std::string("Attempting to ") + operation +
                " from Dropbox while status == " + textOf(getStatus()));
}

std::pair<std::string, std::string> UtilsDropbox::authorization() const {
    // With PLAINTEXT, the signature is just both secrets joined by '&', so the header does not
    // depend on the address or the content of a request.
    const std::pair<const char*, std::string> parameters[] = {
        {"oauth_version", "1.0"},
        {"oauth_signature_method", "PLAINTEXT"},
        {"oauth_consumer_key", key_},
        {"oauth_token", machine().secret(tokenItem).value_or("")},
        {"oauth_signature", secret_ + '&' + machine().secret(tokenSecretItem).value_or("")},
    };
    std::string value;
    // The still empty value marks the first parameter, which gets the scheme's name instead of a
    // comma: OAuth oauth_version="1.0", oauth_signature_method="PLAINTEXT" and so on.
    for (const auto& [name, text] : parameters)
        value += (value.empty() ? "OAuth " : ", ") + std::string(name) + "=\"" + text + '"';
    return {"Authorization", value};
}

void UtilsDropbox::getMeta(Scope& owner, const std::string& path, Listener listener) {
    demandConnection("getMeta");
    sys::http(owner,
              {.url = buildSettings().fileHostingApiURL + "1/metadata/sandbox/" + path,
               .headers = {authorization()}},
              std::move(listener));
}

void UtilsDropbox::putFile(Scope& owner, const Transfer& transfer, Listener listener) {
    demandConnection("_putFile");
    sys::http(owner,
              {.method = "PUT",
               .url = buildSettings().fileHostingContentURL + "1/files_put/sandbox/" + transfer.dropBoxPath,
               .headers = {authorization(), {"Content-Type", transfer.mimeType}},
               .upload = transfer.localFile,
               .onProgress = transfer.onProgress},
              std::move(listener));
}

void UtilsDropbox::getFile(Scope& owner, const Transfer& transfer, Listener listener) {
    demandConnection("getFile");
    sys::http(owner,
              {.url = buildSettings().fileHostingContentURL + "1/files/sandbox/" + transfer.dropBoxPath,
               .headers = {authorization(), {"Content-Type", transfer.mimeType}},
               .download = transfer.localFile,
               .onProgress = transfer.onProgress},
              std::move(listener));
}

// Uploads a small file and reads back the date that the service gave it. The requests belong to
// `owner`, which is captured by reference and so must outlive them. Without a connection,
// `callback` does not run at all, so callers check the status first.
void UtilsDropbox::determineTimeDifference(Scope& owner,
                                           std::function<void(std::optional<std::int64_t>)> callback) {
    if (getStatus() != Status::connected) return;
    const auto read = [callback](const sys::Reply& reply) {
        const Json meta = Json::parse(isSuccess(reply) ? reply.body : "", nullptr, false);
        const auto modified = member<std::string>(meta, "modified");
        const auto time = modified ? utilsDate::parseDate1(*modified) : std::nullopt;
        // If the device shows 1000 when the reply comes and the service noted 940, the result is
        // 60. The time that the reply took is included.
        callback(time ? std::optional(Clock::epoch() - *time) : std::nullopt);
    };
    const auto ask = [this, &owner, callback, read](const sys::Reply& reply) {
        // The file that is there is of an earlier day. What a full host has can still be fetched.
        if (isHostFull(reply)) return callback(0);
        // The archer may have disconnected during the upload, and getMeta would then throw.
        if (!isSuccess(reply) || getStatus() != Status::connected) return callback({});
        getMeta(owner, probeFile, read);
    };
    const File probe{probeFile, Folder::Documents};
    if (!utilsFile::overwriteFile(probe, "Current Time on device is: " + std::to_string(Clock::epoch())))
        return callback({});
    putFile(owner, {probeFile, "text/plain", probe}, ask);
}
