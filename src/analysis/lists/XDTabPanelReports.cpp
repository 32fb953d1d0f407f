#include "analysis/lists/XDTabPanelReports.h"

#include "XDCommon/texts/standardTexts.h"
#include "app/Messages.h"
#include "base/tr.h"
#include "data/sync/utilsCloudState.h"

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
    const auto note = [this](const char* key, double y) {
        const auto text = add(newSplaination({.text = tr(key),
                                              .at = {maxWidth() / 2, y, ui::Top},
                                              .width = maxWidth() - 20,
                                              .fontSize = 13,
                                              .align = ui::Align::Centre}));
        text->visible(false);
        return text;
    };
    connecting_ = note("newAnalysis_connecting", 30);
    unavailable_ = note("xdCloudStatus_serverUnavailable", maxHeight() * .3);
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

void XDTabPanelReports::updateDataPicker(int attempt) {
    if (!std::exchange(isFetchDue_, false)) return;
    if (manager_->isLocal()) {
        unavailable_->visible(false);
        list_->visible(true);
        return list_->initializeState(archer_, manager_, {}, selected_);
    }
    connecting_->visible(true);
    unavailable_->visible(false);
    list_->visible(false);
    const auto take = [this](const ReportKind::LatestChanges& changes) {
        connecting_->visible(false);
        list_->visible(true);
        list_->initializeState(archer_, manager_, changes, selected_);
    };
    (*options_.kind)
        ->fetchChanges({*manager_, scope_, archer_, [this, attempt] { fetchFailed(attempt); }}, take);
}

void XDTabPanelReports::fetchFailed(int attempt) {
    connecting_->visible(false);
    unavailable_->text(tr(utilsCloudState::isActiveMaster() ? "xdCloudStatus_serverUnavailable"
                                                            : "cloudAccountOnlyFeature"));
    unavailable_->visible(true);
    messages().transientWarningCancel();  // a toast that says the same, at each attempt
    if (list_->isInitializedForArcher(archer_)) return;
    const ReportKind& kind = **options_.kind;
    scope_.cancel(retry_);
    retry_ = scope_.afterOpen(kind.firstRetryMs + (attempt - 1) * kind.retriesGrowByMs, [this, attempt] {
        isFetchDue_ = true;
        updateDataPicker(attempt + 1);
    });
}
