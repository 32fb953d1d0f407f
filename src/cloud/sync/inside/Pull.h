#pragma once

#include <nlohmann/json.hpp>
#include <set>
#include <vector>

#include "cloud/sync/UtilsCloudSyncMirror.h"
#include "cloud/sync/inside/LostArrows.h"
#include "cloud/sync/inside/RequestChain.h"

namespace cloud {

inline constexpr Request countRecordsToPull{
    .path = "secure/countRecordsToPull", .flashesDownload = false, .isBackground = true};

// The key of a text that says why this device cannot pull now; nullptr: it can.
const char* whyNoPull(const char* unavailable);

// Asks how many changes wait, and fetches them batch by batch, in the background.
class Pull final : public RequestChain {
public:
    void add(Pulled);
    void start();

private:
    void failed(const Json* refusal) override;
    void counted(const Json& reply);
    void askForBatch();
    void received(const Json& reply);
    void writeSome();
    void finish(std::function<void()> Pulled::*ending);

    bool hasNewCaller_ = false;  // since the last request
    std::vector<Pulled> callers_;
    const Hold ended_ = scope_.atEnd([this] { callers_.clear(); });

    Json batch_;
    std::size_t written_ = 0;
    Json taken_ = Json::array();  // what to acknowledge with the next request
    std::set<Uuid> touched_;      // events that this batch has changed
    LostArrows lost_;
};

}  // namespace cloud
