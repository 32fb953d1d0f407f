/*
 * Gets sight marks of the current user and opens their screen. at and open both ask setup(), so
 * the marks that a test prepares belong to the bow that the screen shows, as long as the user does
 * not change setups in between.
 */
#pragma once

#include "app/Navigation.h"
#include "base/tr.h"
#include "display/popups/XDBlockingPopup.h"
#include "equipment/sights/XDWidgetSighting.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/people/XLogicUser.h"

// Sight marks of the setup that the current user shoots with.
namespace sightMarks {

inline Uuid setup() {
    return fetchCurrentUser()->fetchCurrentEquipConfig()->uuid;
}

// Archer, setup and distance together identify a mark, so at(50) twice asks for the same one. The
// count and unit must be among the fixed distances.
inline Ptr<XLogicSighting> at(int count, std::string_view unit = "Meters") {
    return XLogicSighting::findOrCreate(db().currentUserUUID, setup(),
                                        XLogicDistance::fetchFixedDistance(count, unit));
}

inline void open() {  // their screen alone, without the equipment panel under it
    // The popup passes in the room it has. Nothing is captured, so the builder can outlive open,
    // and setup() is asked when the content is built.
    const auto content = [](double width, double height) {
        return std::make_shared<XDWidgetSighting>(
            XDWidgetSighting::Options{.archerUUID = db().currentUserUUID,
                                      .equipConfig = setup(),
                                      .maxWidth = width,
                                      .maxHeight = height});
    };
    nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                   .title = tr("sightMarks"),
                                                   .subtitle = "Outdoor",
                                                   .userUUID = db().currentUserUUID,
                                                   .contentBuilder = content});
}

}  // namespace sightMarks
