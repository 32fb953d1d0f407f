/*
 * A tab panel that can be given an archer at any time, even before it is first shown, because it
 * keeps the wanted archer apart from the one its browser was built for.
 */
#pragma once

#include "XDCommon/tabs/XDTabPanel.h"
#include "base/Uuid.h"
#include "data/RecordWatcher.h"

class XDPickerBrowserTournament;
class XDisplaySortingText;

// The tab with the rounds that a coach scores for the chosen archer, and where new ones are started.
class XDTabPanelScoreArchersRounds final : public XDTabPanel {
public:
    using Dispatch = std::function<void(const Uuid& endSet, const std::optional<Uuid>& end)>;
    struct Options {
        XDTabPanel::Options tab;
        Required<Dispatch> onDispatchToEndSetCallback;
    };
    explicit XDTabPanelScoreArchersRounds(const Options& options)
        : XDTabPanel(options.tab), dispatch_(options.onDispatchToEndSetCallback) {}

    void show() override;
    void hide() override;
    // The same archer again has no effect. To force a rebuild, pass nullopt first and then the
    // archer.
    void updatePanel(const std::optional<Uuid>& archerUUID);

private:
    void render() override;
    void addArcherControls();
    void updateBrowser();
    void buildBrowser(const Uuid& archer);
    void chooseTournament();
    void addRound(const Uuid& tournament);

    const Dispatch dispatch_;
    // They differ from an update until `updateBrowser` has run, which makes them equal.
    std::optional<Uuid> currentArcherUUID_, archerOfBrowser_;
    ui::NodeRef noArcher_;
    Ptr<XD> archerControls_;
    Ptr<XDisplaySortingText> sortingText_;
    // It is nullptr until the tab has been rendered, and while no archer is chosen.
    Ptr<XDPickerBrowserTournament> browser_;
    std::optional<RecordWatcher> watcher_;  // while it shows
};
