/*
 * Runs the form in which a user names a group of archers and picks the shape and colour of its
 * badge. open() loads the group, if there is one, into shape_ and color_ and builds the fields;
 * the two grids then write their choices straight into those members and redraw the badge. Nothing
 * reaches the stored group before submit(), which checks the input, saves, hands the group's id to
 * the caller and goes back. Leaving by the back key with changes asks for confirmation first.
 */
#include "social/groups/OverlayEditGroup.h"

#include "XDCommon/rows/RadioGrid.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "model/people/XLogicUserGroup.h"
#include "social/groups/groupBadge.h"

namespace {

constexpr double margin = 15, badgeSize = 50;
constexpr double nameTop = 72, badgeTop = nameTop + 38, choicesTop = badgeTop + badgeSize + 4;

}  // namespace

void OverlayEditGroup::open(const Route& route) {
    route_ = route;
    const auto group = fetch<XLogicUserGroup>(route.userGroup);
    if (group) {
        shape_ = group->iconTypeEnum;
        color_ = group->iconColorEnum;
    }
    addHeader();
    name_ = panel->appendItem<TextEntry>(
        {.width = width - 2 * margin, .text = group ? group->name : "", .maxLength = validate::maxLengthName},
        {.x = margin, .y = nameTop});
    name_->name = "NAME_ENTRY";
    // shape_ and color_ must be set by now, since each grid takes its first choice from them.
    addChoices("sceneOverlayEditGroup_chooseShape", margin, shape_);
    addChoices("sceneOverlayEditGroup_chooseColor", width / 2 + margin / 2, color_);
    showBadge();
}

void OverlayEditGroup::addHeader() {
    panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                      .title = tr("sceneOverlayEditGroup_title"),
                                      .backCallback = [this] { handleBackKeyReleased(); },
                                      .submitCallback = [this] { submit(); }});
    panel->appendItem<XDText>({.text = tr("sceneOverlayEditGroup_createOrUpdate"),
                               .x = width / 2,
                               .y = contentTop,
                               .font = BoldFontName,
                               .fontSize = 16,
                               .align = ui::Align::Centre,
                               .color = "VERY_DARK_ORANGE",
                               .scalingToWidthX = width - 2 * margin,
                               .embossed = true});
}

template <class E>
void OverlayEditGroup::addChoices(const char* titleKey, double x, std::optional<E>& chosen) {
    // At a width of 320 each column is 137.5 wide; the left one runs from 15 to 152.5 and the
    // right one from 167.5 to 305.
    const double columnWidth = width / 2 - 1.5 * margin;
    panel->appendItem<XDText>({.text = tr(titleKey),
                               .x = x,
                               .y = choicesTop,
                               .font = ItalicFontName,
                               .fontSize = 16,
                               .scalingToWidthX = columnWidth,
                               .embossed = true});
    std::vector<std::string> titles;
    for (const E value : valuesInOrder<E>()) titles.push_back(getDisplayString(value));
    panel->appendItem<RadioGrid>({.maxWidth = columnWidth,
                                  .titles = titles,
                                  .columns = 1,
                                  .fontSize = 14,
                                  .chosen = chosen ? std::optional(int(*chosen)) : std::nullopt,
                                  .onChange =
                                      [this, &chosen](int place) {
                                          // The place is cast straight to the enum, so
                                          // valuesInOrder() must give the values in numeric order
                                          // from 0 without gaps. chosen refers to shape_ or
                                          // color_, which live as long as the overlay.
                                          chosen = E(place);
                                          showBadge();
                                      }},
                                 {.x = x, .y = choicesTop + 20});
}

void OverlayEditGroup::showBadge() {
    if (badge_) std::exchange(badge_, nullptr)->remove();
    // Without a shape there is nothing to draw; without a colour the badge shows in black.
    if (!shape_) return;
    badge_ = panel->add(social::groupBadge(*shape_, color_, badgeSize));
    badge_->set(ui::Prop::X, width / 2 - badgeSize / 2);
    badge_->set(ui::Prop::Y, badgeTop);
}

bool OverlayEditGroup::handleBackKeyReleased() {
    if (isFilledIn())
        confirm(scope_, tr("dropForm", tr("sceneOverlayEditGroup_title")), [this] { goBack(); });
    else
        goBack();
    return true;
}

// It compares with the stored group, fetched again, so a choice that is changed and then put back
// does not count. For a new group, a name or either choice is enough.
bool OverlayEditGroup::isFilledIn() const {
    const auto group = fetch<XLogicUserGroup>(route_->userGroup);
    return name_->getText() != (group ? group->name : "") ||
           shape_ != (group ? std::optional(group->iconTypeEnum) : std::nullopt) ||
           color_ != (group ? std::optional(group->iconColorEnum) : std::nullopt);
}

void OverlayEditGroup::submit() {
    if (!hasEntered()) return;
    if (!shape_) return refuse(tr("sceneOverlayEditGroup_missingShape"));
    if (!color_) return refuse(tr("sceneOverlayEditGroup_missingColor"));
    const std::string name = name_->getText();
    name_->setText(name);
    if (const auto why =
            XLogicUserGroup::refusalOf({name, *shape_, *color_}, route_->userGroup, route_->userRelation))
        return refuse(*why);

    auto group = fetch<XLogicUserGroup>(route_->userGroup);
    // Made only here, after the checks, so a refused or abandoned form leaves no empty group
    // behind.
    if (!group) group = create<XLogicUserGroup>();
    group->name = name;
    group->iconTypeEnum = *shape_;
    group->iconColorEnum = *color_;
    group->save();
    notices().playSound("update");
    // The callback is copied so that it stays alive if route_ is replaced while it runs.
    const auto callback = *route_->yesCallback;
    callback(group->uuid);
    goBack();
}

void OverlayEditGroup::wentBack() {
    if (route_->noCallback) route_->noCallback();
}
