/*
 * Stacks pictures and a label into a button and marks selection with a second background, which
 * lies hidden over the plain one. The order of adding is the order of drawing, so the overlay and
 * label stay visible on both.
 */
#include "analysis/types/XDisplayGraphButton.h"

#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "platform/transitions.h"

namespace {

constexpr double fadeInMs = 300;

ui::NodeRef pictureAt(ui::Place at, double size, const char* path) {
    return ui::image({.file = {path}, .at = at, .size = ui::Size{size, size}});
}

}  // namespace

XDisplayGraphButton::XDisplayGraphButton(const Options& options) : XDisplayItem(options.box) {
    const reports::AnalysisType& type = **options.type;
    add(pictureAt({}, side, "graphing/deselectedBackground.png"));
    selectedBackground_ = add(pictureAt({}, side, "graphing/selectedBackground.png"));
    selectedBackground_->visible(false);
    add(pictureAt({}, side,
                  type.graph == reports::AnalysisType::Graph::Bars ? "graphing/graphOverlay.png"
                                                                   : "graphing/faceOverlay.png"))
        ->set(ui::Prop::Alpha, .45);  // the label is drawn on it
    if (type.needs.isCloudOnly) add(pictureAt({28, -30, ui::TopRight}, 26, "qelIcons/cloud.png"));
    // The label moves down a little to make way for the cloud in the upper corner.
    addLabel(type.buttonText(), type.needs.isCloudOnly ? 6 : 0);
}

void XDisplayGraphButton::addLabel(const std::string& text, double y) {
    const auto label = add(ui::text({.text = text,
                                     .at = {0, y},
                                     .font = BoldFontName,
                                     .fontSize = 13,
                                     .align = ui::Align::Centre,
                                     .color = "WHITE",
                                     .embossed = true}));
    squeeze(*label, 55, {.height = 30});
}

void XDisplayGraphButton::setSelected(bool isSelected) {
    // Without this, selecting a selected button would restart its fade from fully transparent.
    if (isSelected == isSelected_) return;
    isSelected_ = isSelected;
    // A hiding still pending must be stopped. If the button is selected again 100 ms after being
    // unselected, the old timer would hide the background 200 ms later.
    scope_.cancel(fade_);
    if (isSelected) {
        selectedBackground_->visible(true);
        selectedBackground_->set(ui::Prop::Alpha, 0);
        fade_ = ui::to(scope_, *selectedBackground_, {.alpha = 1, .ms = fadeInMs});
    } else {
        // The background stays for as long as a fade-in takes and then disappears at once.
        fade_ = scope_.after(fadeInMs, [this] { selectedBackground_->visible(false); });
    }
}
