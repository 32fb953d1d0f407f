#pragma once

#include <functional>
#include <limits>

#include "data/sql/Query.h"
#include "reports/inside/options.h"

namespace reports {

// The SQL conditions that select the rows of `analysis` for a report. Their text consists of constants;
// `read` binds all values.
class ShotConditions {
public:
    explicit ShotConditions(const XLogicReport&);

    std::string possible() const;  // about its subject, and usable for its analysis
    std::string chosen() const;    // by all options except the comparison

    enum class Series { First, Second, Either };
    std::string in(Series) const;
    // Identifies all conditions with their values, except the moving beginning of a time window.
    std::string question() const;
    std::optional<std::int64_t> windowBegin() const { return limits_.timeLowerBound; }
    bool asksForRounds() const;
    bool asksForMetrics() const;
    bool comparesSeries() const;  // false: all shots are in the first

    // Some neighbouring rows of the table: those after `after` and up to `last`.
    struct Part {
        static constexpr char condition[] = "analysis.rowid>:afterRow AND analysis.rowid<=:lastRow";
        static constexpr int most = 4000;  // rows on its subject: a thousand take up to two milliseconds
        std::int64_t after = 0, last = std::numeric_limits<std::int64_t>::max();
        int rows = 0;
    };
    Part firstOf(const Part& within) const;
    Part lastOf(const Part& within) const;
    int countRows(const Part&) const;
    void read(const std::string& sql, const Uuid& archer, const std::function<void(const Query&)>& row,
              const Part&) const;

private:
    std::string subject() const;
    Part part(const Part& within, const char* order) const;

    const XLogicReport& report_;
    const AnalysisNeeds needs_;
    const XLogicReport::Comparison comparison_;
    const utilsLimits::Bounds limits_;
    const std::array<std::optional<Uuid>, 2> setups_;
    const std::optional<ComparedChange> change_;
    std::optional<Uuid> round_, endSet_;
    ByDimension<std::optional<std::vector<Uuid>>> filters_;
};

}  // namespace reports
