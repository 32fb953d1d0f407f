/*
 * Plays a device whose requests go straight to `answer`, without a network. `send` builds a
 * request from the stored keys and returns the raw reply, while `get`, `post` and `form` also
 * parse it through `read`. The keys come with the reply to `createAccount` or `accountLogin`, so
 * one of these has to precede requests under "secure/". `join` runs the whole sequence.
 */
#include "standIn/Phone.h"

#include <cstdio>
#include <stdexcept>

namespace standIn {

namespace {

constexpr char formType[] = "application/x-www-form-urlencoded", jsonType[] = "application/json";

// A refusal arrives with status 200, so it passes as JSON whose `status` is "error", and the
// caller has to look. A lost reply has an empty body, on which the parser throws.
Json read(const Reply& reply) {
    if (reply.status != 200) throw std::runtime_error("status " + std::to_string(reply.status));
    return Json::parse(reply.body);
}

}  // namespace

std::string mailOf(const std::string& name) {
    return name + "@example.org";
}

std::string rowId(int number) {
    // Room for 36 characters and the final zero. The number 10 gives
    // 0000000A-0000-4000-8000-00000000000E.
    char text[37];
    std::snprintf(text, sizeof text, "%08X-0000-4000-8000-00000000000E", unsigned(number));
    return text;
}

Phone::Phone(Service& service, std::function<std::int64_t()> clock, std::string id, std::string user)
    : id(std::move(id)), user(std::move(user)), service_(service), clock_(std::move(clock)) {}

Reply Phone::send(const std::string& path, const std::string& body, const std::string& type) {
    return answer(service_,
                  {.method = type.empty() ? "GET" : "POST",
                   .target = '/' + path + "?setLng=en",
                   .headers = {{"x_accesskey", key_},
                               {"x_secret", secret_},
                               {"x_deviceuuid", id},
                               {"content-type", type}},
                   .body = body},
                  clock_());
}

Json Phone::get(const std::string& path) {
    return read(send("secure/" + path));
}
Json Phone::post(const std::string& path, const Json& body) {
    return read(send("secure/" + path, body.dump(), jsonType));
}

Json Phone::form(const std::string& path, const std::string& fields) {
    const Json reply = read(send("public/" + path, fields, formType));
    // A reply without keys, such as that of `activateAccount`, leaves the present ones in use.
    key_ = reply.value("accessKey", key_);
    secret_ = reply.value("secret", secret_);
    return reply;
}

void Phone::join(const std::string& name, const std::string& type) {
    openAccount(name, type);
    startSync();
}

void Phone::openAccount(const std::string& name, const std::string& type) {
    // Values are joined without escaping, so a name must not contain '&', '+' or '%', which the
    // service would decode.
    const std::string who = "email=" + mailOf(name) + "&type=" + type;
    form("createAccount", "uuid=" + user + "&username=" + name + "&password=secret&name=" + name +
                              "&deviceID=" + id + '&' + who);
    // The code is taken from the service's own data, in place of reading the mail.
    const auto account = service_.accounts.find(user);
    if (account == service_.accounts.end()) throw std::runtime_error("no account for " + name);
    form("activateAccount", "code=" + account->second.code + "&deviceUUID=" + id + '&' + who);
}

Json Phone::logIn(const std::string& name) {
    return form("accountLogin", "username=" + name + "&password=secret&deviceID=" + id);
}

void Phone::startSync() {
    get("startDeviceSync");
    get("masterSyncComplete");
}

Json Phone::push(const std::string& table, Json row) {
    row.emplace("ownerUUID", user);
    return post("masterPushRowToServer/" + table + '/' + row["uuid"].get<std::string>(), row);
}

Json Phone::changes() {
    Json all = Json::array(), ids = Json::array();
    // The first request acknowledges nothing, as `ids` is still empty. Each later one sends the
    // ids of the batch before it, so the last batch is acknowledged by the request that gets the
    // empty list. Batches of 2 and 1 changes take three requests.
    for (;;) {
        const Json changes = post("pullChangeRecords", ids)["changeList"];
        if (changes.empty()) return all;
        ids.clear();
        for (const Json& change : changes) {
            all.push_back(change);
            ids.push_back(change["id"]);
        }
    }
}

}  // namespace standIn
