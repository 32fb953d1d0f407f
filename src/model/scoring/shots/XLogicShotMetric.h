#pragma once

#include "data/enums.h"
#include "model/scoring/ScoredRecord.h"

namespace model {

struct MetricValues {
    std::optional<double> floatMetric{};  // how many seconds the shot took
    std::optional<int> intMetric{};       // its place in the order of shooting, or 1 to 5 stars
};

}  // namespace model

// A measurement of a shot, created by `XLogicShot::createOrUpdateShotMetric`.
class XLogicShotMetric final : public ScoredRecord, public model::MetricValues {
public:
    const char* table() const override { return "shotMetric"; }
    void save() override;  // does nothing while the database is closed

    std::string getHeadingString() const { return getDisplayString(metricTypeEnum); }
    std::string getValueString() const;

    Uuid shotUUID;
    XEnumMetricType metricTypeEnum = XEnumMetricType::SEQUENCE_OF_SHOT;

protected:
    void columns(Columns&) override;
};
