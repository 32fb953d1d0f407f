#include "rounds/summaries/SummarySubject.h"

#include "model/equipment/XLogicEquipConfig.h"
#include "model/people/XLogicUser.h"

namespace rounds {

SummarySubject::SummarySubject(const Record& record, const Uuid& archer) : archer_(archer) {
    if (const auto* endSet = std::get_if<Ptr<XLogicSet>>(&record)) endSet_ = *endSet;
    round_ = endSet_ ? endSet_->round() : std::get<Ptr<XLogicRound>>(record);
}

Ptr<XLogicRound> SummarySubject::round() const {
    const auto stored = round_->event() ? XLogicRound::fetchRoundIfExists(round_->uuid) : nullptr;
    return stored ? stored : round_;
}

Ptr<XLogicSet> SummarySubject::endSet() const {
    const auto stored = round()->findEndSetWithUUID(endSet_->uuid);
    return stored ? stored : endSet_;
}

Ptr<TotalledRecord> SummarySubject::record() const {
    if (isWholeRound()) return round();
    return endSet();
}

std::vector<Ptr<XLogicSet>> SummarySubject::endSets() const {
    return isWholeRound() ? round()->endSets() : std::vector{endSet()};
}

bool SummarySubject::canPlot() const {
    return isWholeRound() ? round()->canShowFace() : endSet()->entryTypeEnum == XEnumEntryType::TARGET;
}

GroupThresholds SummarySubject::thresholds() const {
    const auto archer = XLogicUser::fetchIfExists(archer_);
    return archer ? GroupThresholds::of(*archer) : GroupThresholds{};
}

std::optional<int> SummarySubject::quiverMax() const {
    const auto archer = XLogicUser::fetchIfExists(archer_);
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    const auto quiver = setup ? setup->quiver() : nullptr;
    return quiver ? std::optional(quiver->arrowCount) : std::nullopt;
}

}  // namespace rounds
