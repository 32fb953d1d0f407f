/*
 * Turns replies of the service into role, state and keys, and stores them in the settings of this
 * device. Reading and storing are apart, so a caller can refuse a reply before it has changed
 * anything. replaceLocalData() joins the deletion of the old records and the storing of the new
 * status in one transaction.
 */
#include "cloud/screens/accountReplies.h"

#include <nlohmann/json.hpp>

#include "app/UtilsSplashScreen.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/XLogicSyslog.h"
#include "data/purges.h"
#include "data/sql/Transaction.h"
#include "data/sync/utilsCloudState.h"

using namespace utilsCloudState;

namespace cloud {

void DeviceStatus::store() const {
    setCloudDeviceRole(role);
    setCloudDeviceState(state);
}

std::optional<DeviceStatus> deviceStatusIn(const Json& reply) {
    const auto device = member<Json>(reply, "device");
    const auto role = device ? member<std::string>(*device, "role") : std::nullopt;
    const auto state = device ? member<std::string>(*device, "state") : std::nullopt;
    // All or nothing: a role without a state is as useless as no device at all.
    if (!role || !state) return {};
    return DeviceStatus{*role, *state};
}

void Credentials::store() const {
    setCloudAccessKey(accessKey);
    setCloudAccessSecret(secret);
    keepCloudDeviceUUID();
    device.store();
}

std::optional<Credentials> credentialsIn(const Json& reply) {
    const auto key = member<std::string>(reply, "accessKey"), secret = member<std::string>(reply, "secret");
    const auto device = deviceStatusIn(reply);
    if (!key || !secret || !device) return {};
    return Credentials{*key, *secret, *device};
}

void refuseReply(const std::string& reason) {
    XLogicSyslog::error(reason);
    notices().transientWarning(tr("utilsCloudCommunications_notFavorable"), 3000, true);
}

void replaceLocalData(std::function<bool()> then, std::function<void(bool)> done) {
    const Hold cover = splash().showSplashScreen(tr("sceneCloudAccount_purgingLocalData"));
    // A delay of 0 still lets the current call return first, so the long deletion does not hold up
    // the painting.
    appScope().afterOpen(0, [=] {  // once that is painted
        const bool isReplaced = [&] {
            Transaction transaction;
            purgeLocalData();
            // Leaving without commit() undoes the deletion, too.
            if (!then()) return false;
            transaction.commit();
            return true;
        }();
        // Needed after either outcome, since the caches may hold rows read during the transaction.
        // `done` runs after it and so reads afresh.
        db().clearCaches();
        done(isReplaced);
    });
}

}  // namespace cloud
