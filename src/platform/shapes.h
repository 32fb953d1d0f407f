#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "base/storage/files.h"
#include "platform/Group.h"

// The kinds of drawn object. A circle is a box whose corner is half its side.
namespace ui {

enum class Align { Left, Centre, Right };

struct BoxOptions {
    Place at{};
    Size size{};
    double corner = 0;
    Paint fill = Rgba{}, line = Rgba{};
    double lineWidth = 0;
};
struct LineOptions {
    std::vector<Point> points{};
    bool closed = false;
    Paint line = Rgba{};
    double lineWidth = 1;
};

// Without a size, one pixel of the plain file is one unit. "@2x" and "@4x" files serve denser screens.
// A resource may also be an ".svg" file, whose `currentColor` is the tint.
struct ImageOptions {
    File file{};
    Place at{};
    std::optional<Size> size{};
    Paint tint = Rgba{};
};

// Without a width one line, with it as many as the words need; never cut. Fonts: "" is regular, "bold",
// "italic", and "icons", whose pictures are letters ("\uF156" is a cross).
struct TextOptions {
    std::string text{};
    Place at{};
    std::string font{};
    double fontSize = 12, width = 0;
    Align align = Align::Left;
    Paint color = Rgba{};
    bool embossed = false;
};

// Draws inside the `paint` of a `Drawing`; valid only inside the call.
class Pen {
public:
    void box(const BoxOptions&);
    void text(const TextOptions&);
    // A longer one is squeezed. It is turned about its anchor, clockwise.
    void text(const TextOptions&, double maxLength, double degrees = 0);
    void image(const ImageOptions&);
    void mirroredImage(const ImageOptions&);  // about its own middle; needs a size
    void shape(std::span<const Point>, Paint fill, Paint line = Rgba{}, double lineWidth = 0);

private:
    friend class Canvas;
    explicit Pen(Canvas& canvas) : canvas_(canvas) {}
    Canvas& canvas_;
};

// An object of many parts or free form. `paint` draws it, in units from its top-left corner, into a picture
// that is kept until `changed()`.
struct DrawingOptions {
    Place at{};
    Size size{};
    std::function<void(Pen&)> paint{};
    bool isKeptWhole = false;  // also the parts beyond the screen, for what is dragged
};

class Text : public Node {
public:
    using Node::Node;
    virtual void text(const std::string&) = 0;
    virtual const std::string& text() const = 0;
};
class Image : public Node {
public:
    using Node::Node;
    virtual bool loaded() const = 0;  // false: draws nothing and takes no input
};
class Drawing : public Node {
public:
    using Node::Node;
    virtual void changed() = 0;  // paint it again
    virtual void prepare() {}    // paints it ahead of its first frame, if `isKeptWhole`
};

NodeRef box(BoxOptions);
NodeRef line(LineOptions);
std::shared_ptr<Image> image(ImageOptions);
std::shared_ptr<Text> text(TextOptions);
std::shared_ptr<Drawing> drawing(DrawingOptions);
Size measure(const TextOptions&);

// Answers the image names of a resource folder ("": of all) with painted pictures; false: look for a file.
void pictures(const std::string& folder, std::function<bool(Pen&, const std::string& name, Size)>);

}  // namespace ui
