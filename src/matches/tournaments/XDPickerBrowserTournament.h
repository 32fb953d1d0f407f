#pragma once

#include "data/settings/Setting.h"
#include "data/settings/SortOrder.h"
#include "events/EventEditor.h"
#include "matches/tournaments/XDPickerItemTournament.h"
#include "rounds/cards/CardTree.h"

class XLogicRound;

// A list of tournaments, each of which opens into its matches or, for a coach, into the rounds of an archer.
class XDPickerBrowserTournament final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::vector<Ptr<XLogicTournament>>> tournaments;  // in any order
        Required<Setting<SortOrder>> sortOrder;
        Required<Uuid> currentArcherUUID;
        std::function<void()> sortCallback{};  // after each change of the order

        // For the rounds that a coach scores. Whoever adds a round must pass it to `insertNewRound`.
        std::function<void(const Uuid& tournament)> addRoundCallback{};
        std::function<void(const Uuid& endSet, const std::optional<Uuid>& end)> onDispatchToEndSetCallback{};
        std::string whenEmpty{};
    };
    explicit XDPickerBrowserTournament(Options);

    void switchSortOrder();
    void insertNewRound(const XLogicRound&);  // opens its tournament, which need not be listed yet
    void tournamentDeleted(const Uuid&);
    void update() { tree_->update(); }    // after its records have changed
    void suspend() { tree_->suspend(); }  // while its tab is hidden
    void resume();

private:
    Ptr<XDPickerItemTournament> cardOf(const Ptr<XLogicTournament>&) const;
    void dispatch(BrowserCard&, const Uuid& endSet, const std::optional<Uuid>& end);
    void highlight(XDPickerItem& scored);  // with the cards that lead to it, and no others
    void visit(BrowserCard& leaf);

    const Options options_;
    events::EventEditor editor_;
    Ptr<const XDPickerItemTournament::Host> host_;
    Ptr<CardTree> tree_;
};
