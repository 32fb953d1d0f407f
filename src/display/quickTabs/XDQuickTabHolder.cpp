/*
 * Keeps the column of thumbs in which each tab opens a pop-up around a panel built by the
 * navigation. The assert methods turn a route into a Content and hand it to assertTab, which
 * removes the tab of that kind, takes the fixed looks from kinds and inserts a new thumb at the
 * place its enum value gives. tabs_ is the register they share: the calls that show, hide, change
 * or close a tab look it up there. The chat tab also owns a record subscription and an unread
 * count, which end with it. Hiding the whole column is shared through a token, and the column
 * returns when the last holder lets go.
 */
#include "display/quickTabs/XDQuickTabHolder.h"

#include "app/Navigation.h"
#include "app/routes/equipment.h"
#include "app/routes/journal.h"
#include "app/routes/menu.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/signals.h"
#include "display/panels/XDSceneHeader.h"
#include "display/quickTabs/XDQuickTab.h"
#include "model/people/XLogicMessage.h"
#include "model/people/conversations.h"
#include "platform/screen.h"
#include "platform/transitions.h"

namespace {

constexpr double fadeMs = 500;
constexpr char thumbWithoutPicture[] = "slideTabs/sliderThumbPicture.png";
constexpr char thumbWithPicture[] = "slideTabs/sliderThumbPictureHas.png";

// What stays the same for a kind of tab whatever it holds. Each QuickTab needs a row in kinds,
// because assertTab dereferences the result of its search without a test. The order of the rows
// does not matter there.
struct Kind {
    QuickTab tab;
    const char *name, *thumb, *titleKey;
    bool dontExitOnMenuSuspend = false;  // while its pop-up is open
};
// clang-format off
constexpr Kind kinds[] = {
    {QuickTab::JOURNAL,       "JOURNAL_TAB",   "slideTabs/sliderThumbJournal.png",   "journal_title", true},
    {QuickTab::EQUIPMENT,     "EQUIPMENT",     "slideTabs/sliderThumbBowArrows.png", "xdEquipmentSliderPanel_currentEquipment", true},
    {QuickTab::SETUP,         "SETUP",         "slideTabs/sliderSetup.png",          "setup"},
    {QuickTab::SPONSORS,      "SPONSORS",      "slideTabs/sliderSponsors.png",       "sceneSponsorsTitle"},
    {QuickTab::ENDSETCONFIG,  "ENDSETCONFIG",  "slideTabs/sliderThumbConfig.png",    "xdEndSetSliderPanel_title"},
    {QuickTab::ENDSETSUMMARY, "ENDSETSUMMARY", "slideTabs/sliderThumbSummary.png",   "xdEndSetSummarySliderPanel_title"},
    {QuickTab::MATCHMESSAGES, "MATCHMESSAGES", "slideTabs/sliderThumbMessages.png",  "matchChat"},
    {QuickTab::MATCHSTANDINGS, "MATCHSTANDINGS", "slideTabs/standings.png",          "sceneMatchSummary_title"},
    {QuickTab::ENDSETMEDIA,   "ENDSETMEDIA",   thumbWithoutPicture,                  "xdSliderPanelPicture_title"},
    {QuickTab::TEAMSCORINGCONFIG,  "TEAMSCORINGCONFIG",  "slideTabs/sliderThumbConfig.png",   "matchOptions"},
    {QuickTab::MESSAGEARCHERS,     "MESSAGEARCHERS",     "slideTabs/sliderThumbMessages.png", "sceneOverlayMessage_composeToGroup"},
    {QuickTab::MANAGEARCHERGROUPS, "MANAGEARCHERGROUPS", "slideTabs/sliderThumbGroups.png",   "groups"},
};
// clang-format on

auto panelOf(auto route) {
    // The route is captured by value, so each opening builds the panel from what the route held
    // when the tab was asserted.
    return [route](double width, double height) { return nav().panel(route, {width, height}); };
}

// For the user who is the current one when it opens.
template <auto routeFor>
Ptr<Component> usersPanel(double width, double height) {
    // routeFor is a template argument, so that each instance is a plain function whose address
    // fits into the constexpr table of standing tabs.
    return nav().panel(routeFor(db().currentUserUUID), {width, height});
}

route::XDJournal ownJournal(const Uuid& user) {
    const auto types = edition() == Edition::Coach ? fetchCoachLogEnums() : fetchLogEnums();
    return {.ownerUUID = user, .creatableTypes = journalKindsOf(types)};
}

route::XDWidgetEquipment ownEquipment(const Uuid& user) {
    return {.archerUUID = user};
}

route::XDWidgetSetup ownSetup(const Uuid& user) {
    return {.currentUserUUID = user};
}

// Takes a user it ignores, because usersPanel passes one to each route function.
route::XDWidgetSponsors allSponsors(const Uuid&) {
    return {};
}

bool always() {
    return true;
}
bool isArcherEdition() {
    return edition() == Edition::Archer;
}
bool hasSponsors() {
    return isArcherEdition() && !buildSettings().sponsors.empty();
}

// isOffered is a function, so that the edition and the build settings are asked when
// createSingleton runs.
struct StandingTab {
    QuickTab tab;
    Ptr<Component> (*panel)(double width, double height);
    bool (*isOffered)();
};
constexpr StandingTab standingTabs[] = {
    {QuickTab::JOURNAL, usersPanel<ownJournal>, always},
    {QuickTab::EQUIPMENT, usersPanel<ownEquipment>, isArcherEdition},
    // Only the menu shows these:
    {QuickTab::SETUP, usersPanel<ownSetup>, always},
    {QuickTab::SPONSORS, usersPanel<allSponsors>, hasSponsors},
};

}  // namespace

// The navigation holds the column weakly and the layer keeps it alive. If it has gone, the next
// call makes an empty one, which has no standing tabs until createSingleton is called.
XDQuickTabHolder& gQuickTabs() {
    if (nav().gQuickTabs.expired())
        nav().gQuickTabs = ui::layer(ui::Layer::Chrome).add(std::make_shared<XDQuickTabHolder>());
    return dynamic_cast<XDQuickTabHolder&>(*nav().gQuickTabs.lock());
}

XDQuickTabHolder::XDQuickTabHolder()
    : XDLayoutVertical({.box = {.maxHeight = ui::screen().height - XDQuickTab::height},
                        .maxWidth = XDQuickTab::width,
                        .layoutStyle = topBottomGroups,
                        .alignmentHorizontally = justifyLeft}) {
    // On a screen 320 wide that begins at 0, the column begins at 300, so that thumbs 20 wide end
    // exactly at the edge.
    moveTo(ui::screen().left + ui::screen().width - XDQuickTab::width, ui::screen().top);
}

// May be called again: a tab that is found is left alone, so an open pop-up stays open and a
// journal tab with notes on an archer keeps them.
void XDQuickTabHolder::createSingleton() {
    XDQuickTabHolder& column = gQuickTabs();
    for (const auto& [tab, panel, isOffered] : standingTabs)
        if (isOffered() && !column.find(tab)) column.assertTab(tab, {panel});
}

void XDQuickTabHolder::assertJournalTab(const std::optional<Uuid>& archer) {
    const Uuid& user = db().currentUserUUID;
    // The user's own id becomes none, so that the own journal has a single form to compare with
    // notesOn_.
    const auto other = archer == user ? std::nullopt : archer;
    // The test for the tab comes first, so notesOn_ changes only if there is a tab to replace. A
    // second call with the same archer gets that archer back from the exchange and returns, which
    // spares an open pop-up.
    if (!find(QuickTab::JOURNAL) || std::exchange(notesOn_, other) == other) return;
    if (!other) return assertTab(QuickTab::JOURNAL, {usersPanel<ownJournal>});
    assertTab(QuickTab::JOURNAL, {.panel = panelOf(route::XDJournal::notesOnArcher(*other, user)),
                                  .title = tr("notesOnArcher"),
                                  .subtitle = XDSceneHeader::nameUnlessOwn(*other)});
}

void XDQuickTabHolder::assertEndSetConfigTab(route::XDWidgetEndSetConfig route,
                                             std::function<void()> onExit) {
    assertTab(QuickTab::ENDSETCONFIG, {.panel = panelOf(route), .onExit = std::move(onExit)});
}

void XDQuickTabHolder::assertEndSetSummaryTab(route::XDWidgetSummaryEndSet route) {
    assertTab(QuickTab::ENDSETSUMMARY, {.panel = panelOf(route),
                                        .archer = *route.archer,
                                        .subtitle = XDSceneHeader::nameUnlessOwn(route.archer)});
}

void XDQuickTabHolder::assertEndSetMediaTab(route::XDWidgetEndSetMedia route) {
    assertTab(QuickTab::ENDSETMEDIA, {.panel = panelOf(route), .archer = *route.archerUUID});
}

void XDQuickTabHolder::assertMatchMessagesTab(route::XDWidgetMessages route, const std::string& subtitle) {
    const Uuid match = *route.toUUID;
    const auto recount = [this, match] { updateTabMessageCount(match); };
    const auto panel = [route, recount](double width, double height) {
        const auto thread = nav().panel(route, {width, height});
        recount();  // the messages are read now
        return thread;
    };
    assertTab(QuickTab::MATCHMESSAGES, {.panel = panel, .onExit = recount, .subtitle = subtitle});
    // Connected after assertTab, because replacing a chat tab clears matchChat_ there, and a
    // connection made earlier would be lost with it.
    recordChanged.connect(matchChat_, [this, recount, due = Timer::None](const RecordChange& change) mutable {
        if (!change.is<XLogicMessage>()) return;
        // Each new message restarts the wait, so messages that come in one burst lead to one
        // recount and at most one sound.
        matchChat_.cancel(due);
        due = matchChat_.afterOpen(1, recount);  // when all have come, and an open chat has read them
    });
    recount();
}

// The sound plays when the number rises: from 2 to 3 it does, from 3 to 0 it does not. A new tab
// starts from 0, so messages that are already unread sound as well. A recount during the removal
// of the tab finds none and leaves the badge alone.
void XDQuickTabHolder::updateTabMessageCount(const Uuid& match) {
    const int unread = countUnreadMatchMessages(match);
    if (unread > std::exchange(unreadMessages_, unread)) notices().playSound("newMessage");
    if (const auto tab = find(QuickTab::MATCHMESSAGES)) tab->updateCount(unread);
}

void XDQuickTabHolder::assertTeamScoringConfigTab(route::XDWidgetTeamScoringConfig route) {
    assertTab(QuickTab::TEAMSCORINGCONFIG, {panelOf(route)});
}

void XDQuickTabHolder::assertMatchStandingsTab(route::XDWidgetMatchStandings route) {
    assertTab(QuickTab::MATCHSTANDINGS, {panelOf(route)});
}

void XDQuickTabHolder::assertManageArcherMessageArchersTab(route::XDWidgetManageMessageArchers route) {
    assertTab(QuickTab::MESSAGEARCHERS, {panelOf(route)});
}

void XDQuickTabHolder::assertManageArcherGroupsTab(route::XDWidgetManageArcherGroups route) {
    assertTab(QuickTab::MANAGEARCHERGROUPS, {panelOf(route)});
}

// The pop-up's options are built at each opening, so the title is translated and the current user
// read at that time. The lambda may hold kind by reference because kinds is static, but needs its
// own copy of content.
void XDQuickTabHolder::assertTab(QuickTab which, Content content) {
    deassertTab(which);
    const Kind& kind = *std::ranges::find(kinds, which, &Kind::tab);
    const auto popup = [&kind, content] {
        return XDBlockingPopup::Options{.padding = 8,
                                        .title = content.title.empty() ? tr(kind.titleKey) : content.title,
                                        .subtitle = content.subtitle,
                                        .userUUID = content.archer.value_or(db().currentUserUUID),
                                        .contentBuilder = content.panel,
                                        .exitCallback = content.onExit,
                                        .dontExitOnMenuSuspend = kind.dontExitOnMenuSuspend};
    };
    // The map is sorted by enum value, so this counts the tabs that belong below. With JOURNAL,
    // EQUIPMENT, SETUP and MATCHMESSAGES present, ENDSETCONFIG gets 3 and stands between the last
    // two. Hidden tabs count too, since they stay in the map.
    const int tabsBelow = int(std::distance(tabs_.begin(), tabs_.lower_bound(which)));
    const auto tab = appendItem<XDQuickTab>({.imagePath = kind.thumb, .popup = popup},
                                            {.position = Position::Bottom, .at = tabsBelow});
    tab->name = kind.name;
    // The hint keeps the title of the kind, even where the pop-up has one of its own.
    tab->hint = tr(kind.titleKey);
    tabs_[which] = tab;
}

void XDQuickTabHolder::deassertTab(QuickTab which) {
    const auto tab = find(which);
    if (!tab) return;
    // Erased before the pop-up closes, so that whatever the closing calls finds no such tab, and a
    // nested deassertTab returns at once.
    tabs_.erase(which);
    tab->deactivate();  // first, so that the pop-up closes whatever it has open
    // After deactivate, because the chat's exit callback recounts and would write unreadMessages_
    // again. Clearing the scope ends the subscription and a recount that still waits.
    if (which == QuickTab::MATCHMESSAGES) {
        matchChat_.clear();
        unreadMessages_ = 0;
    }
    tab->remove();
}

void XDQuickTabHolder::showTab(QuickTab which) {
    if (const auto tab = find(which)) tab->visible(true);
}

// Unlike deassertTab, this keeps the tab registered with its content and its place, ready for
// showTab.
void XDQuickTabHolder::hideTab(QuickTab which) {
    if (const auto tab = find(which)) tab->visible(false);
}

void XDQuickTabHolder::changeTabImage(QuickTab which, const std::string& imagePath) {
    if (const auto tab = find(which)) tab->changeImage(imagePath);
}

void XDQuickTabHolder::setEndHasPicture(bool hasOne) {
    changeTabImage(QuickTab::ENDSETMEDIA, hasOne ? thumbWithPicture : thumbWithoutPicture);
}

void XDQuickTabHolder::activateTab(QuickTab which) {
    if (const auto tab = find(which)) tab->activate();
}

bool XDQuickTabHolder::deactivateTab(QuickTab which) {
    const auto tab = find(which);
    return tab && tab->deactivate();
}

Ptr<XDQuickTab> XDQuickTabHolder::find(QuickTab which) const {
    const auto known = tabs_.find(which);
    return known == tabs_.end() ? nullptr : known->second;
}

std::shared_ptr<void> XDQuickTabHolder::hide() {
    // Later callers share the token of the first, so the column stays away until the last of them
    // drops it.
    if (!hidden_.expired()) return hidden_.lock();
    scope_.cancel(fade_);
    fade_ = ui::to(scope_, *this, {.alpha = 0, .ms = fadeMs, .done = [this] { visible(false); }});
    // The token points to nothing, yet a shared_ptr made with a deleter counts its owners and runs
    // the deleter after the last. So hidden_ is tested with expired(), not against null. The weak
    // reference covers a token that outlives the column.
    const std::shared_ptr<void> held(nullptr, [this, column = weak_from_this()](void*) {
        if (!column.expired()) fadeIn();
    });
    hidden_ = held;
    return held;
}

// Cancels a running fade-out first, so that it does not go on against this one. Alpha goes back to
// 1 because the fade-out left it lower, and the new transition names only the value it starts
// from.
void XDQuickTabHolder::fadeIn() {
    scope_.cancel(fade_);
    visible(true);
    set(ui::Prop::Alpha, 1);
    fade_ = ui::from(scope_, *this, {.alpha = 0, .ms = fadeMs});
}
