/*
 * Holds what the editors of bows, quivers and setups share, and opens the right one in a pop-up.
 * `openEditor` leaves it to `editorFor` to build the editor for a given width and height;
 * submitting runs its `doSubmission`, and only a returned UUID closes the window and reaches
 * `done`. A refusal returns none through `refuseName` or `pleaseSelect`, and the window stays open
 * with the input.
 */
#include "equipment/editors/GearEditor.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "display/popups/XDBlockingPopup.h"
#include "equipment/editors/XDWidgetConfigBow.h"
#include "equipment/editors/XDWidgetConfigQuiver.h"
#include "equipment/editors/XDWidgetNewEquipConfig.h"
#include "equipment/editors/choices.h"
#include "model/equipment/XLogicBow.h"

namespace equipment {

namespace {

constexpr double editorMargin = 8;
constexpr const char* titleKeys[] = {"sceneOverlayEditBowEditBow", "quiver", "newSetup"};  // by kind

Ptr<Component> editorFor(const EditorPopup& popup, double width, double height) {
    // The bow is made here but saved only by `doSubmission`, so leaving the editor does not save
    // it.
    if (popup.kind == Gear::Bow)
        return std::make_shared<XDWidgetConfigBow>(
            XDWidgetConfigBow::Options{width, XLogicBow::newFor(popup.archerUUID)});
    if (popup.kind == Gear::Quiver)
        return std::make_shared<XDWidgetConfigQuiver>(
            XDWidgetConfigQuiver::Options{width, popup.archerUUID, popup.quiver});
    return std::make_shared<XDWidgetNewEquipConfig>(
        XDWidgetNewEquipConfig::Options{width, height, popup.archerUUID});
}

}  // namespace

GearEditor::GearEditor(Gear::Kind kind, double maxWidth)
    : XDLayoutVertical({.box = {.padLeft = editorMargin, .padRight = editorMargin, .padTop = editorMargin},
                        .maxWidth = maxWidth,
                        .yItemGap = 10,
                        .alignmentHorizontally = justifyLeft}),
      kind_(kind) {}

std::optional<std::string> GearEditor::unsaved() const {
    // Typing a name and then restoring the old one counts as no change. `textField_` is null until
    // `appendNameField` has run, so an editor has to call that in its constructor.
    if (textField_->getText() == nameBefore_ && !isChanged()) return {};
    return tr(titleKeys[kind_]);
}

void GearEditor::appendNameField(const std::string& text) {
    nameBefore_ = text;
    const auto group = appendItem<XD>({});
    addFieldHeading(*group, tr("name"), availableContentWidth());
    textField_ = group->appendItem<TextEntry>(
        {.width = availableContentWidth(), .text = text, .maxLength = validate::maxLengthName},
        {.y = headingRoom});
}

// The return type lets `doSubmission` give the reason and return none in one statement.
std::nullopt_t GearEditor::refuseName(const std::string& why) {
    refuse();
    warningAlert(why);
    return std::nullopt;
}

std::nullopt_t GearEditor::pleaseSelect(const std::string& what) {
    refuse();
    notices().transientWarning(tr("pleaseSelectA", what), 2000, true);
    return std::nullopt;
}

void openEditor(Scope& owner, const EditorPopup& popup) {
    const auto submit = [done = popup.done](XDBlockingPopup& window) {
        // Asking for a `GearEditor` works because all three editors from `editorFor` derive from
        // it.
        const std::optional<Uuid> saved = window.content<GearEditor>().doSubmission();
        if (!saved) return;
        window.exit();
        done(*saved);
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr(titleKeys[popup.kind]),
                                         .userUUID = popup.archerUUID,
                                         .contentBuilder = std::bind_front(editorFor, popup),
                                         .submitCallback = submit});
}

}  // namespace equipment
