#pragma once

#include <vector>

#include "platform/inside/Stage.h"

namespace ui {

// What stands in front on the stage at this moment: nothing that an overlay, a pop-up, the splash or an alert
// has put out of reach. Places are the stage's.
class Survey {
public:
    Survey();

    struct Listener {  // to touches or taps; not the paper or the veil behind everything
        const Node* node;
        Rect seen;  // as far as its clips show it
    };
    std::vector<Listener> listeners;  // back to front

    static const Node* frontListener(Point);
    static const Node* obstacle(const Listener&);  // what takes all touches that are meant for it
    static std::vector<Written> textsOf(const Node& node) { return node.texts(); }
    static std::size_t posture();  // another number when anything but a toast has come, gone, moved or faded

private:
    void add(const Node&, const Matrix& outer, Rect window);
    static void addPosture(const Node&, std::size_t& sum);
};

}  // namespace ui
