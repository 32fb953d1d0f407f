#pragma once

#include "data/XLogicSyncable.h"
#include "data/enums.h"

namespace model {

// As much of a tournament as its events need. It is read afresh each time, and never saved.
class Tournament final : public XLogicSyncable {
public:
    static Ptr<Tournament> find(const std::optional<Uuid>&);  // or nullptr

    const char* table() const override { return "tournament"; }
    bool isCoachEvent() const { return type_ == stored(XEnumTournamentType::COACH_EVENT); }
    void eraseMatches();

    std::string name;
    std::int64_t startDate = 0;
    std::optional<Uuid> locationUUID;

protected:
    void columns(Columns&) override;

private:
    std::string type_;
};

}  // namespace model
