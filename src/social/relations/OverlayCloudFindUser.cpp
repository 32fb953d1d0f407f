/*
 * Looks up a user by e-mail address in the cloud, shows who was found and sends them a request
 * once the user agrees. The steps run in a chain: the search reply is checked first, a usable
 * result opens the confirmation dialog, and its yes button sends the request. When the relation in
 * that reply has been stored, the overlay closes and the caller's callback runs. The route is kept
 * from opening onwards, because the later steps still need the wanted type and the callback.
 */
#include "social/relations/OverlayCloudFindUser.h"

#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/operations.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "display/rows/XDisplayDescriptorAndValue.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"

namespace {

constexpr int toastMs = 3000;

// Chooses the text by both roles. Someone looking for a coach gets the coach text. Otherwise the
// searching user's own type decides: a coach looking for an archer gets the coach-to-archer text,
// and an archer looking for a friend gets the general one.
std::string explanationKey(XEnumUserType wanted, const Uuid& user) {
    if (wanted == XEnumUserType::COACH) return "sceneCloudCoachFind_confirmSplaination";
    return XLogicUser::fetchUser(user)->typeEnum == XEnumUserType::COACH
               ? "sceneCloudFriendFind_confirmCoachToArcherSplaination"
               : "sceneCloudFriendFind_confirmSplaination";
}

}  // namespace

void OverlayCloudFindUser::open(const Route& route) {
    constexpr double margin = 10, searchEdge = 40;
    route_ = route;
    const std::string wanted = getDisplayString(*route.userType);
    const double inner = width - 2 * margin;
    panel
        ->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = tr("sceneCloudFriendFind_title", wanted),
                                     .backCallback = [this] { goBack(); },
                                     .homeCallback = goHome,
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->setArcherUUID(*route.currentUserUUID);

    const auto column = panel->appendItem<XDLayoutVertical>({.maxWidth = inner, .yItemGap = 8},
                                                            {.x = margin, .y = contentTop + 4});
    column->appendItem(
        newSplaination({.text = tr("sceneCloudFriendFind_splaination", wanted), .width = inner}));
    column->appendItem<XDText>({.text = tr("sceneCloudFriendFind_enterEmail", wanted),
                                .font = BoldFontName,
                                .fontSize = 14,
                                .scalingToWidthX = inner});
    const auto row = column->appendItem<XD>({});
    // The field and the button share one row: the field ends 44 before the right edge and the
    // button takes the last 40, which leaves a gap of 4.
    email_ = row->appendItem<TextEntry>({.width = inner - searchEdge - 4,
                                         .kind = TextEntry::line,
                                         .inputType = ui::Keyboard::Email,
                                         .onReturn = [this] { search(); }},
                                        {.y = 3});
    email_->name = "EMAIL_ADDRESS";
    row->appendItem(XDButton::getButton("SEARCH", [this] { search(); }, {.size = searchEdge}),
                    {.x = inner - searchEdge});
}

void OverlayCloudFindUser::didShow() {
    FramedOverlay::didShow();
    email_->focus();
}

void OverlayCloudFindUser::search() {
    if (!hasEntered()) return;
    ui::clearFocus();
    // Holds its own copy of the display name, since it is also called from the reply, after search
    // has returned.
    const auto tell = [wanted = getDisplayString(*route_->userType)](const char* why) {
        notices().transientWarning(tr(why, wanted), toastMs, true);
    };
    // The checks go from no result, to the user's own account, to someone already related. Each
    // gives its own notice and ends the search; only a user who passes them all is offered for
    // confirmation.
    const auto show = [this, tell](const Json& reply) {
        const Json user = member<Json>(reply, "user").value_or(Json());
        const auto found = uuidIn(user, "uuid");
        const auto me = fetchCurrentUser();
        if (!found) return tell("sceneCloudFriendFind_notFoundWithEmail");
        if (found == me->uuid) return tell("sceneCloudFriendFind_yourself");
        if (me->findRelatedUser(*found)) return tell("sceneCloudFriendFind_alreadyConnected");
        confirmFound(user);
    };
    // The reply handler uses this overlay, so it is tied to the overlay's scope, unlike the one in
    // request.
    utilsCloud::findUserViaEmail(email_->getText(), stored(*route_->userType), {scope_, {.ok = show}});
}

void OverlayCloudFindUser::confirmFound(const Json& user) {
    constexpr double contentWidth = 240, titleAndButtons = 100;
    // The content is built before the dialog, because the box height is derived from it: content
    // 180 high gives a box of 280, with 100 for the title and buttons.
    const auto content = std::make_shared<XDLayoutVertical>(
        XDLayoutVertical::Options{.maxWidth = contentWidth, .yItemGap = 8});
    content->appendItem(newSplaination(
        {.text = tr(explanationKey(route_->userType, route_->currentUserUUID)), .width = contentWidth}));
    content->appendItem<XDisplayUserProfileMedia>({.profileMediaUUID = uuidIn(user, "profileMediaUUID")});
    // The field name serves both as the key in the reply and as the key of the translated label. A
    // missing or empty value is replaced by the given fallback.
    const auto add = [&](const char* field, const std::string& whenUnknown) {
        const std::string known = oneLine(member<std::string>(user, field).value_or(""));
        content->appendItem<XDisplayDescriptorAndValue>({.box = {.maxWidth = contentWidth},
                                                         .keywordText = tr(field),
                                                         .valueText = known.empty() ? whenUnknown : known,
                                                         .fontSize = 14});
    };
    add("name", tr("xlUser_noName"));
    add("email", "");
    const auto dialog = nav().popup<XDisplayBlockingDialog>(
        scope_, {.title = tr("sceneCloudFriendFind_confirmCoach", getDisplayString(*route_->userType)),
                 .boxHeight = content->extent().h + titleAndButtons,
                 .callOnYes = [this, user] { request(user); },
                 .callOnNo = [] {}});
    dialog->assertContentGroup(content);
}

// The reply is stored even if the archer has left this screen.
void OverlayCloudFindUser::request(const Json& user) {
    // Only this part touches the overlay, so it alone is guarded by the overlay's scope. The
    // callback is copied out before the overlay is hidden, so that calling it afterwards does not
    // depend on the stored route.
    const auto done = scope_.guard([this] {
        const auto callback = *route_->successCallback;
        nav().hideOverlay();
        callback();
    });
    // Captures the user and the guarded step but not this overlay, which lets it run under the
    // scope of the app. The overlay closes only if the relation could be stored.
    const auto store = [user, done](const Json& reply) {
        if (XLogicRelation::storeRequest(member<Json>(reply, "relation").value_or(Json()), user)) done();
    };
    // The UUID is certain to be there, because search has already found it in the same JSON before
    // asking for confirmation.
    utilsCloud::frindUserRequest(*uuidIn(user, "uuid"), {appScope(), {.ok = store}});
}
