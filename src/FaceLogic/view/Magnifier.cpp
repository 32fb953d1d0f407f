/*
 * Opens the zoom of a face when a finger goes down on it, and closes it after a later touch. The
 * listeners of all watched faces share one finger state and one open face. The start of a touch
 * sets the state, moves on the face position the zoom, and lift closes it unless this touch has
 * opened it.
 */
#include "FaceLogic/view/Magnifier.h"

using faces::distanceBetween;
using ui::Phase;

// The listeners capture this magnifier, so they must be removed from faces that outlive it.
Magnifier::~Magnifier() {
    for (const Watched& watched : watched_)
        if (const auto face = watched.face.lock()) {
            face->faceImage->off(watched.faceListener);
            face->zoomFace->off(watched.zoomListener);
        }
}

void Magnifier::watch(const Ptr<XDisplayFace>& face) {
    std::erase_if(watched_, [](const Watched& watched) { return watched.face.expired(); });
    // The face is held weakly, so that its listener does not keep it alive.
    const auto onFace = [this, weak = std::weak_ptr(face)](const ui::Touch& touch) {
        const auto touched = weak.lock();
        return touched && touchFace(touched, touch);
    };
    const auto onZoom = [this](const ui::Touch& touch) { return touchZoom(touch); };
    watched_.push_back({face, face->faceImage->onTouch(onFace), face->zoomFace->onTouch(onZoom)});
}

// Closing first keeps at most one zoom open, and reports the old one closed before the new one
// opened.
void Magnifier::open(const Ptr<XDisplayFace>& face) {
    close();
    open_ = face;
    face->showZoom(true);
    if (options_.opened) options_.opened(*face);
}

void Magnifier::close() {
    // Emptying open_ first means that a nested call from the callback finds nothing to close.
    const auto face = std::exchange(open_, {}).lock();
    if (!face) return;
    face->showZoom(false);
    if (options_.closed) options_.closed();
}

bool Magnifier::touchFace(const Ptr<XDisplayFace>& face, const ui::Touch& touch) {
    const ui::Point finger{touch.x, touch.y};
    if (touch.phase == Phase::Began) {
        // A touch that begins outside the circle leaves the state at Away, so its later moves are
        // ignored.
        finger_ = Finger::Away;
        if (distanceBetween(face->faceImage->fromStage(finger), {}) >= face->pixelDiameter() / 2)
            return false;
        touch.target->takeFocus();
        // This is decided before open(), which sets open_ and would make each touch look like
        // panning.
        finger_ = open_.lock() == face ? Finger::PanningOpen : Finger::Opening;
        if (finger_ == Finger::Opening) open(face);
    }
    if (finger_ == Finger::Away || !touch.beganHere) return false;
    if (touch.phase == Phase::Began || touch.phase == Phase::Moved)
        face->positionZoomFace(face->faceImage->fromStage(face->limitArrowMovement(finger)));
    else
        lift(touch);
    return true;
}

bool Magnifier::touchZoom(const ui::Touch& touch) {
    if (touch.phase == Phase::Began) {
        touch.target->takeFocus();
        finger_ = Finger::Closing;
    }
    if (finger_ != Finger::Closing || !touch.beganHere) return false;
    if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) lift(touch);
    return true;
}

void Magnifier::lift(const ui::Touch& touch) {
    touch.target->releaseFocus();
    if (std::exchange(finger_, Finger::Away) != Finger::Opening) close();
}
