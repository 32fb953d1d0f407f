/*
 * Lists the groups of archers with a checkbox each, and a box above that sets them all. A tick is
 * written to its group at once through setVisibility(), and tell() then informs the host, if it
 * gave a callback. The box for all changes the groups themselves and has buildRows() make the rows
 * again from them, so the rows follow the state that the groups hold.
 */
#include "social/groups/XDWidgetManageArcherGroups.h"

#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "XDCommon/texts/XDText.h"
#include "app/look/frames.h"
#include "base/tr.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"
#include "platform/transitions.h"
#include "social/groups/groupBadge.h"

namespace {

constexpr double edge = 6, headHeight = 42, rowHeight = 40, rowBadge = 35;

}  // namespace

XDWidgetManageArcherGroups::XDWidgetManageArcherGroups(const Route& route, ui::Size size)
    : route_(route),
      all_(appendItem<XDCheckbox>({.maxWidth = size.w - 2 * edge,
                                   .title = tr("selectAll"),
                                   .stateChangeCallback = [this] { showAll(all_->isOn()); }},
                                  {.x = edge, .y = 4})),
      rows_(appendItem<XDScrollView>({.maxWidth = size.w, .maxHeight = size.h - headHeight},
                                     {.y = headHeight})) {
    XLogicUser::fetchUser(route.coachUUID, XEnumUserType::COACH);
    buildRows();
    ui::from(scope_, *this, {.alpha = 0, .ms = 300});
}

void XDWidgetManageArcherGroups::buildRows() {
    // Rows and boxes_ are emptied together, because each row's callback finds its box by its place
    // in boxes_.
    rows_->column().purgeContainedItems();
    boxes_.clear();
    const double width = rows_->availableContentWidth();
    for (const auto& group : XLogicUser::fetchUserGroups()) {
        const auto row = rows_->appendItem<XD>({.box = {.fixedHeight = rowHeight}});
        // boxes_ does not hold this row's box yet, so its size plus 1 numbers the rows from 1.
        row->add(ui::box({.at = {0, 0, ui::TopLeft},
                          .size = {width, rowHeight},
                          .fill = nextRowColor(int(boxes_.size()) + 1).normal}));
        row->appendItem(social::groupBadge(group->iconTypeEnum, group->iconColorEnum, rowBadge),
                        {.x = edge, .y = 2});
        // The box does not exist yet, so the callback keeps the index it will get: for the third
        // group boxes_ holds two, and place is 2.
        const auto setVisibility = [this, group, place = boxes_.size()] {
            group->setVisibility(boxes_[place]->isOn());
            tell();
        };
        boxes_.push_back(row->appendItem<XDCheckbox>({.maxWidth = width - rowBadge - 3 * edge,
                                                      .title = group->name,
                                                      .isChecked = group->getVisibility(),
                                                      .stateChangeCallback = setVisibility},
                                                     {.x = rowBadge + 2 * edge, .y = 4}));
    }
    if (boxes_.empty())
        rows_->appendItem<XDText>({.text = tr("xdArcherGroupsSlidePanel_noGroupsWarning"),
                                   .x = width / 2,
                                   .y = rows_->measure().h / 2 - headHeight,
                                   .width = width - 2 * edge,
                                   .font = ItalicFontName,
                                   .fontSize = 13,
                                   .align = ui::Align::Centre});
}

void XDWidgetManageArcherGroups::showAll(bool isShown) {
    for (const auto& group : XLogicUser::fetchUserGroups()) group->setVisibility(isShown);
    // The rows took their ticks when they were built, so they are made again to show the new
    // state. all_ lies outside rows_ and survives this.
    buildRows();
    tell();
}

void XDWidgetManageArcherGroups::tell() const {
    if (route_.changeGroupsCallback) route_.changeGroupsCallback();
}
