/*
 * Draws a card for one relation: portrait, name, status and unread badge, plus statistics, group
 * icons or answer buttons where they apply. The card keeps UUIDs rather than records and fetches
 * the relation and the other user again whenever it needs them, so it works with the current data.
 * Rendering creates the fixed parts, and updating the values fills them and adds or removes the
 * optional ones. Selecting the card adds a tray of actions and a shortcut to the last one used.
 * Requests go to the cloud, their replies are stored in the relation, and the card is then
 * refreshed.
 */
#include "social/relations/XDPickerItemRelation.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <ranges>

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/lists/XDPicker.h"
#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/routes/analysis.h"
#include "app/routes/cloud.h"
#include "app/routes/journal.h"
#include "app/routes/matches.h"
#include "app/routes/social.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "cloud/operations.h"
#include "data/settings/appLocalPersistence.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "display/popups/XDBlockingPopup.h"
#include "journal/entries/openJournal.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicUserGroup.h"
#include "platform/press.h"
#include "social/coach/XDCWidgetBoxArcherStats.h"
#include "social/relations/contact.h"
#include "social/shownName.h"

using social::shownName;

namespace social {

// What the card shows, depending on the type of the user and of the relation.
struct RelationKind {
    XEnumUserType user;
    XEnumRelationType relation;
    const char* name;  // part of the keys of its preferences
    double height;
    // Zero means that this kind has no statistics. It also affects the status line, which then
    // appears for fewer statuses.
    double statisticsHeight = 0;
    // True for a card in a coach's list. It turns on the group icons, the overview button and the
    // actions only a coach has.
    bool isOfCoach = false;
};

}  // namespace social

namespace {

using social::RelationKind;
using Status = XEnumRelationStatus;

// clang-format off
constexpr RelationKind kinds[] = {
    {XEnumUserType::ARCHER, XEnumRelationType::ARCHER_ARCHER, "XDPickerItemRelationArcherToArcher", 85, 60},
    {XEnumUserType::ARCHER, XEnumRelationType::ARCHER_COACH,  "XDPickerItemRelationArcherToCoach",  80},
    {XEnumUserType::COACH,  XEnumRelationType::ARCHER_COACH,  "XDPickerItemRelationCoachToArcher",  106, 60, true},
};
// clang-format on

constexpr double inset = 5, portraitSize = 50, connectionSize = 24, badgeSize = 30, iconSize = 20;
constexpr double textX = 63, statusY = 23, answersY = 36;
constexpr double handleRoom = 28, shortcutRoom = 40;  // beside the name, at the top right

// Needs both types to match, so one ARCHER_COACH relation gives a different card to the archer
// than to the coach. A pair outside the table throws, and since the constructor asks for the
// height first, that happens before the card is built.
const RelationKind& kindOf(const XLogicRelation& relation, const Uuid& user) {
    const auto type = XLogicUser::fetchUser(user)->typeEnum;
    const auto kind = std::ranges::find_if(kinds, [&](const RelationKind& each) {
        return each.user == type && each.relation == relation.typeEnum;
    });
    if (kind == std::end(kinds)) throw Error("Unsupported at this time");
    return *kind;
}

// Anything neither established nor requested is red, which includes a refusal by either side.
ui::Color colorOf(Status status) {
    if (status == Status::ESTABLISHED) return "GREEN_MEDIUM";
    return status == Status::REQUESTED ? "YELLOW" : ui::Color("RED");
}

bool isDeclined(Status status) {
    return status == Status::RECEIVER_DECLINED || status == Status::REQUESTER_DECLINED;
}

// The key has the user and the kind but not the relation, so all cards of one kind share the
// remembered action. If a coach uses GALLERY on one archer, the next archer's card offers GALLERY
// as its shortcut when selected.
Setting<std::string> lastAction(const Uuid& user, const RelationKind& kind) {
    return {appLocalPersistence::binPreference(user, kind.name + std::string("_lastActionName"))};
}

}  // namespace

struct XDPickerItemRelation::Action {
    // Names the button in the tray, and is also the value remembered as the last action and the
    // key by which the unread badge finds CHAT. Renaming one means changing these uses together,
    // and values already stored would no longer match.
    const char* button;
    void (XDPickerItemRelation::*run)();
    bool needsConsent = false;  // both have agreed to the relation
    bool isOnlyForCoach = false;
};
// clang-format off
const XDPickerItemRelation::Action XDPickerItemRelation::actions[] = {
    {"SHOOT",          &XDPickerItemRelation::handleGoToScoring,    true,  true},
    {"ANALYSIS",       &XDPickerItemRelation::openAnalysis,         true,  true},
    {"GALLERY",        &XDPickerItemRelation::openGallery,          true,  true},
    {"JOURNAL",        &XDPickerItemRelation::handleComment,        false, true},
    {"JOURNAL_ARCHER", &XDPickerItemRelation::handleJournalArcher,  false, true},
    {"CHAT",           &XDPickerItemRelation::handleMessages,       true},
    {"EMAIL",          &XDPickerItemRelation::handleEmail},
    {"PHONE",          &XDPickerItemRelation::handlePhone},
    {"DELETE",         &XDPickerItemRelation::handleDeleteRelation},
};
// clang-format on

XDPickerItemRelation::XDPickerItemRelation(const Relation& shown, double width)
    : XDPickerItem({.maxWidth = width,
                    .maxHeight = kindOf(**shown.relation, shown.user).height,
                    .style = styles::grayCard}),
      uuid((*shown.relation)->uuid),
      otherUUID((*shown.relation)->otherUUID(shown.user)),
      kind_(kindOf(**shown.relation, shown.user)),
      user_(shown.user),
      listOpened_(Clock::epoch()),
      unreadMessages_(shown.unreadMessages) {}

// Empty when the other user's record is not there.
std::string XDPickerItemRelation::preTitle() const {
    const auto other = fetchOther();
    return other ? shownName(*other) : "";
}

// Only creates the texts, without words; updateValues fills them in. The name is kept 40 narrower
// than the status to leave the top right corner to the shortcut button.
void XDPickerItemRelation::render() {
    addPortrait();
    const double textWidth = maxWidth() - textX - handleRoom;
    name_ = renderGroup().appendItem<XDText>({.x = textX,
                                              .y = 2,
                                              .font = BoldFontName,
                                              .fontSize = 16,
                                              .scalingToWidthX = textWidth - shortcutRoom,
                                              .leeway = {.isName = true}});
    status_ = renderGroup().appendItem<XDText>({.x = textX,
                                                .y = statusY,
                                                .font = BoldFontName,
                                                .fontSize = 11,
                                                .color = "DARK_ORANGE",
                                                .scalingToWidthX = textWidth});
}

void XDPickerItemRelation::addPortrait() {
    const auto other = fetchOther();
    // Remembered so that updateValues can tell whether the picture has changed since.
    portraitUUID_ = other ? other->getProfileMediaUUID() : std::nullopt;
    portrait_ = renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = portraitUUID_, .size = portraitSize}, {.x = inset, .y = inset});
    connection_ = renderGroup().appendItem<XDTapIcon>(
        {.iconPath = "qelIcons/connection.png",
         .size = connectionSize,
         .tapStringBuilderCallback =
             [this] {
                 // Fetched when tapped rather than captured, so the text matches the status at
                 // that time.
                 const auto relation = fetchRelation();
                 return relation ? getDisplayString(relation->statusEnum) : "";
             }},
        {.x = inset, .y = maxHeight() - connectionSize});
    connection_->name = "CONNECTION";

    // The origin lies half a badge inside the portrait's right edge and half a badge below its
    // top: x = 5 + 50 - 15 = 40 and y = 5 + 15 = 20.
    const auto badge = ui::group({.x = inset + portraitSize - badgeSize / 2, .y = inset + badgeSize / 2});
    badge->name = "UNREAD";
    badge->hint = tr("messages");
    badge->overlapsOnPurpose = true;
    badge->set(ui::Prop::Alpha, .9);
    badge->add(ui::image({.file = {"icons/message.png"}, .size = ui::Size{badgeSize, badgeSize}}));
    unreadCount_ =
        badge->add(ui::text({.at = {0, -2}, .font = BoldFontName, .fontSize = 10, .color = "BLACK"}));
    ui::onRelease(*badge, [this] {
        // The card is selected first if it is not yet. The action then goes through run, so the
        // badge obeys the same checks as the tray button. The search always succeeds, because CHAT
        // is in the table.
        if (myPicker() && !isSelected()) myPicker()->selectItem(*this);
        run(*std::ranges::find(actions, std::string_view("CHAT"), &Action::button));
    });
    unreadBadge_ = renderGroup().add(badge);
}

// When the record of the relation is deleted, the list removes the card.
void XDPickerItemRelation::updateValues() {
    const auto relation = fetchRelation();
    if (!relation) return;
    const Status status = relation->statusEnum;
    const auto other = fetchOther();
    name_->setText(shownName(*other));
    // The image is replaced only when its UUID differs from the one shown, which spares a reload
    // on each update.
    if (const auto portrait = other->getProfileMediaUUID(); portrait != portraitUUID_)
        portrait_->updateImage(portraitUUID_ = portrait);
    connection_->setColor(colorOf(status));
    connection_->hint = getDisplayString(status);
    // Must be set before setUnreadMessages, which reads it to decide whether the badge shows. The
    // count is passed again unchanged for that reason: the status may have changed even though the
    // count has not.
    isConnected_ = status == Status::ESTABLISHED;
    const bool isAsked = relation->waitsFor(user_);
    setUnreadMessages(unreadMessages_);
    showAnswers(isAsked);

    // Cards with statistics name every status except ESTABLISHED, as the statistics take that
    // place once the relation is established. Cards without them name only a pending or declined
    // relation. A request waiting for this user's answer overrides both with its own text.
    const bool showsStatus = kind_.statisticsHeight > 0 ? status != Status::ESTABLISHED
                                                        : isDeclined(status) || status == Status::REQUESTED;
    status_->setText(isAsked       ? tr("relation_asksYou")
                     : showsStatus ? tr("labelAndValue", tr("relationship"), getDisplayString(status))
                                   : "");
    showStatistics(kind_.statisticsHeight > 0 && status == Status::ESTABLISHED);
    if (kind_.isOfCoach) addBadges(*relation);

    // The controls of a selected card depend on the status and on who made the request. If either
    // differs from what they were built for, they are taken down and built again. An unselected
    // card has no value here and is left alone. The order matters: the pointers are dropped first,
    // then the group is emptied, then it is filled.
    if (controlsFor_ && controlsFor_ != Standing{status, relation->requesterUUID}) {
        _deassertionsForSelected();
        selectionGroup().clear();
        _assertionsForSelected();
    }
}

// Unread messages only show while the card would open them.
void XDPickerItemRelation::setUnreadMessages(int count) {
    // Stored even when there is no badge yet, so a count that arrives before rendering is shown by
    // the next updateValues.
    unreadMessages_ = count;
    if (!unreadBadge_) return;
    unreadBadge_->visible(count > 0 && isConnected_);
    // 99 is shown as it is, and 100 becomes "99+".
    unreadCount_->text(count > 99 ? "99+" : std::to_string(count));
}

// Requests can be answered without selecting the card.
void XDPickerItemRelation::showAnswers(bool isAsked) {
    // Does nothing if the buttons are already in the wanted state, so repeated updates neither
    // double them nor rebuild them.
    if (isAsked == (answers_ != nullptr)) return;
    if (!isAsked) return std::exchange(answers_, nullptr)->remove();
    static constexpr double edge = 32;
    answers_ = renderGroup().appendItem<XD>({}, {.x = textX, .y = answersY});
    // The reference captured for the button names a cloud function rather than a local variable,
    // so it is still valid when the button is pressed, long after this helper has returned.
    const auto add = [this](const char* button, const char* hintKey, auto& send, double x) {
        answers_->appendItem(XDButton::getButton(button, [this, &send] { request(send); },
                                                 {.size = edge, .caption = tr(hintKey)}),
                             {.x = x});
    };
    add("SUBMIT", "approve", utilsCloud::friendUser, 0);
    add("NO", "decline", utilsCloud::unfriendUser, edge + 8);
    // Only an archer who is asked by a coach gets this extra text; friends and the coach's side do
    // not.
    if (kind_.relation == XEnumRelationType::ARCHER_COACH && !kind_.isOfCoach) {
        // The buttons are 32 wide and start at 0 and 40, so the second ends at 72 and the text
        // begins at 80.
        constexpr double besideButtons = 2 * edge + 16;
        answers_->add(ui::text({.text = tr("relation_coachAsks"),
                                .at = {besideButtons, 0, ui::TopLeft},
                                .fontSize = 9,
                                .width = maxWidth() - textX - besideButtons - handleRoom,
                                .color = "BLACK"}));
    }
    answers_->appendItem<XDText>({.text = tr("xdCardArcher_approveOrDeny"),
                                  .y = edge,
                                  .font = ItalicFontName,
                                  .fontSize = 9,
                                  .color = "DARK_ORANGE",
                                  .scalingToWidthX = maxWidth() - textX - inset});
}

// The box asks the cloud service by itself when its data is missing or old.
void XDPickerItemRelation::showStatistics(bool isShown) {
    // A box that is already there is only asked to update itself. Otherwise it is created or
    // removed when its presence differs from what is wanted, and nothing happens when both say no.
    if (isShown && statistics_) return statistics_->updateIfNecessary();
    if (isShown == (statistics_ != nullptr)) return;
    if (!isShown) return std::exchange(statistics_, nullptr)->remove();
    // Leaves the right side free for the handle and the shortcut button, 68 in all.
    const ui::Size room{maxWidth() - textX - handleRoom - shortcutRoom, kind_.statisticsHeight};
    statistics_ = renderGroup().appendItem(
        std::make_shared<XDCWidgetBoxArcherStats>(otherUUID, room, listOpened_), {.x = textX, .y = statusY});
}

void XDPickerItemRelation::addBadges(const XLogicRelation& relation) {
    // Groups and journal entries may have changed, so the whole row is replaced on each update
    // rather than adjusted.
    if (badges_) badges_->remove();
    badges_ = std::make_shared<XDLayoutHorizontal>(XDLayoutHorizontal::Options{.xItemGap = 2});
    const auto groups = relation.userGroups();
    const double room = maxWidth() - textX - inset;
    // An icon with its gap takes 22, and two places are held back for the "+" count and the
    // journal icon. On a card 320 wide the room is 252, which holds 11 icons and so leaves 9 for
    // groups; with 12 groups, nine icons are followed by "+3".
    const std::size_t fitting = std::size_t(room / (iconSize + 2)) - 2;
    for (const auto& group : groups | std::views::take(fitting))
        badges_
            ->appendItem<XDTapIcon>({.iconPath = iconPath(group->iconTypeEnum),
                                     .size = iconSize,
                                     .tapString = tr("xdCardArcher_groupMember", oneLine(group->name)),
                                     .helpDelayMilliseconds = 500})
            ->setColor(appColors::getColor(stored(group->iconColorEnum)));
    if (groups.size() > fitting)
        badges_->appendItem<XDText>(
            {.text = "+" + std::to_string(groups.size() - fitting), .y = 3, .fontSize = 11});
    if (XLogicLogEntry::countEntriesForObject(otherUUID) > 0)
        badges_
            ->appendItem<XDTapIcon>({.iconPath = "btns2/nav/journal.png",
                                     .size = iconSize,
                                     .tapString = tr("iconsArcherJournalEntries")})
            ->name = "NOTES";
    // Measured once the row is complete, because it is aligned by its right and bottom edges and
    // its width depends on what was added.
    const ui::Size size = badges_->measure();
    renderGroup().add(badges_)->moveTo(maxWidth() - inset - size.w, maxHeight() - 2 - size.h);
}

// Lets go of the rendered parts. The null pointers also tell the update code that the answers,
// statistics and badge do not exist, so they are built again after the next render instead of
// being changed on removed objects.
void XDPickerItemRelation::derender() {
    portrait_ = nullptr;
    connection_ = nullptr;
    name_ = status_ = nullptr;
    answers_ = nullptr;
    unreadBadge_ = nullptr;
    unreadCount_ = nullptr;
    statistics_ = nullptr;
    badges_ = nullptr;
}

void XDPickerItemRelation::_assertionsForSelected() {
    const auto relation = fetchRelation();
    if (!relation) return;
    // Records what the controls are built for; updateValues compares against it and takes an empty
    // value to mean that there are none.
    controlsFor_ = {relation->statusEnum, relation->requesterUUID};
    addRetry(*relation);
    if (kind_.isOfCoach && relation->statusEnum == Status::ESTABLISHED)
        selectionGroup().appendItem(XDButton::getButton("OVERVIEW", [this] { gotoOverview(); }, {.size = 32}),
                                    {.x = inset + connectionSize, .y = maxHeight() - 34});
    addTray();
    // Comes after the tray, which builds the button.
    updateMostRecentActionButton();
}

// Only forgets the controls, without removing them from the group; updateValues therefore clears
// the group itself before it builds new ones.
void XDPickerItemRelation::_deassertionsForSelected() {
    controlsFor_.reset();
    tray_ = nullptr;
    mostRecentActionButton_ = nullptr;
}

// Offered after a refusal by either side. It sends the same request as a first invitation, and the
// reply updates this relation.
void XDPickerItemRelation::addRetry(const XLogicRelation& relation) {
    if (!isDeclined(relation.statusEnum)) return;
    selectionGroup()
        .appendItem<XDMenuButton>({.buttonTitle = tr("retry"),
                                   .releaseAction = [this] { request(utilsCloud::frindUserRequest); },
                                   .size = MenuButton::isMini,
                                   .backgroundColor = "BUTTON_BGCOLOR_YELLOW",
                                   .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                   .targetScale = .8},
                                  {.x = textX, .y = answersY + 4})
        ->name = "RETRY";
}

void XDPickerItemRelation::addTray() {
    XDisplayActionTray::Options options{.name = "coachToArcherPicker",
                                        .rowWidth = maxWidth(),
                                        .onActionCallback =
                                            [this](const std::string& used) {
                                                // Stored before the shortcut is rebuilt, because the
                                                // rebuild reads the setting.
                                                lastAction(user_, kind_).set(used);
                                                updateMostRecentActionButton();
                                            },
                                        .maxPerRow = kind_.isOfCoach ? 6 : 5};
    // A coach gets all nine actions, in rows of at most six. An archer gets the four that are not
    // only for coaches, CHAT, EMAIL, PHONE and DELETE, which fit in one row of five. The handlers
    // refer to entries of a static table, so those references outlive the card.
    for (const Action& action : actions)
        if (kind_.isOfCoach || !action.isOnlyForCoach)
            options.actions[action.button] = [this, &action] { run(action); };
    tray_ = selectionGroup().appendItem<XDisplayActionTray>(options);
}

// The old button is always removed first, so there is never more than one. None is added when
// there is no tray or the tray returns no button for the stored name. The tray is then raised
// above the new button.
void XDPickerItemRelation::updateMostRecentActionButton() {
    if (mostRecentActionButton_) std::exchange(mostRecentActionButton_, nullptr)->remove();
    const auto button = tray_ ? tray_->buildActionButton(lastAction(user_, kind_).get()) : nullptr;
    if (!button) return;
    mostRecentActionButton_ = selectionGroup().appendItem(button, {.x = maxWidth() - handleRoom - 36});
    mostRecentActionButton_->name = "LAST_ACTION";
    tray_->toFront();
}

// The common entrance for tray actions and the unread badge. It checks the relation when the
// button is pressed, not when it was built, so an action on a deleted relation is refused, as is
// one that needs consent while the relation is not established.
void XDPickerItemRelation::run(const Action& action) {
    const auto relation = fetchRelation();
    if (!relation) return refuse();
    if (action.needsConsent && relation->statusEnum != Status::ESTABLISHED)
        return refuse(tr("sceneManageArchers_noAccess"));
    (this->*action.run)();
}

Ptr<XLogicRelation> XDPickerItemRelation::fetchRelation() const {
    return XLogicRelation::fetchRelation(uuid);
}

// May return null, which the title, portrait and overview check for.
Ptr<XLogicUser> XDPickerItemRelation::fetchOther() const {
    return XLogicUser::fetchIfExists(otherUUID);
}

// The reply is stored even if the card was removed.
void XDPickerItemRelation::request(bool (&send)(const Uuid&, Replies)) {
    // Holds a copy of the UUID instead of the card, and the refresh does nothing harmful once the
    // card's scope has ended. The relation is fetched again because it may have been deleted while
    // the request was under way; the card refreshes only if the reply was stored.
    const auto store = [relation = uuid, refreshed = scope_.guard([this] { refresh(); })](const Json& reply) {
        const auto stored = XLogicRelation::fetchRelation(relation);
        if (stored && stored->storeReply(member<Json>(reply, "relation").value_or(Json()))) refreshed();
    };
    send(otherUUID, {appScope(), {.ok = store}});
}

void XDPickerItemRelation::gotoOverview() {
    if (!fetchOther()) return refuse();
    notices().playSound("forwardButton");
    nav().overlay(nav().showing(), route::OverlayHTMLView{
                                       .title = tr("recentActivityTitle"),
                                       .securePath = "secure/activityReport/" + std::string(otherUUID.text()),
                                       .hideSubmitButton = true});
}

void XDPickerItemRelation::handleGoToScoring() {
    goForward(route::SceneScoreArchers{.coachUUID = user_, .once = {.archerUUIDs = {otherUUID}}});
}

void XDPickerItemRelation::openAnalysis() {
    goForward(route::SceneAnalysis{.archer = otherUUID});
}

void XDPickerItemRelation::openGallery() {
    goForward(route::SceneMedia{.archerUUID = otherUUID});
}

void XDPickerItemRelation::handleComment() {
    // The card may be removed while the journal is open, so the refresh on closing is guarded by
    // its scope.
    journal::openJournal(nav().showing(), route::XDJournal::notesOnArcher(otherUUID, user_),
                         {.title = tr("notesOnArcher"),
                          .subtitle = shownName(*fetchOther()),
                          .exitCallback = scope_.guard([this] { refresh(); })});
}

void XDPickerItemRelation::handleJournalArcher() {
    notices().playSound("click");
    // Captured by value in the content builder, which is handed the size only when the popup
    // builds its content.
    const route::XDWidgetJournalRemote journal{.journalOwnerUUID = otherUUID};
    nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                   .title = tr("journalOf"),
                                                   .subtitle = shownName(*fetchOther()),
                                                   .userUUID = user_,
                                                   .contentBuilder = [journal](double width, double height) {
                                                       return nav().panel(journal, {width, height});
                                                   }});
}

void XDPickerItemRelation::handleMessages() {
    notices().playSound("click");
    const route::XDWidgetMessages thread{.toUUID = otherUUID,
                                         .newButtonLabel = tr("secenArcherMessages_createNewMessage")};
    // Opening the conversation marks its messages as read, so the badge is cleared on closing
    // without fetching a new count. The guard covers a card that is gone by then.
    nav().popup<XDBlockingPopup>(
        nav().showing(), {.padding = 8,
                          .title = tr("messages"),
                          .subtitle = tr("messagesTo", shownName(*fetchOther())),
                          .userUUID = user_,
                          .contentBuilder =
                              [thread](double width, double height) {
                                  return nav().panel(thread, {width, height});
                              },
                          .exitCallback = scope_.guard([this](XDBlockingPopup&) { setUnreadMessages(0); })});
}

void XDPickerItemRelation::handleEmail() {
    social::offerMail(*fetchOther());
}

void XDPickerItemRelation::handlePhone() {
    social::offerCall(*fetchOther());
}

// Nothing is sent until the user confirms. It is the same cloud call that declines a request, and
// its reply goes through the same storing and refreshing.
void XDPickerItemRelation::handleDeleteRelation() {
    confirm(scope_, tr("sceneManageArchers_unfriendConfirm", shownName(*fetchOther())),
            [this] { request(utilsCloud::unfriendUser); });
}
