#pragma once

#include "FaceLogic/view/XDisplayFace.h"

// A touch on a face shows its magnified twin, which follows the finger and stays when the finger lifts; the
// next touch closes it. Only one of all watched faces is open at a time.
class Magnifier {
public:
    struct Options {
        std::function<void(XDisplayFace&)> opened{};  // a plot brings it to the front
        std::function<void()> closed{};
    };
    Magnifier() = default;
    explicit Magnifier(Options options) : options_(std::move(options)) {}
    Magnifier(const Magnifier&) = delete;
    ~Magnifier();

    void watch(const Ptr<XDisplayFace>&);  // until the face or the magnifier is deleted
    bool isOpen() const { return !open_.expired(); }
    bool isHeld() const { return finger_ != Finger::Away; }
    void close();

private:
    enum class Finger { Away, Opening, PanningOpen, Closing };
    struct Watched {
        std::weak_ptr<XDisplayFace> face;
        int faceListener, zoomListener;
    };

    bool touchFace(const Ptr<XDisplayFace>&, const ui::Touch&);
    bool touchZoom(const ui::Touch&);
    void open(const Ptr<XDisplayFace>&);
    void lift(const ui::Touch&);

    Options options_;
    std::vector<Watched> watched_;
    std::weak_ptr<XDisplayFace> open_;
    Finger finger_ = Finger::Away;
};
