#pragma once

#include "base/Present.h"
#include "platform/screen.h"

class QImage;

namespace ui {

// A text that stands somewhere on the screen.
struct Written {
    std::string text;
    Rect at;         // on the stage, as far as its clips show it
    double opacity;  // with that of its parents
    const Node* node;
};

// The display tree of a run, and the picture of it that window and tests show.
class Stage : public Present<Stage> {
public:
    Stage(Size window, std::optional<double> pixelsPerUnit);
    ~Stage();

    Group& layer(Layer);
    Group& top();                  // above all layers: the activity indicator, then alerts
    std::vector<Group*> groups();  // all of them, arranged, back to front

    const Area& area() const;
    void pixelsPerUnit(double);  // the window has another size
    void shape(Size window);     // before anything stands on it
    bool offerHeight(double);    // in units, for `takeHeight`; false: it is the present one
    bool takeHeight();           // moves the lower edge only, so all objects keep their places

    void changed();                // to be called after each visible change
    bool isChanged() const;        // something has changed since the last painting
    std::vector<Written> texts();  // what can be read, also in drawings: front layer first, each line by line
    const QImage& picture();       // painted afresh when something changed

    void surroundings(Paint);
    // One column of the surroundings, which continues the picture's left edge and is dimmed with it.
    QImage leftEdge();

    QImage drawn(const Rect&, double pixelsPerUnit);               // afresh, as it is now
    static QImage drawn(const Node& alone, double pixelsPerUnit);  // without its position, on white

private:
    void arrange();

    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace ui
