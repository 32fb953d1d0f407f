#pragma once

#include <QImage>
#include <QPainterPath>
#include <memory>
#include <optional>
#include <vector>

#include "platform/inside/Matrix.h"
#include "platform/inside/Stage.h"

namespace ui {

// The visible objects of a frame, back to front, each with a ready picture of itself. Compared with the list
// before, it tells which pixels have changed, so nothing else keeps track of changes.
class DisplayList {
public:
    // Takes over the pictures of `before` that still fit.
    DisplayList(QSize, const Matrix& toPixels, DisplayList* before = nullptr);

    void add(const Node&);              // a whole tree
    std::vector<QRect> changedParts();  // since `before`, without overlaps
    void paint(QImage&, const QRect& part, const QColor& background) const;
    std::vector<Written> texts() const;  // front tree first, each line by line
    // The colours that lie over all of the frontmost picture that fills the screen, back to front.
    std::vector<QColor> veils() const;

private:
    struct Clip {
        QRect box;
        std::shared_ptr<const QPainterPath> path;  // when it is turned
    };
    struct Above {  // what an object inherits
        Matrix matrix;
        double opacity = 1;
        Blend blend = Blend::Normal;
        Clip clip;
    };
    struct Shown {
        const Node* node;
        std::uint64_t look;  // as in `Node`
        Matrix matrix;       // begins on a whole pixel
        double opacity;
        Blend blend;
        int tree;
        QRect window;  // what its parents leave visible
        Clip clip;     // the window without what the object leaves unpainted

        std::optional<Rgba> plain{};  // the colour of all of it; none: it has a picture
        QImage picture{};
        QPoint at{};          // from the object's origin to the corner of the picture
        int leftOut = 0;      // columns in the middle of the picture, all like their neighbours
        bool isWhole = true;  // the picture holds also what is not visible now
        bool isSeen = false;  // the next list has it unchanged

        QRect pictured() const;  // the pixels that the picture stands for
        void drawPicture(QPainter&, const QRect& part) const;
        bool isSameAs(const Shown&) const;
        bool covers(const QRect&) const;
    };

    void add(const Node&, const Above&);
    void addLeaf(const Node&, const Above& own);
    void compare(const Shown&, Shown* last);                               // with what was there before
    bool findPicture(Shown&, const Shown* last, const Rect& reach) const;  // false: nothing is to be seen
    void makePicture(Shown&, const QRect& all) const;
    Rect unitsOf(const QRect&) const;

    QSize size_;
    Matrix toPixels_;
    std::vector<Shown> shown_;
    int trees_ = 0;
    DisplayList* before_;
    std::vector<QRect> changed_;
    int newestBefore_ = -1;  // the frontmost object found in `before_`, by its index there
};

}  // namespace ui
