#pragma once

#include "analysis/lists/ReportKind.h"
#include "display/cards/ContentCard.h"

class XDisplayActionTray;
class XDLayoutVertical;

// The card of a saved report. When selected, it has buttons to open and to change the report, and for a round
// type the results in each scoring style.
class XDPickerItemReport final : public ContentCard {
public:
    struct Host {  // the list that holds the card
        Required<const analysis::ReportKind*> kind;
        Required<Ptr<reports::ReportManager>> manager;
        Required<Uuid> archer;
        analysis::ReportKind::LatestChanges changes{};
        std::function<void(XDPickerItemReport&)> erase{}, moveUp{}, moveDown{};
    };
    XDPickerItemReport(Ptr<XLogicReport>, double width, Ptr<const Host>);

    const Ptr<XLogicReport>& report() const { return report_; }

    std::optional<std::int64_t> latestChange() const;  // the `maxUpdate` of its face group or round type

    // Counts only if the counts are dirty.
    void refreshReportCounts(std::function<void()> done = {}, std::function<void()> failed = {});
    bool isCounting() const { return isCounting_; }

private:
    std::string preTitle() const override { return report_->name; }
    CardContent content() override;
    void updateValues() override;
    void _assertionsForSelected() override;
    void _deassertionsForSelected() override;

    CardContent::Part analysisButton();
    CardContent::Part reportButtons();
    bool isReportingEnabled() const;
    void openTray();
    void showStyles();
    Ptr<XDLayoutVertical> styleRows();

    void showReport();
    void showResults();
    void showGraphOf(const Uuid& scoringStyle);
    void showRoundsOf(const Uuid& scoringStyle);
    void changeAnalysis();
    void configure();
    void countAnew(std::function<void()> done, std::function<void()> failed);
    void rename();
    void askToDelete();

    Ptr<XLogicReport> report_;
    Ptr<const Host> host_;
    std::weak_ptr<XDisplayActionTray> tray_;
    bool isCounting_ = false;
    Scope recount_;  // while the archer changes the options
};
