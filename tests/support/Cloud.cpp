/*
 * Links the running app with a cloud service inside the test. server() hands the app's requests to
 * the service, while ownPhone() sends requests in the name of the app's own device and user. join
 * and connect both open the account that way and then write the credentials into the app's state.
 * After join the app does its first synchronisation itself; connect uploads the tables directly.
 */
#include "support/Cloud.h"

#include "base/edition.h"
#include "base/time/Clock.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/purges.h"
#include "data/sql/Transaction.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverTime.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"

namespace {

std::int64_t nowMs() {
    return Clock::epoch() * 1000;
}

standIn::Request received(const sys::Request& request) {
    // Skips the three characters of "://", so that the slashes in it are not taken for the start
    // of the path.
    const std::size_t path = request.url.find('/', request.url.find("://") + 3);
    standIn::Request same{.method = request.method,
                          .target = path == request.url.npos ? "/" : request.url.substr(path),
                          .headers = {},
                          .body = request.body};
    for (const auto& [name, value] : request.headers) same.addHeader(name, value);
    return same;
}

std::string ownType() {
    return edition() == Edition::Coach ? "COACH" : "ARCHER";
}

void upload(standIn::Phone& phone, const data::SyncedTable& table) {
    const std::string name(table.tableName);
    Json rows = Json::array();
    for (const Uuid& uuid :
         db().all<Uuid>("SELECT uuid FROM \"" + name + "\" WHERE " + std::string(table.where),
                        {{"user", db().currentUserUUID}}))
        rows.push_back(data::uploadRow(name, uuid, data::WithFiles::Always));
    // Sent even when there are no rows.
    const Json reply = phone.post("masterSyncPushRecordsToServer/" + name,
                                  {{"arrayToSend", rows}, {"uuidsNotFound", Json::array()}});
    // Only the rows that the service confirms are marked, with the service's own time.
    for (const Json& stored : reply["updateValues"])
        markAsUploaded(name, *Uuid::parse(stored["uuid"].get<std::string>()), stored["serverUpdateSeconds"]);
}

}  // namespace

test::Server Cloud::server() {
    // Captures this, so the Cloud must outlive the server. secondsAhead is read anew for each
    // request, and a test can change it in between.
    return [this](const sys::Request& request) -> test::Answer {
        const standIn::Reply reply = answer(service, received(request), nowMs() + secondsAhead * 1000);
        // The service has handled the request by now, so its records may have changed although the
        // device sees a network error.
        if (reply.isLost) return {{.networkError = true}, reply.afterMs};
        return {{.status = reply.status, .body = reply.body}, reply.afterMs};
    };
}

standIn::Phone Cloud::phone(const std::string& name, const std::string& type) {
    const std::string user(utilsUUID::getUUID().text());
    // The device's identifier is made from the name, so phones in one test need different names.
    standIn::Phone phone(service, nowMs, name + "'s phone", user);
    phone.join(name, type);
    return phone;
}

standIn::Phone Cloud::ownPhone() {
    return {service, nowMs, utilsCloudState::getCloudDeviceUUID(), std::string(db().currentUserUUID.text())};
}

void Cloud::takeCredentials(const std::string& name) {
    // at() throws for an unknown device, so the account must have been opened or joined before.
    const standIn::Device& known = service.devices.at(utilsCloudState::getCloudDeviceUUID());
    utilsCloudState::setCloudUsername(name);
    utilsCloudState::setCloudAccessKey(known.key);
    utilsCloudState::setCloudAccessSecret(known.secret);
    utilsCloudState::keepCloudDeviceUUID();
    utilsCloudState::setCloudDeviceRole(known.role);
    utilsCloudState::setCloudDeviceState(known.state);
}

void Cloud::join(const std::string& name) {
    purgeSampleData();
    standIn::Phone phone = ownPhone();
    // Asked before the account is opened, since the answer is needed again afterwards.
    const bool isKnown = service.accounts.contains(phone.user);
    // The cast to void gives both branches the same type.
    isKnown ? void(phone.logIn(name)) : phone.openAccount(name, ownType());
    utilsCloudState::setReturningToAccount(isKnown);
    takeCredentials(name);
    cloudClient().startSyncOperations();
}

// Sends the same requests as the app, but without the app's code that judges the replies.
void Cloud::connect(Handset& device, const std::string& name) {
    // Comes before the uploads, so that no sample data reaches the service.
    purgeSampleData();
    standIn::Phone phone = ownPhone();
    phone.join(name, ownType());

    Transaction transaction;
    prepareNewAccount();
    // The rows are uploaded and marked before the change log is switched on.
    for (const data::SyncedTable& table : tablesToSync()) upload(phone, table);
    purgeAnalysisData();
    changeLog().enableStoreToLog();
    takeCredentials(name);
    transaction.commit();
    db().clearCaches();
    // Starts only after the commit, with the credentials in place and the caches cleared.
    cloudClient().startSyncOperations();
    device.settle();
}
