/*
 * Builds the home screen and keeps it in step with the set-up, the cloud and the shots. The
 * constructor creates the lasting parts, with buttons taken from a table. Opening the scene
 * refreshes them and connects to changes through the scene's scope; once it shows, it also watches
 * for shots, and on hiding it drops the watcher and its tabs. The sponsors' strip is replaced at
 * each refresh, before the layout, since the groups are placed below it.
 */
#include "menu/SceneMenu.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "app/look/frames.h"
#include "app/routes/analysis.h"
#include "app/routes/equipment.h"
#include "app/routes/events.h"
#include "app/routes/journal.h"
#include "app/routes/social.h"
#include "app/switches.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/storage/BuildSettings.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/queries.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "matches/invites/showNotifications.h"
#include "menu/about/gotoAbout.h"
#include "menu/cloud/joinCloud.h"
#include "menu/databaseReset.h"
#include "menu/experiments/StatusLine.h"
#include "menu/experiments/XDExWidgetRoot.h"
#include "menu/gotoUnscoredShots.h"
#include "platform/events.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "scoring/timer/gotoTimer.h"

namespace {

void shoot(Scope&) {
    notices().playSound("startGame");
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
}

void shootFavorite(Scope&) {
    notices().playSound("startGame");
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.favorite = true}});
}

void openAnalysis(Scope&) {
    goForward(route::SceneAnalysis{.archer = db().currentUserUUID});
}

void openGallery(Scope&) {
    goForward(route::SceneMedia{.archerUUID = db().currentUserUUID});
}

bool isForArchers() {  // a coach shoots without a setup, and is related to archers alone
    return edition() == Edition::Archer;
}

bool isForCoaches() {
    return edition() == Edition::Coach;
}

// The two functions below fix the type, as an action in the table gets the menu's scope and no
// other argument.
void showRelations(XEnumUserType type) {
    goForward(route::SceneManageRelationships{.userUUID = db().currentUserUUID, .userType = type});
}

void showCoaches(Scope&) {
    showRelations(XEnumUserType::COACH);
}

void showArchers(Scope&) {
    showRelations(XEnumUserType::ARCHER);
}

void openAcademy(Scope&) {
    goForward(route::SceneAcademy{.archerUUID = db().currentUserUUID});
}

// One entry of the table from which the rows are built, in the order of the table. Actions and
// tests are plain functions, which keeps the table constexpr. A name may come twice, as "ARCHERS"
// does with a caption for each edition, provided that the tests exclude each other; otherwise both
// would stand in the row.
struct Button {
    int row;           // has room for five
    const char* name;  // in the catalogue of buttons
    ui::Color color;   // none: that of the catalogue
    const char* captionKey;
    void (*action)(Scope& menu);
    bool (*isOffered)() = [] { return true; };
};
// clang-format off
constexpr Button buttons[] = {
    {1, "SHOOT",         "QEL_GREEN",  "shoot",                         shoot},
    {1, "FAVORITE_PLUS", {},           "sceneFavoritesTitle",           shootFavorite},
    {1, "BLANKBALE",     {},           "unscoredShotsTaken",            gotoUnscoredShots, isForArchers},

    {2, "ANALYSIS",      "QEL_ORANGE", "analysis",                      openAnalysis},
    {2, "SUMMARY",       "QEL_ORANGE", "recentActivityTitle",           showRecentActivity, utilsCloudState::hasService},
    {2, "GALLERY",       "QEL_ORANGE", "media",                         openGallery},
    {2, "STOPWATCH",     "QEL_ORANGE", "timer",                         gotoTimer},
    {2, "EXPERIMENTS",   {},           "button_experiments",            gotoExperiments, gShowDebugging},

    {3, "COACH",         "QEL_GREEN",  "sceneCloudManageCoaches_title", showCoaches, isForArchers},
    {3, "ARCHERS",       "QEL_GREEN",  "sceneCloudManageFriends_title", showArchers, isForArchers},
    {3, "ARCHERS",       "QEL_GREEN",  "sceneCloudManageArchers_title", showArchers, isForCoaches},
    {3, "LEARNING",      {},           "academy_Title",                 openAcademy, gShowQELAcadamy},
    {3, "NOTIFICATIONS", {},           "notifications",                 showNotifications},
};
// clang-format on

constexpr double groupMargin = 5, titleBottom = 50, sponsorsTop = titleBottom - 16;
// Shown by refresh() and hidden by willHide(). Both go through this list, so a tab added here is
// also taken down.
constexpr QuickTab ownTabs[] = {QuickTab::SETUP, QuickTab::SPONSORS};

}  // namespace

// Building the groups also registers their badges, so these are complete before open() starts to
// count. The groups and the join button get no position here; updateLayout() gives them one.
SceneMenu::SceneMenu() {
    view->add(createBackground());
    addTitle();
    addSetupButton();
    shootGroup_ = addGroup(gtlate("buttonOverlays/shoot", "png"), {1, 2}, styles::buttonBoxStyle);
    cloudGroup_ = addGroup("buttonOverlays/qelCloudLarge.png", {3}, styles::transparent);
    addJoinButton();
    addShotCounter();
    addAboutIcon();
}

void SceneMenu::open(const route::SceneMenu&) {
    refresh();
    badges_.follow(scope_);
    // Which state was set doesn't matter: the cloud's state decides which parts are visible, and
    // also how the counter is worded.
    deviceStateSet.connect(scope_, [this](const std::string&) {
        updateLayout();
        updateShotsSubText();
    });
    if (sharedSettings::setupComplete.get()) showAboutOfNewVersion(scope_);  // which would cover the set-up
    // The rest is for debugging alone. A step that everybody needs belongs above this line.
    if (!gShowDebugging()) return;
    const auto status = view->add(std::make_shared<menu::StatusLine>());
    status->moveTo(ui::screen().left, ui::screen().top);
    // Only the deleter of this hold matters: it takes the status line away when the scope lets go.
    // Without it, another call of open() would put a second line on the same view.
    scope_.keep(Hold(nullptr, [status](void*) { status->remove(); }));
}

void SceneMenu::didShow() {
    shotsTaken.connect(scope_, [this] { updateShotsSubText(); });
    databaseOpened.connect(scope_, [this] { updateShotsSubText(); });  // it may be a restored one
    // The archer may be shooting with another device. Every record counts, as a deletion names only the
    // event.
    otherDevices_.emplace(
        RecordWatcher::Options{.concerns = [](const RecordChange&) { return true; },
                               .changed = [this](bool /*wasDeletion*/) { updateShotsSubText(); }});
}

// Ends what isn't tied to the scope: the watcher, which would otherwise go on updating the counter
// of a hidden menu, and the tabs that refresh() has shown.
void SceneMenu::willHide() {
    otherDevices_.reset();
    for (const QuickTab tab : ownTabs) gQuickTabs().hideTab(tab);
}

// Until the menu has entered, the key does nothing here and is reported as unhandled. After that
// it quits the app.
bool SceneMenu::handleBackKeyReleased() {
    if (!hasEntered()) return false;
    notices().playSound("backButton");
    ui::quit();
    return true;
}

void SceneMenu::addTitle() {
    const bool hasBadge = utilsCloudState::hasService();
    const ui::NodeRef title =
        view->add(createTitleImage(hasBadge ? "imgs/menuTitleBesideBadge.png" : "imgs/menuTitle.png"));
    if (!debugEnabled()) return;
    // Each tap is reported as handled, but only the second of a pair offers the reset. The
    // callback lets the menu refresh itself, since a reset can take it back to the state before
    // the set-up.
    title->onTap([this](const ui::Tap& tap) {
        if (tap.count == 2) offerDatabaseReset(scope_, [this] { refresh(); });
        return true;
    });
}

void SceneMenu::addSetupButton() {
    // A press is ignored until the menu has entered, as with the buttons of the groups.
    const auto begin = [this] {
        if (!hasEntered()) return;
        goForward(route::SceneSetupInitial{});
    };
    setupButton_ = view->add<XDMenuButton>({.buttonTitle = tr("sceneMenuSetupFatText"),
                                            .releaseAction = begin,
                                            .size = MenuButton::isFat,
                                            .backgroundColor = "BUTTON_BGCOLOR_DGREEN",
                                            .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                            .fontSize = 30,
                                            .xTextOffset = -18,
                                            .icon = "icons/iconTools",
                                            .iconXOffset = -10});
    setupButton_->name = "FIRST_SETUP";
    setupButton_->moveTo(screenCentre().x - setupButton_->measure().w / 2, 190);
}

// Its origin is the middle of its top edge.
Ptr<XD> SceneMenu::addGroup(const std::string& title, std::initializer_list<int> rows, const Frame& frame) {
    constexpr ui::Size heading{195, 30};
    // The rows are built first, because the column needs its width when it is created. That is the
    // width of the widest row, but at least the 195 of the heading.
    std::vector<Ptr<XD>> shownRows;
    double width = heading.w;
    for (const int row : rows) {
        shownRows.push_back(buttonRow(row, frame));
        width = std::max(width, shownRows.back()->measure().w);
    }
    const auto column = std::make_shared<XDLayoutVertical>(XDLayoutVertical::Options{
        .maxWidth = width, .yItemGap = 4, .alignmentHorizontally = XDLayoutVertical::center});
    column->appendItem(ui::image({.file = {title}, .at = {0, 0, ui::TopLeft}, .size = heading}));
    for (const auto& row : shownRows) column->appendItem(row);

    // The box behind the column is larger by the margin on each side. A column of 290 by 150 gets
    // a box of 300 by 160 that begins at y = -5, and is itself moved to x = -145, so that the
    // group can be placed by its middle.
    const ui::Size size = column->measure();
    const auto group = view->add<XD>({});
    group->add(ui::box({.at = {0, -groupMargin, ui::Top},
                        .size = {size.w + 2 * groupMargin, size.h + 2 * groupMargin},
                        .corner = 5,
                        .fill = {"BLACK", .1}}));
    group->add(column)->moveTo(-size.w / 2, 0);
    return group;
}

Ptr<XD> SceneMenu::buttonRow(int number, const Frame& frame) {
    constexpr double gap = 8;  // also at the sides: a row is measured with a gap after its last item
    constexpr double heightWithSponsors = 560;  // below it their strip takes the room of the captions
    // With sponsors a screen 480 high has no captions, and one of 560 has them; without sponsors
    // both do. This is decided once, while the menu is built.
    const bool hasCaptions = buildSettings().sponsors.empty() || ui::screen().height >= heightWithSponsors;
    const auto row = std::make_shared<XDLayoutHorizontal>(
        XDLayoutHorizontal::Options{.box = {.padLeft = gap, .padRight = gap, .padTop = gap, .padBottom = gap},
                                    .frameStyle = frame,
                                    .xItemGap = gap});
    for (const Button& button : buttons) {
        // Also asked only while the menu is built: a button whose condition changes later won't
        // come or go until there is a new menu.
        if (button.row != number || !button.isOffered()) continue;
        // Captures the entry by reference, which stays valid because the table is static. A loop
        // over copies would leave the reference dangling.
        const auto act = [this, &button] {
            if (hasEntered()) button.action(scope_);
        };
        constexpr double edge = 50;
        const auto shown = XDButton::getButton(button.name, act,
                                               {.size = edge,
                                                .color = button.color,
                                                .caption = tr(button.captionKey),
                                                .showCaption = hasCaptions});
        // What goes into the row is the button wrapped with its badges. The wrapper is as large as
        // the button, so the row is as wide with badges as without.
        row->appendItem(badges_.on(shown, button.name, edge), {.y = gap});
    }
    return row;
}

void SceneMenu::addJoinButton() {
    joinButton_ = view->add<XDMenuButton>({.buttonTitle = tr("sceneMenu_qeCloudJoinBeta"),
                                           .releaseAction = [this] { gotoQECloudUpgrade(scope_); },
                                           .size = MenuButton::isFat,
                                           .backgroundColor = "RED_DARK",
                                           .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                           .font = ItalicFontName,
                                           .fontColor = "WHITE",
                                           .fontSize = 12,
                                           .xTextOffset = 60,
                                           .maxTextWidth = 120,
                                           .textImage = "qelCloudJoin"});
    joinButton_->name = "JOIN_CLOUD";
}

// The counter starts without text, and refresh() takes that as the sign that the shots have yet to
// be counted for the first time.
void SceneMenu::addShotCounter() {
    const ui::Place bottom{screenCentre().x, ui::screen().top + ui::screen().height - 2, ui::Bottom};
    shotCounter_ =
        view->add(ui::text({.at = bottom, .font = ItalicFontName, .fontSize = 11, .color = "GRAY_DARK"}));
}

void SceneMenu::addAboutIcon() {
    constexpr double inset = 17;
    const ui::Area screen = ui::screen();
    const ui::NodeRef icon =
        view->add(ui::image({.file = {"icons/infoIcon.png"},
                             .at = {screen.left + inset, screen.top + screen.height - inset},
                             .size = ui::Size{30, 30}}));
    icon->name = "ABOUT";
    icon->hint = tr("about");
    ui::onRelease(*icon, [this] { gotoAbout(scope_); });
}

// Brings everything in line with the set-up and the cloud, on opening and after a reset of the
// database. The strip of sponsors comes before the layout, which measures it. While the set-up is
// incomplete it stops after hiding the tabs, so the shots aren't counted.
void SceneMenu::refresh() {
    updateSponsors();
    updateLayout();
    if (!sharedSettings::setupComplete.get()) {
        withoutTabs_ = gQuickTabs().hide();
        return;
    }
    // With ten years of shots, counting them takes longer than all else here, so it waits. Not the first
    // time: only while the app starts can it offer to open a damaged database again.
    if (shotCounter_->text().empty())
        updateShotsSubText();
    else
        scope_.afterOpen(0, [this] { updateShotsSubText(); });
    XDQuickTabHolder::createSingleton();
    for (const QuickTab tab : ownTabs) gQuickTabs().showTab(tab);
    // Lets go of the hiding begun in the branch above, once this menu's own tabs are in place. If
    // nothing was held, this does nothing.
    withoutTabs_.reset();
}

void SceneMenu::updateSponsors() {
    // The member is emptied before the old strip is removed, so it doesn't go on pointing at a
    // removed one. Before the set-up is complete it stays empty, and updateLayout() then measures
    // from the title.
    if (sponsors_) std::exchange(sponsors_, nullptr)->remove();
    if (!sharedSettings::setupComplete.get()) return;
    sponsors_ = view->add(std::make_shared<menu::SponsorStrip>());
    sponsors_->moveTo(screenCentre().x, ui::screen().top + sponsorsTop);
}

void SceneMenu::updateLayout() {
    const bool isSetUp = sharedSettings::setupComplete.get();
    const bool isInCloud = utilsCloudState::isActiveMaster();
    setupButton_->visible(!isSetUp);
    for (const ui::NodeRef& part : {ui::NodeRef(shootGroup_), ui::NodeRef(shotCounter_)})
        part->visible(isSetUp);
    cloudGroup_->visible(isSetUp && isInCloud);
    // Being in the cloud rules out joining, so the cloud group and the join button can't both
    // show. Without a service and outside the cloud neither does.
    const bool canJoin = !isInCloud && utilsCloudState::hasService();
    joinButton_->visible(isSetUp && canJoin);

    // On a small phone with sponsors the groups move closer, so that the counter stays free. What stands
    // alone moves down towards the thumb.
    constexpr double widestGap = 25, counterRoom = 18;
    const double sponsors = sponsors_ ? sponsors_->bottom() : 0;
    // The lower end of what stands above the groups. A strip that ends at 60 gives 34 + 60 = 94
    // below the top of the screen; with no strip, or an empty one, it is the title's 50.
    const double above = ui::screen().top + (sponsors > 0 ? sponsorsTop + sponsors : titleBottom);
    const double floor = ui::screen().top + ui::screen().height - counterRoom;
    const double shootHeight = shootGroup_->extent().h;
    // The height left over once the groups that show are taken off, shared out as three equal
    // gaps: above, between and below. With 550 for the floor, 50 above and groups of 200 and 120,
    // the air is 180 and a third is 60, cut to 25. With a floor of 462 and 94 above, the air is 48
    // and the gap 16. The shoot group alone isn't cut: 550 - 50 - 200 = 300 gives 100.
    const double air = floor - above - shootHeight - (isInCloud ? cloudGroup_->extent().h : 0);
    const double gap = canJoin ? widestGap : isInCloud ? std::min(widestGap, air / 3) : air / 3;
    const double below = above + gap + shootHeight;
    // A group's origin lies below the upper edge of its box by the margin, so adding the margin
    // puts that edge exactly one gap below what is above. The join button is placed by its left
    // edge instead, hence the half width taken off.
    shootGroup_->moveTo(screenCentre().x, above + gap + groupMargin);
    cloudGroup_->moveTo(screenCentre().x, below + gap + groupMargin);
    joinButton_->moveTo(screenCentre().x - joinButton_->measure().w / 2, below + 10);
}

void SceneMenu::updateShotsSubText() {
    const ShotCounts counts = getShotCounts();
    // While the device is joining, the text has the total alone and the count of the last seven
    // days is left out.
    if (utilsCloudState::standing() == utilsCloudState::Standing::Joining)
        return shotCounter_->text(tr("sceneMenu_shotsBeforeSync", shownCount(counts.total)));
    // Coaches with a cloud service read another text around the same two numbers.
    const bool hasArchers = edition() == Edition::Coach && utilsCloudState::hasService();
    shotCounter_->text(tr(hasArchers ? "sceneMenu_shotCountsCoach" : "sceneMenu_shotCounts",
                          shownCount(counts.total), shownCount(counts.lastSevenDays)));
}
