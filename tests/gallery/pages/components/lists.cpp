/*
 * Exercises card lists, from single cards and their contents to scrolling lists, horizontal
 * strips, action trays and an item chooser. Facts supplies the text and button names, SampleCard
 * turns them into a picker card, and idle() gives the buttons callbacks that do nothing. Most
 * pages only arrange widgets; the list page also taps and drags, and there each step relies on the
 * state left by the one before.
 */
#include "XDCommon/lists/XDPickerHorizontal.h"
#include "display/cards/ContentCard.h"
#include "display/cards/XDPickerItemTitleAndText.h"
#include "display/cards/XDWidgetSelectItem.h"
#include "display/cards/XDisplayActionTray.h"
#include "gallery/Sheet.h"

using display::TrayAlign;

namespace {

// The empty defaults let a card be described by its title alone, as in {title}. Equality covers
// the title, lines and actions together.
struct Facts {
    std::string title;
    std::vector<std::string> lines{}, actions{};

    bool operator==(const Facts&) const = default;
};

// The result is a sorted map, so the order of the names passed in is lost and a repeated name
// yields one entry.
std::map<std::string, ReleaseAction> idle(const std::vector<std::string>& buttons) {
    std::map<std::string, ReleaseAction> actions;
    for (const std::string& button : buttons) actions[button] = [] {};
    return actions;
}

// Card that draws a title with lines of text below it, and gains an action tray on selection if
// its facts name any actions.
class SampleCard final : public XDPickerItem {
public:
    SampleCard(Facts facts, Options options) : XDPickerItem(std::move(options)), facts_(std::move(facts)) {}

private:
    std::string preTitle() const override { return facts_.title; }
    // The title is scaled to the card's width less 14, which matches the column's inset of 7 on
    // the left with 7 on the right: a card 300 wide leaves 286.
    void render() override {
        const auto column =
            renderGroup().appendItem<XDLayoutVertical>({.maxWidth = maxWidth()}, {.x = 7, .y = 2});
        column->appendItem<XDText>(
            {.text = facts_.title, .font = BoldFontName, .fontSize = 16, .scalingToWidthX = maxWidth() - 14});
        for (const std::string& line : facts_.lines) column->appendItem<XDText>({.text = line});
    }
    void _assertionsForSelected() override {
        // Without actions there is nothing to put in a tray, so selecting such a card adds none.
        if (facts_.actions.empty()) return;
        selectionGroup().appendItem<XDisplayActionTray>(
            {.name = "sample", .rowWidth = maxWidth(), .actions = idle(facts_.actions)});
    }

    Facts facts_;
};

Ptr<XDPickerItem> card(Facts facts, XDPickerItem::Options options) {
    return std::make_shared<SampleCard>(std::move(facts), std::move(options));
}

// Card whose whole content is decided by the caller. content() returns a copy, so the stored
// original stays intact however often it is asked for.
class SaidCard final : public ContentCard {
public:
    SaidCard(CardContent said, const CardStyle& style)
        : ContentCard({310, 44, style, styles::cardWarning}), said_(std::move(said)) {}

private:
    CardContent content() override { return said_; }

    CardContent said_;
};

const Page contents("cardContents", [](Sheet& sheet) {
    const std::string name = "The county's open winter championship for all kinds of bow, 2026";
    const CardContent::Icon lock{"icons/lock.png", tr("warning")};
    // The style defaults to that of an event card; only the first card below passes another.
    const auto said = [](CardContent content, const CardStyle& style = styles::eventCard) {
        return std::make_shared<SaidCard>(std::move(content), style);
    };
    // The three cards range from one with a picture and a two-part paragraph, through one with
    // seven icons and two figures, to one with little more than a heading line and no tray.
    const XDPickerItem::List cards{
        said({.heading = {{tr("arrows"), 14, BoldFontName}},
              .date = "Fri Mar 06, 2026 19:02",
              .side = {CardContent::image("icons/camera.png", {54, 54})},
              .lines = {{.text = tr("doNotInterrupt") + '\n' + name,
                         .fontSize = 11,
                         .font = ItalicFontName,
                         .isParagraph = true}},
              .picture = CardContent::image("icons/medal.png", {32, 32}, .7)},
             styles::logEntryText),
        said({.heading = {{name, 16, BoldFontName}},
              .side = {CardContent::button("EDIT", [] {})},
              .lines = {{name}, {tr("selectLanguageOfChoice")}, {tr("selectLanguageOfChoice")}},
              .icons = std::vector(7, lock),
              .figures = {"8.66", "36 / 72"}}),
        said({.lines = {{tr("warning"), 16, BoldFontName}}, .icons = {lock}, .hasTray = false})};
    cards.back()->warning();
    sheet.show<XDPickerVerticalCards>({.maxWidth = 318, .maxHeight = 470, .pickerList = cards});
});

const Page browser("list", [](Sheet& sheet) {
    // Six rounds of three titles make 18 cards, so titles repeat and cannot identify an event; the
    // code below uses the index instead.
    XDPickerItem::List events;
    for (int i = 0; i < 6; ++i)
        for (const char* title : {"Club indoor league", "Tuesday practice", "Forest field shoot"})
            events.push_back(
                card({title, {"1087 / 1200 :: 41X", "Oak Lane Hall"}}, {310, 60, styles::eventCard}));
    const auto list = sheet.show<XDPickerVerticalCards>({.maxWidth = 320,
                                                         .maxHeight = 440,
                                                         .pickerList = events,
                                                         .justify = XDPicker::Justify::Right,
                                                         .includeScrollBar = true},
                                                        {.x = -1, .y = 39});
    const Facts round{"Indoor 18 m",
                      {"548 / 600 :: 22X", "40 cm @ 18 m"},
                      {"FAVORITE", "SUMMARY", "ANALYSIS", "JOURNAL", "DELETE"}};
    // Hangs two rounds under the first event. Only the first round has actions, so only it can
    // show a tray when selected.
    events[0]->showSubPickers(
        {card(round, {300, 88, styles::roundCard}),
         card({"Double 25 m and 18 m", {"539 / 600 :: 19X"}}, {300, 60, styles::roundCard})});
    sheet.advance(1000);
    // Selecting the round is what creates its tray, so this tap has to come before the one on
    // #TRAY.
    sheet.tap("Indoor 18 m");
    sheet.advance(100);
    sheet.snap("selected");
    sheet.tap("#TRAY");
    sheet.advance(4000);
    sheet.snap("tray");
    // Drags upwards by 100, from y 400 to y 300. The short advance that follows lets the list move
    // on after release before the picture is taken.
    sheet.drag({100, 400}, {100, 300}, 100);
    sheet.advance(300);
    sheet.snap("flung");
});

const Page cards("cards", [](Sheet& sheet) {
    // Puts the cards in a strip and returns them, so that the caller can change their looks one by
    // one. They must be in a picker first, because selection goes through myPicker().
    const auto strip = [&](std::vector<std::string> titles, const CardStyle& style) {
        XDPickerItem::List list;
        for (const std::string& title : titles)
            list.push_back(card({title}, {72, 50, style, styles::cardWarning}));
        sheet.column->appendItem<XDPickerHorizontal>(
            {.maxWidth = Sheet::width - 2, .maxHeight = 60, .pickerList = list, .includeScrollBar = true});
        return list;
    };
    sheet.heading("At rest, selected, warning, highlight");
    const auto looks = strip({"Event", "Event", "Event", "Event", "Event"}, styles::eventCard);
    // Selects through the picker that owns the card instead of on the card itself.
    looks[1]->myPicker()->selectItem(*looks[1]);
    looks[2]->warning();
    looks[3]->addHighlight();

    sheet.heading("At rest, selected with a warning, shielded, busy");
    const auto covers = strip({"Round", "Round", "Round", "Round"}, styles::roundCard);
    covers[1]->myPicker()->selectItem(*covers[1]);
    covers[1]->warning();
    covers[2]->shield();
    covers[3]->busy();

    sheet.heading("A remark; no cards");
    const auto remark = std::make_shared<XDPickerItemTitleAndText>(XDPickerItemTitleAndText::Options{
        .card = {292, 20, styles::grayCard},
        .title = "3 archers are not listed",
        .text = "They belong to groups that are hidden. Show a group again to see its archers here."});
    sheet.column->appendItem<XDPickerVerticalCards>(
        {.maxWidth = Sheet::width - 2, .maxHeight = 60, .pickerList = {remark}});
    // No pickerList is given, so the message for an empty list has its turn.
    sheet.column->appendItem<XDPickerVerticalCards>(
        {.maxWidth = Sheet::width - 2,
         .maxHeight = 60,
         .noPickerItemsMessage = "No events yet. Add your first one with the green button above."});
});

const Page trays("trays", [](Sheet& sheet) {
    // Takes the options by value, so setting the name here leaves the caller's copy alone. More
    // than six actions get a row 92 high, otherwise 48: ten actions give 92 and three give 48.
    const auto tray = [&](const std::string& heading, XDisplayActionTray::Options options) {
        sheet.heading(heading);
        const auto row =
            sheet.column->appendItem<XD>({.box = {.fixedHeight = options.actions.size() > 6 ? 92 : 48}});
        row->add(block(Sheet::width, 48, "ORANGE_LIGHT"));
        options.name = heading;
        return row->appendItem<XDisplayActionTray>(options);
    };
    XDisplayActionTray::Options options{
        .name = "", .rowWidth = Sheet::width, .actions = idle({"EDIT", "SHOOT", "DELETE"})};
    const auto closed = tray("Closed, with a shortcut", options);
    // The shortcut is built by the tray but added to the tray's parent, beside the tray, so it
    // does not depend on the tray being open.
    closed->parent()->add(closed->buildActionButton("SHOOT"))->moveTo(Sheet::width - 64, 2);
    // The same options object is changed step by step, so the left alignment also holds for the
    // third tray. The full assignment before the last tray resets it.
    options.align = TrayAlign::Left;
    tray("On the left", options)->open();
    options.alwaysShowButtonCount = 1;
    tray("Closed, with one button showing", options);
    options = {.name = "",
               .rowWidth = Sheet::width,
               .actions = idle({"SHOOT", "EDIT", "SUMMARY", "ANALYSIS", "GALLERY", "JOURNAL", "CHAT", "EMAIL",
                                "PHONE", "DELETE"})};
    tray("Two rows", options)->open();
});

const Page chooser("selectItem", [](Sheet& sheet) {
    // Only the second bow has actions. It is also the current choice, so its card is the one that
    // can show a tray.
    const std::vector<Facts> bows{{"Club recurve", {"32 lbs"}},
                                  {"Field compound", {"55 lbs"}, {"EDIT", "DELETE"}},
                                  {"Longbow", {"40 lbs"}}};
    sheet.column->appendItem<XDWidgetSelectItem<Facts>>({.maxWidth = Sheet::width,
                                                         .maxHeight = 300,
                                                         .dataObjects = bows,
                                                         .pickerItemConstructor = makeCard<SampleCard>,
                                                         .currentChoice = bows[1],
                                                         .newDataItemTitle = tr("newEntry"),
                                                         .newDataItemConstructor = [](const auto&) {}});
});

}  // namespace
