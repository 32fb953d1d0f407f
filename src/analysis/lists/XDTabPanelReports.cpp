/*
 * Shows either a list of reports or a note in its place, and asks for the latest changes before it
 * fills the list. initializeState stores what to show and marks a fetch as due; the fetch starts
 * at once in a visible tab, otherwise at the next show(). A failed fetch marks itself as due again
 * after a wait.
 */
#include "analysis/lists/XDTabPanelReports.h"

#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"

using analysis::ReportKind;

XDTabPanelReports::XDTabPanelReports(const Options& options)
    : XDTabPanel({.maxWidth = options.maxWidth,
                  .maxHeight = options.maxHeight,
                  .id = options.kind->tab,
                  .name = tr(options.kind->tabKey)}),
      options_(options) {
    list_ = appendItem<XDAnalysisDataPicker>(options);
    visible(false);
}

void XDTabPanelReports::render() {
    note_ = add(newSplaination({.at = {maxWidth() / 2, maxHeight() * .3, ui::Top},
                                .width = maxWidth() - 20,
                                .fontSize = 13,
                                .align = ui::Align::Centre}));
}

void XDTabPanelReports::initializeState(const Uuid& archer, const Ptr<reports::ReportManager>& manager,
                                        const Selected& selected) {
    archer_ = archer;
    manager_ = manager;
    selected_ = selected;
    isFetchDue_ = true;
    if (visible()) updateDataPicker();
}

void XDTabPanelReports::show() {
    XDTabPanel::show();
    updateDataPicker();
}

void XDTabPanelReports::suspend() {
    asking_.clear();
    list_->suspend();
}

void XDTabPanelReports::updateDataPicker(int attempt) {
    // Taking the flag here means that a second show() without new state does not fetch again.
    if (!std::exchange(isFetchDue_, false)) return;
    asking_.clear();
    if (const char* why = manager_->whyNot()) return say(why);
    const auto take = [this](const std::optional<ReportKind::LatestChanges>& changes) {
        note_->visible(false);
        list_->visible(true);
        list_->initializeState(archer_, manager_, changes, selected_);
    };
    if (manager_->isLocal()) return take({});
    // Later attempts leave the message of fetchFailed on the screen.
    if (attempt == 1) say("newAnalysis_connecting");
    (*options_.kind)
        ->fetchChanges({*manager_, asking_, archer_, [this, attempt] { fetchFailed(attempt); }}, take);
}

void XDTabPanelReports::fetchFailed(int attempt) {
    say("xdCloudStatus_serverUnavailable");
    const ReportKind& kind = **options_.kind;
    // With 7000 for both values, the waits are 7000 ms after the first failure and 14000 ms after
    // the second. The flag must be set again, or updateDataPicker would return at its first line.
    asking_.afterOpen(kind.firstRetryMs + (attempt - 1) * kind.retriesGrowByMs, [this, attempt] {
        isFetchDue_ = true;
        updateDataPicker(attempt + 1);
    });
}

void XDTabPanelReports::say(const char* key) {
    list_->visible(false);
    note_->text(tr(key));
    note_->visible(true);
}
