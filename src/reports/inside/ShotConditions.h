#pragma once

#include <functional>
#include <limits>

#include "data/sql/Query.h"
#include "reports/inside/options.h"

namespace reports {

// What a report asks of the rows of `analysis`, as conditions. Their text is made of constants alone; all
// values are bound by `read`.
class ShotConditions {
public:
    explicit ShotConditions(const XLogicReport&);

    std::string possible() const;  // on its subject, and fit for its analysis
    std::string chosen() const;    // by all of its options but the comparison

    enum class Series { First, Second, Either };
    std::string in(Series) const;
    std::string question() const;  // all of this with its values, but for when a window of time begins
    std::optional<std::int64_t> windowBegin() const { return limits_.timeLowerBound; }
    bool asksForRounds() const;
    bool asksForMetrics() const;
    bool comparesSeries() const;  // else all is in the first

    // Some neighbouring rows of the table: those after `after` and up to `last`.
    struct Part {
        static constexpr char condition[] = "rowid>:afterRow AND rowid<=:lastRow";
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
