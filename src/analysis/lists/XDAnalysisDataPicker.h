#pragma once

#include "analysis/lists/XDPickerItemReport.h"

class XDPickerVertical;
class XLogicRound;
class XLogicSet;

namespace analysis {

struct Selected {  // gets a report about its shots alone; if both are given, the round
    Ptr<XLogicRound> round{};
    Ptr<XLogicSet> endSet{};
};

}  // namespace analysis

// An archer's reports of one kind, in the archer's own order. Reports whose shots have changed are counted
// again, one in each frame, beginning with the cards in view.
class XDAnalysisDataPicker final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<const analysis::ReportKind*> kind;
    };
    explicit XDAnalysisDataPicker(const Options&);

    using Selected = analysis::Selected;
    // Without the latest changes, fetches them once the cards in view are drawn.
    void initializeState(const Uuid& archer, const Ptr<reports::ReportManager>&,
                         const std::optional<analysis::ReportKind::LatestChanges>&, const Selected& = {});
    void assertReport(const Ptr<XLogicReport>&);  // adds a new report at the top
    void suspend();

    ui::Size measure() const override { return {options_.maxWidth, options_.maxHeight}; }

private:
    using Card = XDPickerItemReport;

    void load(const Selected&);
    void findUncounted(const analysis::ReportKind::LatestChanges&);
    void addReportOf(const Selected&, analysis::ReportKind::Reports&) const;
    Ptr<Card> cardOf(const Ptr<XLogicReport>&) const;
    void renumber();
    void moved(Card&);
    void erase(Card&);

    void countOneMore();

    void offerInitialReports();
    void createInitialReports();

    const Options options_;
    Ptr<Card::Host> host_;
    Ptr<XDPickerVertical> picker_;  // nullptr: nothing has been loaded yet
    std::vector<Ptr<Card>> uncounted_;
    std::weak_ptr<Card> lastCounted_;
    bool knowsChanges_ = false;
    Timer counting_{};
    ui::NodeRef offer_;
};
