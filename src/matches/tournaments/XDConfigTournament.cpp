/*
 * Edits a stored tournament through three rows, each with a value and a button that opens its
 * editor. The panel keeps the tournament's uuid, not its record, and looks the record up for each
 * display and each change, so one that has been deleted meanwhile is skipped. An edit runs from
 * the button to a dialog, then to a callback that changes the record, after which the rows are
 * filled again from what is stored.
 */
#include "matches/tournaments/XDConfigTournament.h"

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/Navigation.h"
#include "base/tr.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/popups/XDBlockingPopup.h"
#include "events/locations/chooseLocation.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"

XDConfigTournament::XDConfigTournament(const Options& options) : options_(options) {
    const auto rows =
        appendItem<XDLayoutVertical>({.maxWidth = *options_.maxWidth, .yItemGap = 15}, {.x = 5, .y = 10});
    // `edit` is a pointer to one of the edit methods. The release action copies it, because the
    // parameters of this lambda are gone by the time the button is used.
    const auto addRow = [&](const char* description, const std::string& button, auto edit) {
        // The layout starts at 5, so taking 10 from the width leaves 5 at the right too: in a
        // panel of 300, rows run from 5 to 295.
        return rows->appendItem<XDLaunchPoint>({.maxWidth = *options_.maxWidth - 10,
                                                .description = tr(description),
                                                .data1Text = "",
                                                .buttonName = button,
                                                .releaseAction = [=, this] { (this->*edit)(); }});
    };
    name_ = addRow("name", "NAME", &XDConfigTournament::editName);
    description_ = addRow("description", "EDIT", &XDConfigTournament::editDescription);
    location_ = addRow("location", "LOCATION", &XDConfigTournament::editLocation);
    // This writes to all three rows, so it has to come after the last of them is made.
    updateTextFields();
}

void XDConfigTournament::open(Scope& owner, const Uuid& tournament, std::function<void()> closed) {
    // The uuid is captured by value, so the builder does not depend on the caller's reference. The
    // height it is offered is ignored.
    const auto panel = [tournament](double width, double) {
        return std::make_shared<XDConfigTournament>(Options{.tournament = tournament, .maxWidth = width});
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr("sceneEventConfig_EventTitle"),
                                         .contentBuilder = panel,
                                         .exitCallback = std::move(closed)});
}

Ptr<XLogicTournament> XDConfigTournament::tournament() const {
    return XLogicTournament::fetchTournamentIfExists(*options_.tournament);
}

void XDConfigTournament::updateTextFields() {
    const auto shown = tournament();
    // Without a record the rows keep the text they had.
    if (!shown) return;
    const auto place = shown->location();
    name_->setData1Text(shown->name);
    description_->setData1Text(shown->getDescriptionString());
    location_->setData1Text(place ? place->getDisplayString() : "");
}

void XDConfigTournament::editName() {
    // The record is looked up again here, since it may have been deleted while the dialog was
    // open.
    const auto store = [this](const std::string& name) {
        if (const auto renamed = tournament()) renamed->setName(name);
        updateTextFields();
    };
    if (const auto shown = tournament())
        utilsEdit::editName(scope_, {.value = shown->name, .title = tr("name"), .callback = store});
}

void XDConfigTournament::editDescription() {
    const auto store = [this](const std::string& text) {
        if (const auto told = tournament()) {
            // An empty text is stored as no description at all, and the editor below shows a
            // missing description as empty, so clearing the field and opening it again agree.
            told->description = text.empty() ? std::nullopt : std::optional(text);
            // The field was assigned directly, so it takes this call to store the change.
            told->save();
        }
        updateTextFields();
    };
    if (const auto shown = tournament())
        utilsEdit::editField(scope_, {.value = shown->description.value_or(""),
                                      .title = tr("description"),
                                      .maxLength = validate::maxLengthDescription,
                                      .callback = store,
                                      .emptyOk = true});
}

void XDConfigTournament::editLocation() {
    // This only stores the place. The rows are filled again by `closed` below.
    const auto store = [this](const Uuid& place) {
        if (const auto moved = tournament()) moved->setLocation(place);
    };
    if (const auto shown = tournament())
        events::chooseLocation(scope_, {.current = shown->locationUUID.value_or(Uuid()),
                                        .chosen = store,
                                        .closed = [this] { updateTextFields(); }});
}
