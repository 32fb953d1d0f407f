#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <vector>

#include "cloud/sync/inside/RequestChain.h"
#include "data/sync/syncedTables.h"

namespace cloud {

// The first full synchronisation. Each phase handles all tables that have reached its state.
class FirstSync final : public RequestChain {
public:
    using Failed = std::function<void(bool isBusy)>;
    FirstSync(std::function<void()> finished, Failed failed)
        : finished_(std::move(finished)), failed_(std::move(failed)) {}

    void start();
    void resume();

private:
    struct Table {
        data::SyncedTable synced;
        Json status;  // as stored: its state and its counters

        int count(const char* what) const;
        void count(const char* what, std::size_t more);
        void store() const;
    };
    struct Phase;
    static const Phase phases[];

    void failed(const Json* refusal) override;
    void begun(const Json& reply);
    void countRows();
    void goOn();
    bool askFor(Table&);
    void taken(Table&, const Json& reply);

    struct Progress {
        int done = 0, all = 0;
    };
    Progress pictures() const;  // none, unless they are exchanged now
    Progress howFar() const;
    void showProgress();

    void logWhatIsUnanswered();
    void complete();
    void completed(const Json& reply);

    // What a phase sends for a table. Empty: there is nothing left to send.
    std::optional<std::string> rowStates(const Table&);
    std::optional<std::string> nothing(const Table&);
    std::optional<std::string> acknowledged(const Table&);
    std::optional<std::string> wantedRows(const Table&);

    // What a phase does with the reply. true: the table has finished it.
    bool statesArrived(Table&, const Json& reply);
    bool compared(Table&, const Json& reply);
    bool deleteRows(Table&, const Json& reply);
    bool rowsArrived(Table&, const Json& reply);
    bool storeRows(Table&, const Json& reply);
    bool takeEach(Table&, const Json& list, const char* name, const char* counter,
                  const std::function<bool(const Json&)>& take);

    std::vector<Table> tables_;
    std::size_t phase_ = 0, table_ = 0;
    std::pair<bool, int> counted_{true, 0};  // what the progress counts: whether states, and how many
    std::int64_t lastRowIdRead_ = 0;
    int statesRead_ = 0;
    // From the last reply for the same table: what to acknowledge, or what the service wants.
    Json last_ = Json::array();
    std::function<void()> finished_;
    Failed failed_;
};

}  // namespace cloud
