#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/Paint.h"
#include "platform/geometry.h"

namespace ui {

enum class Prop { X, Y, XScale, YScale, Rotation, Alpha, Width, Height };

// Anything whose numbers a transition can change. Its destructor ends its transitions.
struct Movable {
    virtual double get(Prop) const = 0;
    virtual void set(Prop, double) = 0;
    Movable() = default;
    Movable(const Movable&) = delete;
    virtual ~Movable();
};

class Node;
class Group;
class Canvas;       // inside: what objects paint themselves on
class KeyFocus;     // inside: delivers keys
class KeyTour;      // inside: what keys can reach
class Finger;       // inside: delivers touches
class SceneSwitch;  // inside: shows and hides scenes
struct Listeners;   // inside: the listeners of an object
struct Matrix;      // inside: converts coordinates
struct Written;     // inside: a text that can be read
class DisplayList;  // inside: the visible objects of a frame
class Survey;       // inside: what a test can see
class UsedSpace;    // inside: where a message would hide something

enum class Phase { Began, Moved, Ended, Cancelled };
struct Touch {
    Phase phase;
    double x = 0, y = 0, xStart = 0, yStart = 0, ms = 0;
    Node* target = nullptr;  // the object whose listener runs
    bool beganHere = false;  // false: this listener did not get the `Began`
    // The row of a list that the first half of this double click was for. The second is for it, too, wherever
    // the list has moved it meanwhile.
    Node* row = nullptr;
};
struct Tap {
    double x, y;
    int count;
    Node* target;
};
struct Key {
    enum Kind { Return, Space, Up, Down, Left, Right, Digit, Letter, Sign, Delete } kind;
    int digit = 0;
    char letter = 0;  // a capital, or the sign: "-", "." or ","
};
enum class Blend { Normal, Add, Multiply };

// An object of the display tree. Its parent owns it; others may hold it and change it even while it is in no
// tree. Its own coordinates count from its top-left corner, those of a group from its origin.
class Node : public Movable, public std::enable_shared_from_this<Node> {
public:
    ~Node() override;

    double get(Prop) const override;
    void set(Prop, double) override;
    bool visible() const { return visible_; }
    virtual void visible(bool);
    void anchor(Anchor);
    void blend(Blend);
    void fill(Paint);
    void line(Paint, std::optional<double> width = {});

    Size size() const;    // without its own scale
    Size extent() const;  // in its parent's units, with its own scale and rotation
    Rect stageBounds() const;
    Point toStage(Point) const;
    Point fromStage(Point) const;

    // Front to back, each listener is asked until one answers true.
    int onTouch(std::function<bool(const Touch&)>);
    int onTap(std::function<bool(const Tap&)>);
    int onWheel(std::function<bool(double units)>);  // asked: the front object, then the groups around it
    int onKey(std::function<bool(const Key&)>);      // Tab stops at an object that listens to keys
    void off(int listener);
    void takeFocus();  // all further events of this touch come only here
    void releaseFocus();

    void goSilent();  // it and its children get no more input, as when it fades out

    void toFront();  // among its siblings
    void toBack();
    Group* parent() const { return parent_; }
    bool onStage() const;
    void remove();  // for good, with all its children

    std::string name;  // what a test calls it: "SUBMIT"
    std::string hint;  // says what an icon is for, to a mouse that rests on it: "New event"
    // Stands in a list that may move when it is clicked: see `Touch::row`.
    bool isRow = false;
    // `flaws` accepts that this lies on or under other objects, as the count on a badge does. The parts
    // within it must still keep apart.
    bool overlapsOnPurpose = false;

protected:
    Node();             // x, y are the place of its origin
    Node(Place, Size);  // the place is that of its anchor

    // All in its own units.
    virtual Rect frame() const;  // its rectangle
    virtual Rect reach() const;  // all that it paints on
    virtual bool isHit(Point) const;
    virtual std::vector<Written> texts() const;  // what can be read on it

    virtual void paint(Canvas&) const;
    virtual std::optional<Rgba> plain() const;  // set if it only fills its rectangle with this colour

    // Each gives the object another fill, line or size. False: this kind of object has none.
    virtual bool filled(const Paint&);
    virtual bool lined(const Paint&, std::optional<double> width);
    virtual bool sized(Size);

    void repaint();   // call it after a change of its looks
    void reshaped();  // call it after a change that may resize it or its parents

private:
    friend class Group;
    friend class DisplayList;
    friend class Finger;
    friend class KeyFocus;
    friend class KeyTour;
    friend class Stage;
    friend class Survey;
    friend class UsedSpace;

    static double Node::*const numbers_[];  // the members behind the first six values of `Prop`

    void resize(Size);
    Matrix toParent() const;
    Matrix toStageMatrix() const;
    void moved();  // its place or its opacity has changed, but not what it paints
    void forgetReach();
    void ignored(const char* what) const;
    Listeners& listeners();

    Group* parent_ = nullptr;
    double x_ = 0, y_ = 0, xScale_ = 1, yScale_ = 1, rotation_ = 0, alpha_ = 1;
    Size size_{};
    Anchor anchor_ = Centre;
    Blend blend_ = Blend::Normal;
    bool visible_ = true, isSilent_ = false, removed_ = false, isAnchored_ = false, isGroup_ = false;
    std::uint64_t look_;              // changes with its looks; unique among all objects
    mutable std::uint32_t slot_ = 0;  // its index in the newest display list
    std::unique_ptr<Listeners> listeners_;
};
using NodeRef = std::shared_ptr<Node>;

}  // namespace ui
