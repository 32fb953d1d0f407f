#pragma once

#include "app/routes/matches.h"
#include "base/json.h"
#include "data/enums.h"
#include "display/scenes/PaperScene.h"
#include "model/scoring/RoundOptions.h"

class AddRow;
class XDPickerBrowserTournament;
class XDisplaySortingText;
class XLogicTournament;

// Lists the tournaments that the cloud service has for an archer, with their matches. A match with friends
// can be started here, too.
class SceneFindMatch final : public PaperScene<route::SceneFindMatch> {
public:
    SceneFindMatch();
    void open(const Route&) override;
    void didHide() override;

private:
    void fetchTournamentsFromCloud();
    void renderTournamentList(std::vector<Ptr<XLogicTournament>>);
    void reorderTournaments();

    void chooseCategory();
    void buildNewTournament(XEnumCategoryType);

    Ptr<AddRow> newMatch_;
    Ptr<XDisplaySortingText> sortingText_;
    Ptr<XDPickerBrowserTournament> browser_;
    bool hasAnswer_ = false;  // since the scene was opened
    Uuid archer_;
};
