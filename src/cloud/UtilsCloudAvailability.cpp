/*
 * Pings the service and reports when its availability changes. Each answer plans the next ping, so
 * one follows the other; stopping cancels them and forgets the last state, so a new start reports
 * its first answer again.
 */
#include "cloud/UtilsCloudAvailability.h"

#include <nlohmann/json.hpp>

#include "cloud/inside/ask.h"

namespace {

constexpr double firstPingMs = 100, msBetweenPings = 5000;

// The service has always been sent this "?".
constexpr cloud::Request availability{
    .path = "public/availability?", .headers = cloud::Headers::Public, .seconds = 8};

bool isFavorable(const sys::Reply& reply) {
    return reply.status == 200 &&
           member<std::string>(Json::parse(reply.body, nullptr, false), "status") == "ok";
}

}  // namespace

void UtilsCloudAvailability::startAvailabilityListener(std::function<void(bool)> changed) {
    stopAvailabilityListener();
    changed_ = std::move(changed);
    scope_.after(firstPingMs, [this] { ping(); });
}

void UtilsCloudAvailability::stopAvailabilityListener() {
    scope_.clear();
    isAvailable_ = {};
}

void UtilsCloudAvailability::ping() {
    cloud::ask(scope_, availability, {}, [this](const sys::Reply& reply) {
        scope_.after(msBetweenPings, [this] { ping(); });  // first, since `changed_` may stop the listener
        const bool isNow = isFavorable(reply);
        // Stored before `changed_` runs, so `isCloudAvailable` already tells the new state. An
        // empty value equals neither true nor false.
        if (std::exchange(isAvailable_, isNow) != isNow) changed_(isNow);
    });
}
