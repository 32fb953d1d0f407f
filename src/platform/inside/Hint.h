#pragma once

#include <optional>
#include <string>

#include "base/Present.h"
#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// Says what an icon is for while a mouse rests on it, or when keys have led to it. Its label lies over all
// the rest, and yet beside the stage: no touch meets it, and nothing counts as covered by it.
class Hint : public Present<Hint> {
public:
    void mouseAt(Point);  // with no button down
    void mouseLeft();     // the window
    void keysAt(const Node&);
    void dismiss();  // a hand is at work: the same icon gets no second label until the mouse has left it

    std::string text() const;               // as it is shown
    const Node* label();                    // nullptr: there is none, or its icon has gone or moved since
    static const Node* named(const Node&);  // the nearest that has a hint: it, or a group around it

private:
    void pointAt(const Node* icon);
    void show();
    void hide();

    Scope scope_;
    Timer timer_{};
    bool isWaiting_ = false;          // for the mouse to rest
    std::weak_ptr<const Node> icon_;  // the one that is pointed at
    Point spot_{};                    // where
    Point place_{};                   // its middle when the label came
    NodeRef label_;
    std::optional<double> hiddenMs_;  // since when the mouse is on its way to the next icon
};

}  // namespace ui
