/*
 * Shows one match with its details and lets the archer join it or go on to shooting. The
 * constructor lays out the explanation and the buttons, but the match arrives with `open`, which
 * has to run before joining or shooting. `renderMatch` decides which of these two buttons is seen
 * and rebuilds the list of details. It runs again after a successful join, so that the shoot
 * button can take the place of the join button.
 */
#include "matches/tournaments/SceneMatchDetails.h"

#include "XDCommon/tabs/XDScrollView.h"
#include "XDCommon/texts/oneLine.h"
#include "app/goForward.h"
#include "app/look/appColors.h"
#include "app/routes/events.h"
#include "base/Notices.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "display/rows/XDisplayDescriptorAndValue.h"
#include "events/friends/answerInvitation.h"
#include "model/matches/XLogicMatch.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

constexpr int detailsToastMs = 2000;

bool canJoinMatch() {
    return utilsCloudState::isActiveMaster();
}

}  // namespace

SceneMatchDetails::SceneMatchDetails() : PaperScene({.title = tr("sceneMatchDetails_title")}) {
    const auto explanation = page->appendItem<XDText>({.text = tr("sceneMatchConfigSplaination2"),
                                                       .x = 7,
                                                       .y = contentTop + 2,
                                                       .width = width - 14,
                                                       .font = ItalicFontName});
    // The text's height has to be measured first, as the buttons are placed by it and the list by
    // the buttons: a text 40 high puts them 68 and 94 below `contentTop`.
    const double buttonsY = contentTop + explanation->measure().h + 28;
    contentY_ = buttonsY + 26;
    const auto addButton = [&](const char* key, ui::Color color, double x, std::function<void()> act) {
        const auto button =
            page->appendItem<XDisplayMenuButton>({.buttonTitle = tr(key),
                                                  .releaseAction = std::move(act),
                                                  .size = MenuButton::isMini,
                                                  .backgroundColor = color,
                                                  .backgroundAlpha = appColors::BUTTON_BGALPHA},
                                                 {.x = x, .y = buttonsY});
        button->name = key;
        return button;
    };
    const double left = width / 2 - 68, right = width / 2 + 68;
    // Join and shoot share one place, so `renderMatch` must not show both together.
    joinButton_ = addButton("join", "BUTTON_BGCOLOR_DGREEN", left, [this] { join(); });
    shootButton_ = addButton("shoot", "BUTTON_BGCOLOR_DGREEN", left, [this] { shoot(); });
    addButton("watch", "BUTTON_BGCOLOR_YELLOW", right,
              [] { notices().transientWarning(tr("sceneMatchDetails_cannotWatch"), detailsToastMs, true); });
}

void SceneMatchDetails::open(const Route& route) {
    match_ = route.match;
    renderMatch();
}

void SceneMatchDetails::renderMatch() {
    // Being joined is not enough to shoot: the match must have a round, too. The two buttons use
    // `canShoot` in opposite ways, so at most one is visible, and neither while `canJoinMatch` is
    // false.
    const bool canShoot = match_->archerAssociation == XEnumArcherMatchStatus::JOINED &&
                          XLogicMatch::doesMatchHaveRound(match_->uuid);
    joinButton_->visible(canJoinMatch() && !canShoot);
    shootButton_->visible(canJoinMatch() && canShoot);

    // The old list goes first, or another call would lay a second one over it.
    if (content_) content_->remove();
    const auto list = page->appendItem<XDScrollView>({.maxWidth = width, .maxHeight = height - contentY_},
                                                     {.y = contentY_});
    content_ = list;
    const auto add = [&](const char* key, const std::string& value) {
        list->appendItem<XDisplayDescriptorAndValue>(
            {.box = {.maxWidth = width - 25}, .keywordText = tr(key), .valueText = value});
    };
    add("name", oneLine(match_->name));
    add("status", match_->archerAssociation ? getDisplayString(*match_->archerAssociation)
                                            : tr("sceneMatchDetails_notJoinedYet"));
    add("scoring", match_->isShootingEnabled ? tr("enabled") : tr("disabled"));
    add("description", "");
    list->appendItem<XDText>({.text = match_->getDescriptionString(),
                              .width = width - 25,
                              .font = ItalicFontName,
                              .fontSize = 16});
}

void SceneMatchDetails::join() {
    // Asked again, because the state may have changed since the button was shown.
    if (!canJoinMatch())
        return notices().transientWarning(tr("sceneMatchDetails_cannotJoinNow"), detailsToastMs, true);
    // Sets the flag and tests its former value in one step. Success and failure both clear it, so
    // after a failure the archer can try again.
    if (std::exchange(isJoining_, true)) return;  // the last request was not answered yet
    utilsMatch::join(scope_, {.archerUUID = db().currentUserUUID,
                              .matchUUID = match_->uuid,
                              .successCallback = [this](const XLogicRound&) { joined(match_->uuid); },
                              .failCallback = [this] { isJoining_ = false; }});
}

void SceneMatchDetails::joined(const Uuid& match) {
    isJoining_ = false;
    notices().transientWarning(tr("sceneMatchDetails_joined"), detailsToastMs);
    // Takes the stored match if there is one and otherwise keeps the current object. The status is
    // set in either case, so the buttons do not depend on the stored one being up to date.
    if (const auto stored = XLogicMatch::fetchMatchIfExists(match)) match_ = stored;
    match_->archerAssociation = XEnumArcherMatchStatus::JOINED;
    renderMatch();
}

void SceneMatchDetails::shoot() const {
    // Shooting goes on in the event that contains the match, so without one there is nowhere to
    // go.
    const auto event = XLogicEvent::fetchEventContainingMatch(match_->uuid);
    if (!event) return refuse();
    goForward(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.event = event->uuid}});
}
