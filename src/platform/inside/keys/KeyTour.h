#pragma once

#include <memory>
#include <vector>

#include "platform/Node.h"

namespace ui {

// All that keys can reach now: the controls, and what scrolls.
class KeyTour {
public:
    explicit KeyTour(NodeRef holder);  // has the keyboard; nullptr: nothing has

    std::vector<NodeRef> stops() const;                     // of Tab, as the screen is read
    std::vector<NodeRef> inViewWith(const NodeRef&) const;  // of what scrolls with it, or else of all

    // The radios that answer one question stand together. They are one stop: the chosen one.
    using Question = std::vector<NodeRef>;
    const std::vector<Question>& questions() const { return questions_; }
    const std::vector<Group*>& scrollers() const { return scrollers_; }

private:
    struct Stop {  // one control, or all in something that scrolls
        Rect at;
        std::vector<NodeRef> nodes;
        bool isQuestion = false;
    };

    void add(Node&, std::vector<Stop>&);
    void addChildren(const Group&, std::vector<Stop>&);
    void joinRadios(std::vector<Stop>&, std::size_t from);
    static std::vector<NodeRef> asRead(std::vector<Stop>);

    const NodeRef holder_;
    std::vector<Stop> stops_;
    std::vector<Question> questions_;
    std::vector<Group*> scrollers_;
};

bool isWithinReach(const Node&);  // a finger could touch it, or could after scrolling
bool isGrey(const Node&);
bool isText(const NodeRef&);
bool isRadio(const NodeRef&);
bool isOn(const NodeRef&);  // of a radio or a tick box

NodeRef chosenOf(const KeyTour::Question&);  // the first while none is

// The nearest of the nodes in the direction of an arrow key; nullptr: there is none.
NodeRef nextThatWay(const Node& from, Key::Kind arrow, const std::vector<NodeRef>&);

}  // namespace ui
