/*
 * Shows a subject on two tabs, one with the plot and one with the score cards, under a row of send
 * buttons. Each tab has its own scrolling area, and show() makes one of them visible. A tab's page
 * is built when it is first shown and then kept, until the switch for shot groups has the plot
 * built anew. The last tab chosen is remembered in a setting.
 */
#include "rounds/summaries/TabbedSummary.h"

#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/tabs/tabLook.h"
#include "XDCommon/texts/squeeze.h"
#include "app/behindIndicator.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "platform/press.h"
#include "rounds/summaries/sendButtons.h"

using rounds::SummaryPage;
using rounds::SummarySubject;
using rounds::TabbedSummary;

namespace {

const Setting<std::string> lastSummaryTab{"lastEndSummaryTabSelected", "plot"};
constexpr double shelf = SendButtons::edge + 2 + tabHeight;  // the line that the tabs stand on

}  // namespace

TabbedSummary::TabbedSummary(SummarySubject subject, ui::Size room)
    : subject_(std::move(subject)),
      room_(room),
      plot_{"plot", tr("plot"), &TabbedSummary::createPlot},
      metrics_{"metrics", tr("metrics"), &TabbedSummary::createMetrics} {
    appendItem(sendButtons(subject_), {.x = room.w - SendButtons::width - 2});
    // The centres stand at a third and two thirds of the width. With a width of 300, they are 100
    // and 200, and plates of 94 leave a gap of 6 between the tabs.
    draw(plot_, room.w / 3);
    draw(metrics_, room.w * 2 / 3);
    add(ui::box({.at = {1, shelf, ui::Left}, .size = {room.w - 2, 2}, .fill = "ORANGE"}));
    // A stored id other than that of the metrics tab opens the plot.
    show(lastSummaryTab.get() == metrics_.id ? metrics_ : plot_);
}

void TabbedSummary::draw(Tab& tab, double centre) {
    // Made and squeezed first but added after the plate, so that the text is drawn over it.
    const auto label = ui::text(
        {.text = tab.title, .at = {centre, shelf - tabHeight / 2}, .font = BoldFontName, .fontSize = 16});
    squeeze(*label, room_.w / 3 - 18);
    tab.plate =
        add(ui::box({.at = {centre, shelf, ui::Bottom}, .size = {room_.w / 3 - 6, tabHeight}, .corner = 3}));
    // The lambda keeps a reference to the tab, which is a member, so it stays valid as long as
    // this object stays in place.
    ui::onRelease(*tab.plate, [this, &tab] { choose(tab); }, {ui::Press::OnIt});
    tab.label = add(label);
    tab.area = add(scrollingArea({1, shelf, room_.w - 2, room_.h - shelf - 2}));
}

void TabbedSummary::choose(Tab& tab) {
    // A press on the tab already shown makes no sound and stores nothing.
    if (tab.area->visible()) return;
    notices().playSound("tabButton");
    lastSummaryTab.set(tab.id);
    show(tab);
}

void TabbedSummary::show(Tab& shown) {
    for (Tab* tab : {&plot_, &metrics_}) {
        const bool isShown = tab == &shown;
        const TabLook look = tabLook(isShown);
        tab->label->fill(look.title);
        tab->plate->fill({look.plate, look.plateAlpha});
        tab->plate->line(look.outline, look.outlineWidth);
        tab->area->visible(isShown);
    }
    // Comes after the areas are switched, so the shown tab is already in front when its page is
    // being made.
    if (!shown.page) build(shown);
}

void TabbedSummary::build(Tab& tab) {
    // Also runs for a tab that already has a page, after the group switch is pressed.
    behindIndicator(scope_, [this, &tab] {
        const auto page = std::make_shared<SummaryPage>(subject_, room_.w - 2);
        (this->*tab.fill)(*page);
        // The new page is added before the old one is removed, and tab.page changes in the same
        // step. On the first build there is no old page to remove.
        if (const auto before = std::exchange(tab.page, tab.area->content().add(page))) before->remove();
    });
}

void TabbedSummary::createPlot(SummaryPage& page) {
    page.addGap(20);
    if (!subject_.canPlot()) return page.addAdvice(tr("summaryNothingToPlot", metrics_.title));
    // The switch rebuilds the plot tab alone; the tables on the other tab do not show the groups.
    page.addPlot({.diameter = 280, .centresSwitch = true, .switched = [this] { build(plot_); }});
}

void TabbedSummary::createMetrics(SummaryPage& page) {
    page.addGap(6);
    // Gives one end-set for an end-set's subject, and those of the whole round or event otherwise.
    for (const auto& endSet : subject_.endSets()) page.addEndSet(*endSet);
}
