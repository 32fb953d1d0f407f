/*
 * Shows one invitation as a card and sends the archer's answer to the cloud service. render()
 * builds the text and all buttons, then updateValues() shows either join and decline or shoot. The
 * card keeps the UUID of its notification and fetches the record whenever it is needed, since it
 * can be deleted meanwhile. An answer runs under appScope() and so outlives the card, whereas the
 * steps that touch the card are guarded by scope_. After a confirmed answer the card removes
 * itself from its picker; after a failure it stops being busy.
 */
#include "matches/invites/XDPickerItemNotification.h"

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/lists/XDPicker.h"
#include "XDCommon/texts/XDText.h"
#include "app/look/appColors.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "events/friends/answerInvitation.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicNotification.h"
#include "model/people/XLogicUser.h"

namespace {

// The text starts to the right of the picture and its insets: 42 + 2 * 4 + 2 = 52.
constexpr double pictureSize = 42, inset = 4, textX = pictureSize + 2 * inset + 2;
constexpr double textHeight = 22, buttonsY = 22, buttonScale = .7;
constexpr int toastMs = 2000;

Ptr<XDMenuButton> answerButton(const char* key, ui::Color color, std::function<void()> act) {
    const auto button =
        std::make_shared<XDMenuButton>(XDMenuButton::Options{.buttonTitle = tr(key),
                                                             .releaseAction = std::move(act),
                                                             .size = MenuButton::isMini,
                                                             .backgroundColor = color,
                                                             .backgroundAlpha = appColors::BUTTON_BGALPHA,
                                                             .targetScale = buttonScale});
    // The name is the untranslated key, so it does not change with the language.
    button->name = key;
    return button;
}

}  // namespace

XDPickerItemNotification::XDPickerItemNotification(Invitation invitation, const Options& options)
    : XDPickerItem(options), invitation_(std::move(invitation)) {}

Ptr<XLogicNotification> XDPickerItemNotification::notification() const {
    return fetch<XLogicNotification>(invitation_.notification);
}

void XDPickerItemNotification::render() {
    const auto shown = notification();
    const auto match = shown ? shown->fetchMatch() : nullptr;
    // Without a notification the text is empty, and without a match or its owner the picture gets
    // no UUID, so the card can be built in either case.
    const auto owner = match ? XLogicUser::fetchIfExists(match->ownerUUID) : nullptr;
    renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = owner ? owner->getProfileMediaUUID() : std::nullopt, .size = pictureSize},
        {.x = inset, .y = inset});
    renderGroup().appendItem<XDText>({.text = shown ? shown->getDisplayString() : "",
                                      .x = textX,
                                      .y = 1,
                                      .font = BoldFontName,
                                      .fontSize = 13,
                                      .color = "VERY_DARK_ORANGE",
                                      .scalingToWidthX = maxWidth() - textX - inset,
                                      .leeway = {.height = textHeight, .isName = true}});
    const auto join = answerButton("join", "BUTTON_BGCOLOR_DGREEN", [this] { this->join(); });
    const auto decline = answerButton("decline", "BUTTON_BGCOLOR_RED", [this] { this->decline(); });
    joinDecline_ = renderGroup().appendItem<XD>({}, {.x = textX, .y = buttonsY});
    joinDecline_->appendItem(join);
    // The buttons are scaled to .7, so the measured width must be scaled too: a join button of
    // width 100 puts decline at 100 * .7 + 12 = 82.
    joinDecline_->appendItem(decline, {.x = join->measure().w * buttonScale + 12});
    shootButton_ = renderGroup().appendItem(
        answerButton("shoot", "BUTTON_BGCOLOR_ORANGE", [this] { shoot(); }), {.x = textX, .y = buttonsY});
}

// Join and decline share their place with shoot, so one of the two must be hidden. Shoot needs a
// match that has a round already; a deleted notification, or one without a recordUUID, counts as
// having none.
void XDPickerItemNotification::updateValues() {
    const auto shown = notification();
    const bool hasRound = shown && shown->recordUUID && XLogicMatch::doesMatchHaveRound(*shown->recordUUID);
    joinDecline_->visible(!hasRound);
    shootButton_->visible(hasRound);
}

void XDPickerItemNotification::derender() {
    joinDecline_ = shootButton_ = nullptr;
}

// InvitationList reads this state through isAnswering() and keeps the card while it is on.
// Otherwise a pull that removes the answered notification could delete the card before the success
// handler has used it.
void XDPickerItemNotification::setAnswering(bool isOn) {
    isAnswering_ = isOn;
    isOn ? busy() : unbusy();
}

// The answer counts even if the list is closed before the cloud service confirms it.
void XDPickerItemNotification::join(const std::function<void(const Uuid& match)>& failed) {
    const auto asked = notification();
    if (!asked || !asked->recordUUID) return refuse();
    const auto shootNow = [this, match = *asked->recordUUID] {
        // The callback is copied first, because deleteItem() can destroy this card and invitation_
        // with it.
        const auto go = *invitation_.onShootCallback;
        myPicker()->deleteItem(*this);
        go(match);
    };
    // Only the step to the round is guarded. If the card is gone, the archer is still told that
    // she has joined, but she is not taken to another screen.
    const auto joined = [shootNow = scope_.guard(shootNow)](const XLogicRound&) {
        notices().transientWarning(tr("sceneMatchDetails_joined"), toastMs);
        shootNow();
    };
    // The busy state ends before failed runs, because that callback can close the pop-up that
    // holds this card.
    const auto notJoined = [this, failed, match = *asked->recordUUID] {
        setAnswering(false);
        if (failed) failed(match);
    };
    setAnswering(true);
    utilsMatch::join(appScope(), {.archerUUID = *invitation_.currentUserUUID,
                                  .matchUUID = *asked->recordUUID,
                                  .successCallback = joined,
                                  .failCallback = scope_.guard(notJoined)});
}

void XDPickerItemNotification::decline() {
    const auto asked = notification();
    if (!asked || !asked->recordUUID) return refuse();
    // As in join(), the message does not depend on the card, but the removal does.
    const auto declined = [leave = scope_.guard([this] { myPicker()->deleteItem(*this); })] {
        notices().transientWarning(tr("sceneMatchDetails_declined"), toastMs);
        leave();
    };
    setAnswering(true);
    utilsMatch::decline(appScope(), {.matchUUID = *asked->recordUUID,
                                     .successCallback = declined,
                                     .failCallback = scope_.guard([this] { setAnswering(false); })});
}

// Whoever is invited is not in the match, even if she still has its round. That can be shot in any case.
void XDPickerItemNotification::shoot() {
    // The callback that opens the round after a successful join is passed as the failure handler
    // too, so the round opens with either outcome.
    join(*invitation_.onShootCallback);
}
