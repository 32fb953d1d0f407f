/*
 * Finds things on the screen by name and drags arrows to the face with touch events, letting time
 * pass in between. place() is carry() with the finger lifted at the end and a wait for what
 * follows.
 */
#include "support/Scoring.h"

#include "base/Error.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

namespace thumb {

ui::Point middleOf(const test::Device& device, const std::string& what) {
    const auto area = device.find(what);
    if (!area) throw Error("Nothing on the screen is " + what);
    return {area->x + area->w / 2, area->y + area->h / 2};
}

ui::Point centreOfFace(const test::Device& device) {  // its buttons hang out below
    // Ten rings of 14.5 put the centre 145 units below the top edge, however far the buttons
    // reach. middleOf() is evaluated first and throws if there is no face, so find() has a result
    // here.
    return {middleOf(device, "#faceImage").x, device.find("#faceImage")->y + 10 * ring};
}

Ptr<XLogicSet> openScoring(test::Device& device, const Ptr<XLogicRound>& round, int set) {
    const auto endSet = round->endSets().at(set);
    nav().go(route::SceneEditEnd{.endSet = endSet->uuid});
    device.advance(600);
    return endSet;
}

void carry(test::Device& device, int slot, ui::Point offCentre) {
    const ui::Point from = middleOf(device, "#arrow" + std::to_string(slot));
    const ui::Point centre = centreOfFace(device);
    device.down(from);
    for (int step = 1; step <= 3; ++step) {  // until the arrow has risen, and never at rest
        device.move({from.x, from.y - 5 * step});
        device.advance(200);
    }
    // The finger stays 70 units below the place meant for the arrow: for {0, 0} it rests 70 below
    // the centre.
    device.move({centre.x + offCentre.x, centre.y + offCentre.y + 70});
}

void place(test::Device& device, int slot, ui::Point offCentre) {
    carry(device, slot, offCentre);
    device.up();
    device.advance(1100);
}

}  // namespace thumb
