#pragma once

#include <memory>
#include <vector>

#include "base/Present.h"
#include "platform/Node.h"

namespace ui {

// Delivers the touches of the one finger on the screen to the objects that listen. Places are in canvas
// units.
class Finger : public Present<Finger> {
public:
    Finger();
    ~Finger();

    void down(Point);
    void move(Point);
    void up(Point);
    void wheel(Point, double units);
    void cancel();  // before an alert, the indicator, a new scene or a suspend takes the screen
    bool isDown() const;
    std::vector<NodeRef> listening(Point) const;  // for touches or taps there, front to back
    static bool hears(const Node&);               // it can be seen, and nothing modal lies over it
    static NodeRef windowAround(Node&);           // the pop-up, overlay or scene in which it stands

    void focus(Node*);  // who gets the rest of this touch; nobody, when it leaves the stage
    const Node* focus() const;
    void takeOver(Node&);  // as `focus`, but whoever had the touch before hears `Cancelled`

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace ui
