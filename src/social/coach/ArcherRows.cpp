/*
 * Builds a vertical list of archers with one mini card per row, and finds the archers that a coach
 * can pick from. The list owns the set of unchecked archers and hands each row a pointer to it, so
 * a checkbox writes straight into the list's state and included() reads the result back. Taps on a
 * row go through the two callbacks made in listOf: one for a new selection, one for a row that is
 * selected already.
 */
#include "social/coach/ArcherRows.h"

#include "base/Notices.h"
#include "display/cards/XDisplayCardArcherMini.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"

namespace social {

namespace {

constexpr double rowHeight = 32;
constexpr CardStyle evenRow{{"GRAY_LIGHT", "GRAY", 0}, {"ORANGE_LIGHT", "GRAY", 0}},
    oddRow{{"LIGHT_YELLOW", "GRAY", 0}, {"ORANGE_LIGHT", "GRAY", 0}};

class ArcherRow final : public XDPickerItem {
public:
    struct Content {
        Uuid archer;
        bool hasBox;
        std::set<Uuid>* excluded;  // kept by the list
        std::function<void(const Uuid&, bool)> changed;
    };
    ArcherRow(Content content, const Options& options)
        : XDPickerItem(options), archer(content.archer), content_(std::move(content)) {}

    // Must stay declared before content_: members are initialised in this order, and the
    // constructor copies the archer out of the content before it moves the content away.
    const Uuid archer;

private:
    void render() override {
        const auto user = XLogicUser::fetchIfExists(archer);
        if (!user) return;
        const auto change = [this](const Ptr<XLogicUser>&, bool isIncluded) {
            if (isIncluded)
                content_.excluded->erase(archer);
            else
                content_.excluded->insert(archer);
            // Runs after the set has changed, so a caller that asks included() from here gets the
            // new state.
            if (content_.changed) content_.changed(archer, isIncluded);
        };
        renderGroup().appendItem<XDisplayCardArcherMini>(
            {.archer = user,
             .width = maxWidth(),
             .height = maxHeight(),
             .includeCheckbox = content_.hasBox,
             .includeArcher = !content_.excluded->contains(archer),
             .selectionChangeAction = change});
    }

    const Content content_;
};

}  // namespace

std::vector<Uuid> fetchArchersInView(const Uuid& coach) {
    std::vector<Uuid> archers;
    for (const auto& relation : XLogicUser::fetchUser(coach)->fetchArcherCoachRelations())
        if (relation->isEstablished() && relation->isInView()) archers.push_back(relation->otherUUID(coach));
    return archers;
}

ArcherRows::ArcherRows(const Options& options)
    : XDPickerVertical(listOf(options, this)), archers_(options.archers) {
    // The style is chosen before the row goes in: the first row sees a size of 0 and takes
    // evenRow, the second sees 1 and takes oddRow.
    for (const Uuid& archer : archers_)
        insertItem(std::make_shared<ArcherRow>(
            ArcherRow::Content{archer, options.includeCheckbox, &excluded_, options.selectionChangeAction},
            XDPickerItem::Options{.maxWidth = maxWidth() - 10,
                                  .maxHeight = rowHeight,
                                  .style = pickerList().size() % 2 ? oddRow : evenRow}));
}

// Static because it runs while the base class is still waiting for its options, before archers_
// and excluded_ exist. The pointer to the list may be kept here, but not used until a tap.
XDPicker::Options ArcherRows::listOf(const Options& options, ArcherRows* list) {
    const auto select = [list](XDPickerItem& row) {
        notices().playSound("click");
        list->scrollToItemIfNotVisible(row);
    };
    // The action is copied, since the options may be gone by the time of a tap.
    const auto reselect = [act = options.selectArcherAction](XDPickerItem& row) {
        if (act) act(dynamic_cast<ArcherRow&>(row).archer);
    };
    return {.maxWidth = options.maxWidth,
            .maxHeight = options.maxHeight,
            .style = styles::pickerCards,
            .itemGap = 0,
            .onItemSelectCallback = select,
            .onItemReselectCallback = reselect,
            .noPickerItemsMessage = options.noArchers};
}

// Walks archers_ and not the set, which keeps the order. With A, B and C listed and B unchecked,
// the result is A, C.
std::vector<Uuid> ArcherRows::included() const {
    std::vector<Uuid> ticked;
    std::ranges::copy_if(archers_, std::back_inserter(ticked),
                         [this](const Uuid& archer) { return !excluded_.contains(archer); });
    return ticked;
}

}  // namespace social
