/*
 * Runs the app for one gallery page, stacks what the page adds in a column, and collects faults
 * and layout flaws at each picture. A page calls snap() for its steps; finish() takes one picture
 * if there was none and then searches the log. Pages enter themselves by name in a shared map when
 * they are constructed.
 */
#include "gallery/Sheet.h"

#include <iostream>

#include "base/Error.h"
#include "display/quickTabs/XDQuickTabHolder.h"

namespace {

constexpr double margin = 8, restMs = 1000;

bool tellsOfFault(const std::string& text) {
    for (const char* sign : {"String Not Found", "KeyString was nil", "picture missing"})
        if (text.find(sign) != std::string::npos) return true;
    return false;
}

}  // namespace

Sheet::Sheet(StartOptions options, FileOf fileOf, test::Server server)
    : OnScreen(std::move(options), std::move(server)), fileOf_(std::move(fileOf)) {
    column =
        page->appendItem<XDLayoutVertical>({.maxWidth = width, .yItemGap = 6}, {.x = margin, .y = margin});
}

void Sheet::addQuickTabs() {
    XDQuickTabHolder::createSingleton();
    gQuickTabs().hideTab(QuickTab::SETUP);
}

void Sheet::heading(const std::string& text) {
    // The gap is part of the heading's own box: the first is 11 high with its text at 0, later
    // ones are 17 high with their text at 6.
    const double above = column->getContainedItemsCount() > 0 ? 6 : 0;
    column->appendItem<XDText>({.box = {.fixedHeight = above + 11},
                                .text = text,
                                .y = above,
                                .font = BoldFontName,
                                .fontSize = 10,
                                .color = "DARK_ORANGE",
                                .scalingToWidthX = width});
}

Ptr<XDLayoutHorizontal> Sheet::row(double gap) {
    return column->appendItem<XDLayoutHorizontal>({.xItemGap = gap});
}

void Sheet::snap(const std::string& step) {
    isPictured_ = true;
    for (const std::string& flaw : flaws()) seenFlaws.push_back(step.empty() ? flaw : step + ": " + flaw);
    for (const std::string& text : texts())
        if (tellsOfFault(text)) faults.push_back("shows \"" + text + '"');
    // The column starts at `margin`, so on a screen of 480 it may be 472 high.
    if (margin + column->measure().h > ui::screen().height) faults.push_back("is taller than its screen");
    if (const auto open = alert()) faults.push_back("alert: " + open->text);

    const std::filesystem::path file = fileOf_(step);
    // The checks above have run by now, so a page is tested even when no picture is written.
    if (file.empty()) return;
    picture(file);
    std::cout << file.string() << '\n';
}

void Sheet::finish() {
    if (!isPictured_) {
        advance(restMs);
        snap("");
    }
    for (const Json& line : logged("log"))
        if (tellsOfFault(line["text"])) faults.push_back(line["text"]);
}

Page::Page(const std::string& name, std::function<void(Sheet&)> fill, double height, std::string services,
           test::Server server)
    : fill(std::move(fill)), height(height), services(std::move(services)), server(std::move(server)) {
    // Pages are globals, so a duplicate name ends the program before main() starts.
    if (!all().emplace(name, this).second) throw Error("Two pages are called " + name);
}

std::map<std::string, const Page*>& Page::all() {
    // Built on first use, so it exists whichever file's globals are initialized first.
    static std::map<std::string, const Page*> pages;
    return pages;
}
