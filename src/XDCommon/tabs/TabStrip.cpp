/*
 * Draws a strip of tabs and keeps one selected. `appendTab` makes the plate, the icon and the
 * title, with the panel hidden, and the owner then calls `select` or `selectRemembered` to show
 * one. A selection is stored in the `remembered` setting, after which the old panel is hidden and
 * the new one shown. The titles share one width, so they are fitted again whenever a tab is added
 * or an icon appears or goes.
 */
#include "XDCommon/tabs/TabStrip.h"

#include <algorithm>

#include "XDCommon/tabs/tabLook.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "data/settings/appLocalPersistence.h"
#include "platform/press.h"

namespace {

constexpr double gap = 2;
constexpr double titleHeight = tabHeight - 2;  // the outline takes the rest

}  // namespace

Setting<std::string> selectedTabOf(const std::string& report) {
    return {appLocalPersistence::reportPreference(report, "SELECTED_TAB_ID")};
}

TabStrip::TabStrip(const Options& options)
    : XDLayoutHorizontal({.maxWidth = options.maxWidth, .layoutStyle = distributeHorizontal}),
      options_(options) {}

void TabStrip::appendTab(Tab given) {
    Drawn tab{std::move(given)};
    tab.plate = appendItem<XDLayoutHorizontal>(
        {.frameStyle = styles::tabDefault, .xItemGap = gap, .alignmentVertically = automatic});
    if (tab.icon) {
        tab.mark = tab.plate->appendItem<XDTapIcon>(*tab.icon);
        tab.mark->name = tab.icon->box.id;
        tab.mark->visible(false);
    }
    const auto title = tab.plate->appendItem<XD>({});
    // This invisible box holds the title at full height, even when a squeezed label is lower.
    title->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {1, titleHeight}, .fill = "TRANSPARENT"}));
    tab.label = title->add(ui::text({.text = oneLine(tab.title),
                                     .at = {0, titleHeight / 2, ui::Left},
                                     .font = BoldFontName,
                                     .fontSize = 15,
                                     .align = ui::Align::Centre}));
    // Taken before `fitTitles` can squeeze the label, because later fittings sort by the full
    // width.
    tab.wanted = tab.label->size().w;
    ui::onRelease(*tab.plate, [this, id = tab.id] { select(id, Click::Heard); }, {ui::Press::OnIt});

    // The tab must be in the list before the titles are fitted. The local copy shares its plate
    // and label with the stored one, so `dress` below still changes what is drawn.
    tabs_.push_back(tab);
    fitTitles();
    dress(tab, false);
    tab.hide();
}

bool TabStrip::hasTab(const std::string& id) const {
    return std::ranges::count(tabs_, id, &Tab::id) > 0;
}

const TabStrip::Drawn& TabStrip::tabWith(const std::string& id) const {
    const auto tab = std::ranges::find(tabs_, id, &Tab::id);
    if (tab == tabs_.end()) throw Error("There is no tab with the id: " + id);
    return *tab;
}

void TabStrip::showIcon(const std::string& id, bool isShown) {
    // An unknown id throws, but a tab without an icon is passed over.
    if (const ui::NodeRef mark = tabWith(id).mark) mark->visible(isShown);
    fitTitles();
}

void TabStrip::select(const std::string& id, Click click) {
    // A tap on the selected tab does nothing: no sound, and its panel is not shown again.
    if (selectedId_ == id) return;
    const Drawn next = tabWith(id);  // a copy, because a panel may add tabs, or end them all
    const auto before = selectedId_ ? std::optional(tabWith(*selectedId_)) : std::nullopt;
    // Set and stored before any panel is called, so that code run by `hide` or `show` already sees
    // the new selection.
    selectedId_ = id;
    options_.remembered->set(id);
    if (click == Click::Heard) notices().playSound(options_.sound);

    dress(next, true);
    if (before) {
        dress(*before, false);
        before->hide();
    }
    next.show();
}

void TabStrip::selectRemembered(Click click) {
    if (tabs_.empty()) throw Error("There are no tabs to select from");
    const std::string stored = options_.remembered->get();
    // The stored id may belong to a tab that this strip does not have, and then the first one is
    // taken.
    select(hasTab(stored) ? stored : tabs_.front().id, click);
}

// The shortest title gets its share of the room first: what it does not need is left for the longer ones.
void TabStrip::fitTitles() {
    // For a width of 300 and three tabs without icons, 298 - 3 * (6 + 6 + 2) = 256 is left. Titles
    // that want 40, 90 and 200 are offered 85.3, then 216 / 2 = 108, then 126, so only the longest
    // is squeezed.
    double room = options_.maxWidth - gap;
    std::vector<const Drawn*> waiting;
    for (const Drawn& tab : tabs_) {
        room -= styles::tabDefault.padding.left + styles::tabDefault.padding.right + gap;
        if (tab.mark && tab.mark->visible()) room -= tab.icon->size + gap;
        waiting.push_back(&tab);
    }
    // Sorted from long to short, so that the shortest is at the back, where `pop_back` removes it
    // cheaply.
    std::ranges::sort(waiting, std::greater{}, &Drawn::wanted);
    for (; !waiting.empty(); waiting.pop_back()) {
        const Drawn& tab = *waiting.back();
        squeeze(*tab.label, room / double(waiting.size()), {.height = titleHeight - 4});
        // Takes off what the label really fills after squeezing, so unused room passes to the
        // next.
        room -= tab.label->extent().w;
        tab.plate->changed();
    }
}

void TabStrip::dress(const Drawn& tab, bool isSelected) {
    const TabLook look = tabLook(isSelected);
    tab.label->fill(look.title);
    tab.plate->setBackgroundColor({look.plate, look.plateAlpha});
    tab.plate->setBorderColor(look.outline);
    tab.plate->setBorderSize(look.outlineWidth);
}
