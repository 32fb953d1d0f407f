#pragma once

#include "app/routes/rounds.h"
#include "platform/widgets.h"
#include "rounds/summaries/SummaryPage.h"

namespace rounds {

// A round or an end-set on two tabs: where its arrows struck, and its tables. Each summary opens on the tab
// that was chosen last.
class TabbedSummary : public XD {
public:
    TabbedSummary(SummarySubject, ui::Size room);

private:
    struct Tab {
        std::string id, title;
        void (TabbedSummary::*fill)(SummaryPage&);
        ui::NodeRef plate{}, label{};
        Ptr<ui::ScrollView> area{};
        Ptr<SummaryPage> page{};  // made when it is first shown
    };
    void draw(Tab&, double centre);
    void choose(Tab&);
    void show(Tab&);
    void build(Tab&);
    void createPlot(SummaryPage&);
    void createMetrics(SummaryPage&);

    SummarySubject subject_;
    ui::Size room_;
    Tab plot_, metrics_;
};

}  // namespace rounds
