#pragma once

#include <map>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/routes/journal.h"
#include "app/routes/matches.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "app/routes/social.h"

class XDQuickTab;

// In the order of their slots, from the lowest up. A test taps it as "#ENDSETCONFIG".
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

// The column of thumbs at the right edge, over every scene. The lowest are the edition's own, and stay. A
// scene adds its tabs when it shows, and takes them away when it hides.
class XDQuickTabHolder final : public XDLayoutVertical {
public:
    XDQuickTabHolder();
    static void createSingleton();  // gives the column the edition's own tabs, unless it has them

    // Each takes the place of a tab of its kind. A route with a record wants that after every reload.
    void assertEndSetConfigTab(route::XDWidgetEndSetConfig, std::function<void()> onExit = {});
    void assertEndSetSummaryTab(route::XDWidgetSummaryEndSet);
    void assertEndSetMediaTab(route::XDWidgetEndSetMedia);
    // With a count of what is unread.
    void assertMatchMessagesTab(route::XDWidgetMessages, const std::string& subtitle);
    void assertMatchStandingsTab(route::XDWidgetMatchStandings);
    void assertTeamScoringConfigTab(route::XDWidgetTeamScoringConfig);
    void assertManageArcherMessageArchersTab(route::XDWidgetManageMessageArchers);
    void assertManageArcherGroupsTab(route::XDWidgetManageArcherGroups);

    // Without such a tab they do nothing.
    void deassertTab(QuickTab);  // closes its pop-up first
    void showTab(QuickTab);
    void hideTab(QuickTab);
    void changeTabImage(QuickTab, const std::string& imagePath);
    void setEndHasPicture(bool);   // chooses the thumb of ENDSETMEDIA
    void activateTab(QuickTab);    // as a touch does
    bool deactivateTab(QuickTab);  // closes its pop-up; false: none was open

    // The column stays away while any of the answers is held: `scope_.keep(gQuickTabs().hide())`.
    [[nodiscard]] std::shared_ptr<void> hide();

private:
    struct Content {
        std::function<Ptr<Component>(double width, double height)> panel;
        std::optional<Uuid> archer{};  // whose picture the header shows; none: the current user's
        std::function<void()> onExit{};
        std::string subtitle{};
    };
    void assertTab(QuickTab, Content);
    Ptr<XDQuickTab> find(QuickTab) const;
    void fadeIn();
    void updateTabMessageCount(const Uuid& match);

    std::map<QuickTab, Ptr<XDQuickTab>> tabs_;
    std::weak_ptr<void> hidden_;
    Timer fade_{};
    Scope matchChat_;  // while its tab is there
    int unreadMessages_ = 0;
};

XDQuickTabHolder& gQuickTabs();  // empty until a tab is added
