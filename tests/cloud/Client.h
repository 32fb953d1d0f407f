#pragma once

#include "cloud/UtilsCloud.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"

// A device that is in step with its account. `failNext` makes the next requests of a name go wrong.
struct Client : testing::Test, Connected<OnScreen> {
    using Trouble = standIn::Trouble;

    // The requests since the last call, except "availability".
    std::vector<std::string> asked() {
        std::vector<std::string> names;
        for (const Json& request : newlyLogged("request")) {
            const std::string url = request["url"],
                              kind = url.find("/secure/") == url.npos ? "/public/" : "/secure/";
            const std::size_t begin = url.find(kind) + kind.size();
            const std::string name = url.substr(begin, url.find_first_of("/?", begin) - begin);
            if (name != "availability") names.push_back(name);
        }
        return names;
    }
    void failNext(const std::string& name, Trouble trouble, int times = 1) {
        for (int i = 0; i < times; ++i) service.troubles[name].push_back(trouble);
    }
    standIn::Device& known() { return service.devices.at(utilsCloudState::getCloudDeviceUUID()); }
    std::string standing() const {
        return utilsCloudState::getCloudDeviceRole() + " " + utilsCloudState::getCloudDeviceState();
    }
    void comeBack() {  // after a while in the background
        suspend();
        asked();
        resume();
        advance(1000);
    }
};
