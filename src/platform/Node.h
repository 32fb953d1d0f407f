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

// Anything whose numbers a transition can change. When it ends, so do its transitions.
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
class KeyFocus;     // inside: brings keys to whoever they are for
class Finger;       // inside: delivers touches
class SceneSwitch;  // inside: shows and hides scenes
struct Listeners;   // inside: who hears them
struct Matrix;      // inside: from one frame into another
struct Written;     // inside: a text that can be read
class DisplayList;  // inside: what is to be seen
class Survey;       // inside: what a test's eye finds
class Taken;        // inside: what a message must not hide

enum class Phase { Began, Moved, Ended, Cancelled };
struct Touch {
    Phase phase;
    double x, y, xStart, yStart, ms;
    Node* target;    // the object whose listener runs
    bool beganHere;  // false: this listener did not get the `Began`
};
struct Tap {
    double x, y;
    int count;
    Node* target;
};
struct Key {
    enum Kind { Return, Space, Up, Down, Left, Right, Digit, Letter } kind;
    int digit = 0;
    char letter = 0;  // a capital
};
enum class Blend { Normal, Add, Multiply };

// An object of the display tree. Its parent holds it; whoever keeps it elsewhere may change it, seen or not.
// Its own units begin at its top-left corner, in a group at the origin.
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

    Size size() const;    // in its own frame, its own scale left out
    Size extent() const;  // in its parent's, its own scale and rotation included
    Rect stageBounds() const;
    Point toStage(Point) const;
    Point fromStage(Point) const;

    // Front to back, each listener is asked until one answers true.
    int onTouch(std::function<bool(const Touch&)>);
    int onTap(std::function<bool(const Tap&)>);
    int onWheel(std::function<bool(double units)>);  // only the front object there, then the groups around it
    int onKey(std::function<bool(const Key&)>);      // makes it one of the things that Tab leads to
    void off(int listener);
    void takeFocus();  // the later events of this touch come here only
    void releaseFocus();

    void goSilent();  // on its way out: neither it nor what is in it hears anything more

    void toFront();  // among its siblings
    void toBack();
    Group* parent() const { return parent_; }
    bool onStage() const;
    void remove();  // leaves the tree for good, with all below it

    std::string name;  // what a test calls it: "SUBMIT"
    std::string hint;  // says what an icon is for, to a mouse that rests on it: "New event"
    // It is no flaw that this lies over or under other things, as a count on a badge does. Among themselves
    // the parts of a group must still keep apart.
    bool overlapsOnPurpose = false;

protected:
    Node();             // stands with its origin at x, y
    Node(Place, Size);  // stands with its anchor there

    // In its own units.
    virtual Rect frame() const;  // its rectangle
    virtual Rect reach() const;  // all that it paints on
    virtual bool isHit(Point) const;
    virtual std::vector<Written> texts() const;  // what can be read on it

    virtual void paint(Canvas&) const;
    virtual std::optional<Rgba> plain() const;  // it fills its rectangle with this and paints nothing else

    // Each gives the object another fill, line or size. False: this kind of object has none.
    virtual bool filled(const Paint&);
    virtual bool lined(const Paint&, std::optional<double> width);
    virtual bool sized(Size);

    void repaint();   // it looks different now
    void reshaped();  // its size may be another, and its parents' with it

private:
    friend class Group;
    friend class DisplayList;
    friend class Finger;
    friend class KeyFocus;
    friend class Stage;
    friend class Survey;
    friend class Taken;

    static double Node::*const numbers_[];  // behind the first properties, in their order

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
    std::uint64_t look_;              // a new number for each new look of any object
    mutable std::uint32_t slot_ = 0;  // in the newest display list
    std::unique_ptr<Listeners> listeners_;
};
using NodeRef = std::shared_ptr<Node>;

}  // namespace ui
