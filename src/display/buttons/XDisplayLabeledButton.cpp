/*
 * Puts a square picture button at the left and, if there is a label, a text beside it that runs
 * the same action.
 */
#include "display/buttons/XDisplayLabeledButton.h"

#include "app/look/fonts.h"
#include "platform/press.h"
#include "platform/widgets.h"

XDisplayLabeledButton::XDisplayLabeledButton(const Options& options) : XDisplayItem(options.box) {
    // Copied, because the callbacks outlive `options`, which is only a reference.
    const std::function<void()> action = *options.actionCallback;
    const auto button = add(ui::button({.at = {0, 0, ui::TopLeft},
                                        .size = {options.size, options.size},
                                        .image = {options.buttonPath},
                                        .onRelease = [action](ui::Node&) { action(); }}));
    button->set(ui::Prop::Alpha, .8);
    if (options.label.empty()) return;

    // Starts 4 beyond the picture and is centred on its height: a size of 50 gives x 54 and y 25.
    const auto label = add(ui::text({.text = options.label,
                                     .at = {options.size + 4, options.size / 2, ui::Left},
                                     .font = BoldFontName,
                                     .fontSize = 20,
                                     .color = "BLACK"}));
    ui::onRelease(*label, action, {.keys = ui::Press::Nothing});
}
