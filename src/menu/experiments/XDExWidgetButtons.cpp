/*
 * Lays out the button catalogue in rows that follow a fixed plan, and ends with a row of one plain
 * button in four colours. The rows draw from a shared list of the buttons still left, so a button
 * that has been placed is not placed again. Pressing one just plays the sound of a refusal.
 */
#include "menu/experiments/XDExWidgetButtons.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "app/look/appColors.h"
#include "base/Notices.h"
#include "base/log.h"

using toolkit::buttonCatalogue;
using toolkit::CatalogueButton;

namespace {

// Names that begin with LOGENTRY_EQUIP also begin with LOGENTRY_, so the row for them must stand
// before the journal rows in the plan, or those could take them.
constexpr std::string_view journal = "LOGENTRY_", setupEntries = "LOGENTRY_EQUIP", controls = "CONTROL_";

// The rows of the page, each with up to `size` buttons whose names begin with `prefix`; "": with any others.
constexpr struct {
    // The rows with "" have room for 6 + 8 + 64 + 7 + 16 + 7 = 108 buttons. If the catalogue
    // outgrows that, the plan needs another row.
    std::string_view prefix;
    std::size_t size;
    int rows = 1;
} plan[] = {{"", 6},    {"", 8}, {setupEntries, 2}, {journal, 5, 2}, {controls, 8},
            {"", 8, 8}, {"", 7}, {"", 8, 2},        {"", 7}};

bool belongs(std::string_view name, std::string_view prefix) {
    if (prefix.empty()) return !name.starts_with(journal) && !name.starts_with(controls);
    return name.starts_with(prefix);
}

void refuseQuietly() {
    notices().playSound("badMove");
}

}  // namespace

XDExWidgetButtons::XDExWidgetButtons(const Options& options) : XDExWidget(options) {
    onTap([](const ui::Tap&) {
        logit("TAP BLEEDTHROUGH");
        return true;
    });
    buttonTest();
}

void XDExWidgetButtons::buttonTest() {
    const auto addRow = [this] {
        return appendItem<XDLayoutHorizontal>({.maxWidth = availableContentWidth() - 8,
                                               .frameStyle = styles::buttonBoxStyle,
                                               .layoutStyle = XDLayoutHorizontal::distributeHorizontal,
                                               .xItemGap = 2,
                                               .alignmentVertically = XDLayoutHorizontal::automatic});
    };
    // A copy, because placed buttons are erased from it.
    std::vector<CatalogueButton> left(buttonCatalogue().begin(), buttonCatalogue().end());
    for (const auto& [prefix, size, rows] : plan)
        for (int i = 0; i < rows; ++i) {
            const auto row = addRow();
            for (std::size_t taken = 0; taken < size; ++taken) {
                // A caption needs room, so each row begins with one and goes on without.
                const auto next =
                    std::ranges::min_element(left, {}, [&, prefix = prefix](const CatalogueButton& entry) {
                        // False sorts before true, so buttons that belong come first, and among
                        // them those with the wanted caption. For the first place, a captioned one
                        // gives (false, false) and a plain one (false, true), which is taken if no
                        // captioned one is left. Among equals the order of the catalogue decides.
                        return std::pair(!belongs(entry.name, prefix), entry.isCaptioned != (taken == 0));
                    });
                // The best of the list can still be a stranger, when none that belongs is left;
                // the row then ends short.
                if (next == left.end() || !belongs(next->name, prefix)) break;
                const double edge = prefix == controls ? 33 : next->isCaptioned ? 47 : 30;
                row->appendItem(
                       XDButton::getButton(next->name, refuseQuietly, {.size = edge, .showCaption = true}))
                    ->hint = next->name;
                // Comes last, as erasing ends the use of `next`.
                left.erase(next);
            }
        }

    const auto plain = addRow();
    for (const char* color : {"GREEN", "GRAY", "RED", "ORANGE"})
        plain->appendItem<XDButton>({.onReleaseCallback = refuseQuietly,
                                     .size = 36,
                                     .color = appColors::getColor(color),
                                     .imagePath = "btns2/nav/back.png",
                                     .caption = color});
}
