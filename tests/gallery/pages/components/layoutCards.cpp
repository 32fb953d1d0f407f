/*
 * Shows one simple card in each of its looks, in two rows. The card() helper puts a new card in a
 * row and unselects it, and the caller then applies the state that the label names.
 */
#include "display/cards/XDisplayLayoutCard.h"
#include "gallery/Sheet.h"

namespace {

struct Card final : XDisplayLayoutCard {
    // The label is stored before render() runs, because render() reads it.
    explicit Card(std::string state)
        : XDisplayLayoutCard({.box = {.maxWidth = 96, .maxHeight = 48}}), state(state) {
        render();
    }
    void render() override { appendItem<XDText>({.text = state, .x = 7, .y = 4, .fontSize = 10}); }
    void _assertionsForSelected() override {}
    void _deassertionsForSelected() override {}
    std::string state;
};

const Page layoutCards("layoutCards", [](Sheet& sheet) {
    sheet.heading("Cards of the display family");
    const auto plain = sheet.row(), warned = sheet.row();
    const auto card = [](const auto& row, const char* state) {
        const auto made = row->appendItem(std::make_shared<Card>(state));
        // Gives every card the same unselected start before further states are applied.
        made->unselect();
        return made;
    };
    card(plain, "at rest");
    card(plain, "selected")->select();
    card(plain, "shielded")->raiseNoTouchShield();
    card(warned, "warning")->setWarning(true);
    const auto both = card(warned, "selected, warning");
    both->select();
    both->setWarning(true);
    card(warned, "busy")->startSpinner();
});

}  // namespace
