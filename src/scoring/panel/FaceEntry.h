#pragma once

#include "FaceLogic/groups/utilsAnalysis.h"
#include "FaceLogic/view/Magnifier.h"
#include "model/scoring/TeamEnd.h"
#include "scoring/metrics/ShotMeasurement.h"
#include "scoring/panel/ArrowDrag.h"
#include "scoring/panel/ControlPlaces.h"
#include "scoring/quiver/XDisplayQuiver.h"

class XLogicArrow;
class XLogicShaft;

namespace scoring {

// Scores one end on its face, to which arrows are dragged from the quiver. A shot is stored when the finger
// lifts, so an interrupted drag changes nothing.
class FaceEntry final : public XDisplayItem {
public:
    using Change = std::function<void(XLogicShot&)>;
    struct Options {
        Required<Ptr<XLogicEnd>> setEnd;  // must have a face
        Required<ui::Size> size;
        Required<double> pixelDiameter;
        Required<ControlPlaces> places;
        Required<Uuid> archer;  // who is scored, and whose settings say what a group is
        Required<std::function<void()>> startScoringCallback;
        Required<std::function<void(bool)>> zoomCallback;  // the magnified face needs the whole screen
        Required<std::function<void(const Uuid& shot, const Change&)>> changeShot;
    };
    explicit FaceEntry(Options);

    bool isTouchHandling() const { return touchedSlot_ || magnifier_.isHeld() || measurement_.isRunning(); }
    std::optional<int> selectedSlot() const { return quiver_->selectedSlot(); }
    // The top of the face's own buttons, FLIP and CLUSTERING.
    double buttonsTop() const { return face_->get(ui::Prop::Y) + face_->buttonsTop(); }
    void selectArrow(int slot);  // ignored if the tray has fewer slots
    void updateInstruction();    // the end was changed or completed
    void resume(Ptr<XLogicEnd> same);

private:
    struct Gear {
        Ptr<XLogicShaft> shaft;
        Ptr<XLogicArrow> arrow;  // nullptr if arrows are not numbered
    };
    struct Drag {
        Ptr<XLogicShot> shot;
        Gear gear;
        ArrowDrag path;
        bool isFromFace, hasMoved = false;
    };
    void addAlphaSlider();
    void addFace();
    Tray tray() const;
    void addQuiver();
    void updateFaceAlpha(double percent);
    double cornerSpotsTop() const;
    void placeFace();
    void showShots();
    void keepClearOfButtons(XDisplayShot&) const;
    void makeRoomForZoom(bool, std::optional<int> draggedSlot = {});

    void handleDisplayArrowTouch(int slot, const ui::Touch&);
    void pickUp(int slot, double ms);
    void raise(int slot);                        // while the finger that drags it rests
    Ptr<XLogicShot> shotFor(int slot) const;     // nullptr: all shots of the end are placed
    Ptr<XLogicShot> shotToTake(int slot) const;  // the same, but refuses with the reason
    Ptr<XLogicShot> shotIn(int slot) const;      // nullptr: it is neither placed nor measured
    Gear gearFor(const XLogicShot&, int slot) const;
    bool lacksNumber(const XLogicShot&, int slot) const;
    Drag dragOf(const Ptr<XLogicShot>&, int slot, double ms) const;
    bool goesBack(const Drag&) const;  // to the tray, if the finger lifts now
    void showDraft(int slot);
    void release(int slot, const ui::Touch&);
    void recallArrow(int slot);
    void recallOthers(int slot);
    void measureShot(int slot);

    void doClustering();
    void clearClustering();

    Options options_;
    Ptr<XLogicEnd> end_;
    const TeamEnd team_;  // empty if no team shoots
    Ptr<XDisplayFace> face_;
    Ptr<XDisplayQuiver> quiver_;
    Magnifier magnifier_;
    std::optional<utilsAnalysis::Clustering> clustering_;
    std::optional<int> touchedSlot_;  // from the first movement of its arrow, refused or not
    std::optional<Drag> drag_;
    Timer rising_{};
    ShotMeasurement measurement_;
};

}  // namespace scoring
