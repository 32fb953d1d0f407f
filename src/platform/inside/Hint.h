#pragma once

#include <optional>
#include <string>

#include "base/Present.h"
#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// The label that says what an icon is for, while a mouse rests on it or when keys have led to it. It is
// painted over everything, but is not in the tree: it gets no touches and covers nothing.
class Hint : public Present<Hint> {
public:
    void mouseAt(Point);  // with no button down
    void mouseLeft();     // the window
    void keysAt(const Node&);
    void dismiss();  // after a press or a key: the icon gets no second label until the mouse has left it

    std::string text() const;                  // as it is shown
    const Node* label();                       // nullptr: there is none, or its icon has gone or moved since
    static const Node* withHint(const Node&);  // it, or the nearest group around it, that has one

private:
    void pointAt(const Node* icon);
    void show();
    void hide();

    Scope scope_;
    Timer timer_{};
    bool isWaiting_ = false;          // for the mouse to rest
    std::weak_ptr<const Node> icon_;  // the one that is pointed at
    Point spot_{};                    // of the mouse
    Point place_{};                   // its middle when the label came
    NodeRef label_;
    std::optional<double> hiddenMs_;  // when the last label went: soon after it, the next shows at once
};

}  // namespace ui
