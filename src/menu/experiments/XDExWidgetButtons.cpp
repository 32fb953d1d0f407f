#include "menu/experiments/XDExWidgetButtons.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "app/look/appColors.h"
#include "base/Notices.h"
#include "base/log.h"

using toolkit::buttonCatalogue;

namespace {

constexpr std::string_view journal = "LOGENTRY_", setupEntries = "LOGENTRY_EQUIP", controls = "CONTROL_";

// The rows of the page, each with up to `size` buttons whose names begin with `prefix`; "": with any others.
constexpr struct {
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
    std::vector<std::string_view> left;
    for (const auto& entry : buttonCatalogue()) left.push_back(entry.name);
    for (const auto& [prefix, size, rows] : plan)
        for (int i = 0; i < rows; ++i) {
            const auto row = addRow();
            for (std::size_t taken = 0; taken < size; ++taken) {
                const auto next = std::ranges::find_if(
                    left, [prefix = prefix](std::string_view name) { return belongs(name, prefix); });
                if (next == left.end()) break;
                row->appendItem(XDButton::getButton(*next, refuseQuietly, {.size = 32}))->hint = *next;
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
