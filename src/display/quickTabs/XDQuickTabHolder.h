#pragma once

#include <map>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/routes/journal.h"
#include "app/routes/matches.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "app/routes/social.h"

class XDQuickTab;

// In the order in which they stand, from the lowest up. Tests tap them by name: "#ENDSETCONFIG".
enum class QuickTab {
    JOURNAL,
    EQUIPMENT,
    SETUP,
    SPONSORS,
    ENDSETCONFIG,
    ENDSETSUMMARY,
    MATCHMESSAGES,
    MATCHSTANDINGS,
    ENDSETMEDIA,
    TEAMSCORINGCONFIG,
    MESSAGEARCHERS,
    MANAGEARCHERGROUPS
};

// The column of thumbs at the right edge, over every scene. The lowest belong to the edition and always stay.
// A scene adds its own tabs when it shows, and removes them when it hides.
class XDQuickTabHolder final : public XDLayoutVertical {
public:
    XDQuickTabHolder();
    static void createSingleton();  // adds the tabs of the edition, unless they are there already

    // While a coach scores an archer, the journal's tab holds the notes on that archer; none, or the user:
    // the user's own journal again.
    void assertJournalTab(const std::optional<Uuid>& archer = {});

    // Each replaces the tab of the same kind. To be called again after records were loaded anew, if the route
    // holds one.
    void assertEndSetConfigTab(route::XDWidgetEndSetConfig, std::function<void()> onExit = {});
    void assertEndSetSummaryTab(route::XDWidgetSummaryEndSet);
    void assertEndSetMediaTab(route::XDWidgetEndSetMedia);
    // This one shows the number of unread messages.
    void assertMatchMessagesTab(route::XDWidgetMessages, const std::string& subtitle);
    void assertMatchStandingsTab(route::XDWidgetMatchStandings);
    void assertTeamScoringConfigTab(route::XDWidgetTeamScoringConfig);
    void assertManageArcherMessageArchersTab(route::XDWidgetManageMessageArchers);
    void assertManageArcherGroupsTab(route::XDWidgetManageArcherGroups);

    // These do nothing if there is no such tab.
    void deassertTab(QuickTab);  // closes its pop-up first
    void showTab(QuickTab);
    void hideTab(QuickTab);
    void changeTabImage(QuickTab, const std::string& imagePath);
    void setEndHasPicture(bool);   // chooses the thumb of ENDSETMEDIA
    void activateTab(QuickTab);    // as a touch does
    bool deactivateTab(QuickTab);  // closes its pop-up; false: none was open

    // The column is hidden while anybody holds one of the results: `scope_.keep(gQuickTabs().hide())`.
    [[nodiscard]] std::shared_ptr<void> hide();

private:
    struct Content {
        std::function<Ptr<Component>(double width, double height)> panel;
        std::optional<Uuid> archer{};  // whose picture the header shows; none: the current user's
        std::function<void()> onExit{};
        std::string title{}, subtitle{};  // no title: that of the tab
    };
    void assertTab(QuickTab, Content);
    Ptr<XDQuickTab> find(QuickTab) const;
    void fadeIn();
    void updateTabMessageCount(const Uuid& match);

    std::map<QuickTab, Ptr<XDQuickTab>> tabs_;
    std::optional<Uuid> notesOn_;  // an archer
    std::weak_ptr<void> hidden_;
    Timer fade_{};
    Scope matchChat_;  // while its tab is there
    int unreadMessages_ = 0;
};

XDQuickTabHolder& gQuickTabs();  // empty until a tab is added
