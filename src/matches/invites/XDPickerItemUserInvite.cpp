/*
 * Shows one archer with the status in the match and a button that invites or uninvites them. A tap
 * goes through ask() to the cloud service, whose reply replaces the status in invitation_;
 * refresh() then brings text and buttons into line with it. The status lives in the card and not
 * in its texts, so it survives derender() and is shown again by the next updateValues().
 */
#include "matches/invites/XDPickerItemUserInvite.h"

#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/oneLine.h"
#include "base/tr.h"
#include "cloud/operations.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "events/friends/participants.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"

using Status = XEnumArcherMatchStatus;

XDPickerItemUserInvite::XDPickerItemUserInvite(Invitation invitation, const Options& options)
    : XDPickerItem(options), invitation_(std::move(invitation)) {}

void XDPickerItemUserInvite::render() {
    const auto archer = XLogicUser::fetchIfExists(invitation_.archer);
    // The card stays empty if the archer is not found. status_ is then null, which tells
    // updateValues() that there are no buttons to change either.
    if (!archer) return;
    constexpr double inset = 4;
    // In a card of 300 by 50 the picture and the button are 42 wide, the text starts at 54 and may
    // take 300 - 54 - 42 - 8 = 196. It ends at 250, just before the button at 254.
    const double edge = maxHeight() - 2 * inset, textX = maxHeight() + 4;
    const double textWidth = maxWidth() - textX - edge - 2 * inset;
    renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = archer->getProfileMediaUUID(), .size = edge}, {.x = inset, .y = inset});
    renderGroup().appendItem<XDText>({.text = oneLine(archer->getDisplayString()),
                                      .x = textX,
                                      .y = 3,
                                      .font = BoldFontName,
                                      .fontSize = 16,
                                      .scalingToWidthX = textWidth,
                                      .leeway = {.height = 21, .isName = true}});
    status_ = renderGroup().appendItem<XDText>({.x = textX,
                                                .y = 24,
                                                .font = ItalicFontName,
                                                .color = "VERY_DARK_ORANGE",
                                                .scalingToWidthX = textWidth});
    // Both buttons are put in the same place. send refers to a function and not to a local
    // variable, so the button can use it after render() has returned.
    const auto addButton = [&](const char* name, auto& send, const char* failureKey) {
        return renderGroup().appendItem(
            XDButton::getButton(name, [this, &send, failureKey] { ask(send, failureKey); }, {.size = edge}),
            {.x = maxWidth() - edge - inset, .y = inset});
    };
    inviteButton_ = addButton("INVITE", utilsCloud::inviteArcherToMatch, "matchInvite_notSent");
    uninviteButton_ = addButton("UNINVITE", utilsCloud::uninviteArcherToMatch, "matchInvite_notWithdrawn");
}

void XDPickerItemUserInvite::updateValues() {
    if (!status_) return;
    const Status status = invitation_.status;
    showStatus(getDisplayString(status));
    // An archer who is neither joined nor invited gets no button at all once the two are no longer
    // connected.
    inviteButton_->visible(status != Status::JOINED && status != Status::INVITED &&
                           XLogicRelation::areConnected(db().currentUserUUID, invitation_.archer));
    uninviteButton_->visible(status == Status::INVITED);
}

void XDPickerItemUserInvite::derender() {
    status_ = nullptr;
    inviteButton_ = uninviteButton_ = nullptr;
}

// A reply can come after derender(), when there is no text to change.
void XDPickerItemUserInvite::showStatus(const std::string& text) {
    if (status_) status_->setText(tr("labelAndValue", tr("status"), text));
}

void XDPickerItemUserInvite::ask(bool (&send)(const Uuid&, const Uuid&, Replies), const char* failureKey) {
    // One request at a time: taps are ignored until the reply to the last one has arrived.
    if (isAsking_) return;
    const auto take = [this](const Json& reply) {
        isAsking_ = false;
        invitation_.status = events::statusIn(member<Json>(reply, "matchToArcherMap").value_or(Json()));
        refresh();
    };
    // The status itself is unchanged, so the failure text lasts only until updateValues() runs
    // again.
    const auto fail = [this, failureKey](const Json*) {
        isAsking_ = false;
        showStatus(tr(failureKey));
        return false;
    };
    // If send returns false, isAsking_ stays off and the archer can tap again. The replies are
    // bound to scope_ because both handlers use this card.
    isAsking_ = send(invitation_.match, invitation_.archer, {scope_, {.ok = take, .failed = fail}});
}
