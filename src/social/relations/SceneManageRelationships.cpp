/*
 * Shows the relations of one user under a row that opens the overlay for finding another. The
 * user's type and the route select one entry of a table, which supplies the title, captions,
 * relation type and the type of user to look for. Opening the scene builds its content anew, and
 * hiding it removes that content. When a request made in the overlay succeeds, the list is updated
 * and scrolled to its last item.
 */
#include "social/relations/SceneManageRelationships.h"

#include <algorithm>

#include "base/Notices.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "display/rows/AddRow.h"
#include "model/people/XLogicUser.h"
#include "social/relations/XDPickerUser.h"

namespace {

// One row for each kind of list: whose list it is, whom it holds, the type of relation, and the
// translation keys.
struct Mode {
    XEnumUserType user, others;
    XEnumRelationType relations;
    const char *titleKey, *addKey, *noneKey;
};
// clang-format off
constexpr Mode modes[] = {
    {XEnumUserType::ARCHER, XEnumUserType::ARCHER, XEnumRelationType::ARCHER_ARCHER,
     "sceneCloudManageFriends_title", "sceneCloudManageFriends_addFriend", "sceneManageRelationships_noRelationsArcherArcher"},
    {XEnumUserType::ARCHER, XEnumUserType::COACH, XEnumRelationType::ARCHER_COACH,
     "sceneCloudManageCoaches_title", "sceneCloudManageCoaches_addCoach", "sceneManageRelationships_noRelationsArcherCoach"},
    {XEnumUserType::COACH, XEnumUserType::ARCHER, XEnumRelationType::ARCHER_COACH,
     "sceneCloudManageArchers_title", "sceneCloudManageArchers_addArcher", "sceneManageRelationships_noRelationsCoachArcher"},
};
// clang-format on

const Mode& modeOf(const route::SceneManageRelationships& route) {
    // For a coach the user's type alone decides, and the route's type is not read. For an archer
    // the route must say whether friends or coaches are wanted. The combination has to be in the
    // table, as the search result is dereferenced directly.
    const auto type = XLogicUser::fetchUser(route.userUUID)->typeEnum;
    return *std::ranges::find_if(modes, [&](const Mode& mode) {
        return mode.user == type && (type == XEnumUserType::COACH || mode.others == *route.userType);
    });
}

}  // namespace

void SceneManageRelationships::open(const Route& route) {
    constexpr double margin = 5, listTop = contentTop + 36;
    const Mode& mode = modeOf(route);
    // Clears the previous content before the new is added, so that opening twice in a row does not
    // stack two lists.
    didHide();  // it may have been showing
    header->setTitleText(tr(mode.titleKey));
    header->setArcherUUID(*route.userUUID);
    content_ = page->add<XD>({});
    // The row sits at the top of the content and the list starts 36 below it, taking the remaining
    // height.
    content_->appendItem<AddRow>(
        {.maxWidth = width - 2 * margin,
         .buttonName = "FIND_USER",
         .caption = tr(mode.addKey),
         .add = [this, user = *route.userUUID, wanted = mode.others] { findUser(user, wanted); }},
        {.x = margin, .y = contentTop});
    picker_ = content_->appendItem<XDPickerUser>({.maxWidth = width,
                                                  .maxHeight = height - listTop,
                                                  .userUUID = *route.userUUID,
                                                  .relationTypeEnum = mode.relations,
                                                  .noPickerItemsMessage = tr(mode.noneKey)},
                                                 {.y = listTop});
}

void SceneManageRelationships::didShow() {
    scope_.keep(gQuickTabs().hide());
}

void SceneManageRelationships::didHide() {
    // The list is inside the content, so its pointer is dropped along with it. Emptying the
    // content pointer while removing makes a second call do nothing, which matters because both
    // open and hiding come here.
    picker_ = nullptr;
    if (content_) std::exchange(content_, nullptr)->remove();
}

void SceneManageRelationships::findUser(const Uuid& user, XEnumUserType wanted) {
    if (!hasEntered()) return;
    notices().playSound("forwardButton");
    // Runs after the overlay has stored the new relation, so the update can find it. The check for
    // an empty list protects the call to back().
    const auto showNewest = [this] {
        picker_->update();
        if (!picker_->pickerList().empty()) picker_->scrollToItemIfNotVisible(*picker_->pickerList().back());
    };
    nav().overlay(scope_, route::OverlayCloudFindUser{
                              .userType = wanted, .currentUserUUID = user, .successCallback = showNewest});
}
