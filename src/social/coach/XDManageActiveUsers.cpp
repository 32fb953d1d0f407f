/*
 * Shows the archers being scored as a row of tiles, with a button below that opens a panel for
 * adding more. The copy of activeArcherUUIDs in options_ is the working list: adding and removing
 * change it, update the tiles and report the whole list through activeListChanged. Choosing a tile
 * fades this view out, closes the panel and passes the archer on. Removal goes through a
 * confirmation first.
 */
#include "social/coach/XDManageActiveUsers.h"

#include "XDCommon/lists/XDPickerHorizontal.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/rows/AddRow.h"
#include "platform/transitions.h"
#include "social/coach/XDPickerItemUserProfile.h"
#include "social/coach/XDisplayArcherSelectSlidePanel.h"
#include "social/shownName.h"

namespace {

// listBottom is 52 + 71 = 123. The add row starts 10 below it, and the panel fills the rest: 277
// of a height of 400.
constexpr double listTop = 52, listHeight = 71, listBottom = listTop + listHeight;
constexpr double panelRim = 3;  // the closed panel has no handle, so its rim stays off the screen

}  // namespace

XDManageActiveUsers::XDManageActiveUsers(const Options& options) : options_(options) {
    const double width = options.maxWidth;
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, options.maxHeight}, .fill = {"WHITE", .8}}));
    tiles_ = appendItem<XDPickerHorizontal>(
        {.maxWidth = width - 6,
         .maxHeight = listHeight,
         .onItemSelectCallback = [this](XDPickerItem& tile) { selected(tile); },
         .onItemReselectCallback =
             [this](XDPickerItem& tile) {
                 if (options_.userReselectedCallback)
                     options_.userReselectedCallback(dynamic_cast<XDPickerItemUserProfile&>(tile).user);
             }},
        {.x = 3, .y = listTop});
    for (const Uuid& archer : options_.activeArcherUUIDs) addTile(archer);
    // Cleared only after the first tiles are in. Until then, selecting the remembered archer must
    // not hide the view or call back, and selected() must not reach panel_, which is still null.
    isInitialLoad_ = false;

    const auto adding = appendItem<AddRow>({.maxWidth = width - 8,
                                            .buttonName = "PLUS",
                                            .caption = tr("add_archer"),
                                            .add = [this] { panel_->open(); }},
                                           {.x = 4, .y = listBottom + 10});
    // Made after the add row, because onSlide captures that row to hide it while the panel is
    // open. The row's own action reads panel_ at the time of the tap, so it can be made first.
    panel_ = appendItem<XDisplayArcherSelectSlidePanel>(
        {.panel = {.name = "selectArchersPanel",
                   .panelWidth = width - 2,
                   .panelHeight = options.maxHeight - listBottom,
                   .fillColor = ui::Rgba{1, .88, .78}},
         .coachUUID = options.coachUUID,
         .isLeftOut =
             [this](const Uuid& archer) {
                 // Looks in the working list at each call, so archers added or removed since the
                 // start are taken into account.
                 return std::ranges::count(options_.activeArcherUUIDs, archer) > 0;
             },
         .selectArcherAction = [this](const Uuid& archer) { addArcher(archer); },
         .onSlide = [adding](bool isOpen) { adding->visible(!isOpen); }},
        {.x = width + panelRim, .y = listBottom});
}

void XDManageActiveUsers::addTile(const Uuid& archer) {
    const auto tile = std::make_shared<XDPickerItemUserProfile>(XDPickerItemUserProfile::Tile{
        .user = archer,
        .onCloseCallback = [this](XDPickerItemUserProfile& closed) { removePickerItem(closed); }});
    tiles_->insertItem(tile);
    // Tiles added later are not selected, since that would count as a choice and close the view.
    if (isInitialLoad_ && archer == lastArcherSelectedForScoring.get()) tiles_->selectItem(*tile);
}

void XDManageActiveUsers::selected(XDPickerItem& tile) {
    notices().playSound("click");
    tiles_->scrollToItemIfNotVisible(tile);
    // The scrolling above is wanted at the start too, so that the remembered archer is in sight.
    // What follows is for real choices.
    if (isInitialLoad_) return;
    // Hidden only when the fade has ended, as hiding at once would cut it off.
    ui::to(scope_, *this, {.alpha = 0, .ms = 300, .done = [this] { visible(false); }});
    panel_->close();
    if (options_.userSelectedCallback)
        options_.userSelectedCallback(dynamic_cast<XDPickerItemUserProfile&>(tile).user);
}

void XDManageActiveUsers::addArcher(const Uuid& archer) {
    panel_->close();
    auto& active = options_.activeArcherUUIDs;
    // Keeps the list free of duplicates, and reports it only when it has changed.
    if (std::ranges::count(active, archer) == 0) {
        active.push_back(archer);
        (*options_.activeListChanged)(active);
        addTile(archer);
    }
    // Runs for new and known archers alike, so the tile comes into sight in both cases.
    for (const auto& tile : tiles_->pickerList())
        if (dynamic_cast<XDPickerItemUserProfile&>(*tile).user == archer)
            tiles_->scrollToItemIfNotVisible(*tile);
}

void XDManageActiveUsers::removePickerItem(XDPickerItemUserProfile& tile) {
    const auto user = XLogicUser::fetchIfExists(tile.user);
    // Without the record there is no name for the question, so the tile stays.
    if (!user) return;
    // Keeps the archer's id and not the tile, which may be gone when the answer comes.
    confirm(scope_, tr("sceneScoringTarget_removeArcher", social::shownName(*user)),
            [this, archer = tile.user] { removeArcher(archer); });
}

void XDManageActiveUsers::removeArcher(const Uuid& archer) {
    std::erase(options_.activeArcherUUIDs, archer);
    // Goes through a copy of the list, because deleteItem changes the original during the loop.
    for (const auto& tile : XDPickerItem::List(tiles_->pickerList()))
        if (dynamic_cast<XDPickerItemUserProfile&>(*tile).user == archer) tiles_->deleteItem(*tile);
    (*options_.activeListChanged)(options_.activeArcherUUIDs);
    // Comes after the report of the new list, so the caller already has a list without this archer
    // when it learns that nobody is chosen.
    if (archer == options_.currentArcherUUID && options_.userSelectedCallback)
        options_.userSelectedCallback(std::nullopt);
}

bool XDManageActiveUsers::handleBackKeyReleased() {
    return panel_->handleBackKeyReleased();
}
