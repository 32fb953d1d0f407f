/*
 * Handles the requests around accounts and the devices that belong to them. Creating an account or
 * logging in passes through `join`, which gives the device new keys; activation then raises the
 * device's role from "VOID" to "TBD". Functions under "public/" find their account through the
 * form, whereas those under "secure/" rely on `call.device`, which has been set before they run.
 * Accounts, devices, mails and the counter behind keys and codes are all kept in `call.service`.
 */
#include <algorithm>

#include "standIn/inside/records.h"

// Create an account, activate it, log in; and what a device asks about itself.
namespace standIn {

namespace {

using Found = std::map<std::string, Account>::value_type;

Json stateOf(const Device& device) {
    return {{"role", device.role}, {"state", device.state}};
}

// Gives the first match in the order of user identifiers, or null. The pointer leads into the map,
// so changes made through it last, and later insertions do not invalidate it.
Found* accountOf(Call& call, auto isIt) {
    const auto found = std::ranges::find_if(call.service.accounts, isIt);
    return found == call.service.accounts.end() ? nullptr : &*found;
}

Found& accountByMail(Call& call) {
    Found* const found = accountOf(call, [&](const Found& each) {
        // Both have to match, as one address may have an account for each type.
        return each.second.email == call.field("email") && each.second.type == call.field("type");
    });
    // `refuse` throws, so `found` is not null after this line.
    if (!found) refuse("Nobody has this e-mail address.", {{"userMessage", "qelcloudMessage_userNotFound"}});
    return *found;
}

Device& join(Call& call, const Found& account, const std::string& deviceId) {
    // Creates the device if it is unknown. A known one is overwritten as a whole: its old keys
    // stop working, its waiting changes and its synchronisation state are gone, and it may pass to
    // another user.
    Device& device = call.service.devices[deviceId];
    const std::string number = std::to_string(++call.service.lastNumber);
    device = {.user = account.first,
              .key = "key-" + number,
              .secret = "secret-" + number,
              .role = account.second.isActive ? "TBD" : "VOID",
              .heardAt = call.now};
    return device;
}

void mailCode(Call& call, Account& account) {
    // Replaces the earlier code, so only the latest one activates the account. The counter is
    // shared with the keys: after number 4 the code is "code-5", and the next keys have a higher
    // number.
    account.code = "code-" + std::to_string(++call.service.lastNumber);
    call.service.mails.push_back("To " + account.email + ": your activation code is " + account.code);
}

Json userRecord(const Call& call, const std::string& user) {
    // The result of `find` is used unchecked, so the user's record must exist; `createAccount`
    // stores it before it calls this.
    Json record = serverRecord(*find(call.service, "user", user));
    record.erase("serializedImage");
    return record;
}

Json createAccount(Call& call) {
    const std::string user = call.field("uuid");
    // The user's own account is left out, so that a repeated request does not clash with what the
    // first one created.
    const Found* const other = accountOf(call, [&](const Found& each) {
        return each.first != user &&
               (each.second.username == call.field("username") ||
                (each.second.email == call.field("email") && each.second.type == call.field("type")));
    });
    if (other)
        refuse("", {{"userMessage", other->second.username == call.field("username")
                                        ? "qelcloudMessage_duplicateUser"
                                        : "qelcloudMessage_emailAddressInUse"}});
    // Looked up before the insertion below, so that `known` still tells afterwards whether the
    // account is new. An insertion into a map leaves its `end()` valid.
    const auto known = call.service.accounts.find(user);
    if (known != call.service.accounts.end() && known->second.password != call.field("password"))
        refuse("This archer has an account already.");
    // The last of the checks. They all come before the first change, so a refused request leaves
    // no account, record or mail behind.
    if (user.empty() || call.field("username").empty() || call.field("password").empty())
        refuse("An account needs a user name and a password.");

    Found& account = *call.service.accounts.try_emplace(user).first;
    // A repeated request with the right password skips the record and the mail, but still gets new
    // keys from `join`.
    if (known == call.service.accounts.end()) {  // otherwise the first reply was lost
        account.second = {.username = call.field("username"),
                          .password = call.field("password"),
                          .email = call.field("email"),
                          .type = call.field("type"),
                          .name = call.field("name"),
                          .code = {}};
        store(call, "user",
              {{"uuid", user},
               {"ownerUUID", user},
               {"type", call.field("type")},
               {"name", call.field("name")},
               {"email", call.field("email")}})
            .isDraft = true;
        mailCode(call, account.second);
    }
    // A new account is not active yet, so its device starts as "VOID".
    const Device& device = join(call, account, call.field("deviceID"));
    return {{"user", userRecord(call, user)},
            {"accessKey", device.key},
            {"secret", device.secret},
            {"device", stateOf(device)}};
}

Json activateAccount(Call& call) {
    Found& account = accountByMail(call);
    // The reply brings no keys: the device goes on with those it got from `createAccount`.
    if (call.field("code") != account.second.code) refuse("This is not the code that we sent.");
    account.second.isActive = true;
    Device& device = call.service.devices[call.field("deviceUUID")];
    // The device must have joined this account before, through `createAccount` or a login.
    if (device.user != account.first) refuse("This device belongs to another account.");
    device.role = "TBD";
    return {{"user", userRecord(call, account.first)},
            {"credentialsStatus", "ACTIVATED"},
            {"device", stateOf(device)}};
}

Json resendActivateCode(Call& call) {
    mailCode(call, accountByMail(call).second);
    return {{"sent", true}};
}

Json accountLogin(Call& call) {
    const Found* const account = accountOf(call, [&](const Found& each) {
        return each.second.username == call.field("username") &&
               each.second.password == call.field("password");
    });
    // Ends as status 401, unlike a refusal, which has status 200. An account that is not active
    // can log in too, but its device gets the role "VOID".
    if (!account) throw WrongCredentials();
    const Device& device = join(call, *account, call.field("deviceID"));
    return {{"user", userRecord(call, account->first)},
            {"accessKey", device.key},
            {"secret", device.secret},
            {"device", stateOf(device)}};
}

Json forgotAccount(Call& call) {
    const Account& account = accountByMail(call).second;
    call.service.mails.push_back("To " + account.email + ": your user name is " + account.username);
    return Json::object();
}

Json fetchDevice(Call& call) {
    const auto device = call.service.devices.find(call.segment(0));
    // An unknown device and one of another user get the same reply, without "obj", so the caller
    // cannot tell them apart.
    if (device == call.service.devices.end() || device->second.user != call.device->user)
        return Json::object();
    return {{"obj", stateOf(device->second)}};
}

Json purgeDeviceState(Call& call) {
    // User, key and secret stay, so the device can start its synchronisation again without a new
    // login. Changes that were waiting for it are dropped, not sent.
    Device& device = *call.device;
    device.role = "TBD";
    device.state = "SYNCHRONIZING";
    device.held.clear();
    device.changes = {};
    return {{"device", stateOf(device)}};
}

Json disconnectDevice(Call& call) {
    // Afterwards `call.device` points to an erased entry and must not be used. The next request
    // under "secure/" with this identifier gets 401, until the device joins again.
    call.service.devices.erase(call.deviceId);
    return Json::object();
}

}  // namespace

// `routeTo` compares method and path exactly. The prefix matters as well: "secure/" makes `handle`
// check the keys and set `call.device`, while under "public/" it stays null, so a function that
// uses it must not be moved there.
const std::vector<Route> accountRoutes = {
    {"GET", "public/availability", [](Call&) { return Json::object(); }},
    {"GET", "public/fetchCloudVersion",
     [](Call& call) {
         return Json{{"cloudVersion", call.service.cloudVersion}};
     }},
    {"POST", "public/createAccount", createAccount},
    {"POST", "public/activateAccount", activateAccount},
    {"POST", "public/resendActivateCode", resendActivateCode},
    {"POST", "public/accountLogin", accountLogin},
    {"POST", "public/forgotAccount", forgotAccount},
    {"GET", "secure/fetchDevice", fetchDevice},
    {"GET", "secure/purgeDeviceState", purgeDeviceState},
    {"GET", "secure/disconnectDevice", disconnectDevice},
};

}  // namespace standIn
