#pragma once

#include <QImage>
#include <vector>

#include "platform/inside/Stage.h"
#include "platform/inside/position.h"

namespace ui {

// What is in front on the stage at this moment, without what an overlay, a pop-up, the splash or an alert
// covers. Each list runs from back to front; places are the stage's.
class Survey {
public:
    static constexpr double pixelsPerUnit = 2;  // the same for all screens, so that all have the same flaws

    enum class Depth { Controls, All };
    explicit Survey(Depth);

    struct Thing {
        const Node* node;
        const Node* apart;         // the nearest with `overlapsOnPurpose`: itself or a group around it
        Rect seen;                 // as far as its clips show it
        std::size_t paintsBehind;  // how many of `paints` are not in front of it
    };
    struct Painting : Thing {  // all that an object paints but its texts
        QImage picture;
        QPoint corner;  // in pixels
        double opacity;
    };
    struct Lettering : Thing {
        std::string text;
        std::vector<Rect> words;  // their ink, as far as it is seen
        double size, squeeze;     // as it appears; 1: the letters have their own shape
        bool isCut;               // and no scrolling brings the rest
    };
    std::vector<Painting> paints;
    std::vector<Lettering> letterings;
    std::vector<Thing> controls;  // listen to touches or taps; not the paper or a veil behind everything

    static const Node* frontListener(Point);
    static const Node* obstacle(const Thing& control);  // what takes all touches meant for it
    static std::vector<Written> textsOf(const Node& node) { return node.texts(); }
    static std::size_t posture();  // changes when anything but a toast has come, gone, moved or faded

private:
    struct Above;
    void add(const Node&, Above);
    void addLeaf(const Node&, const Above&);
    static void addPosture(const Node&, std::size_t& sum);

    const Depth depth_;
};

}  // namespace ui
