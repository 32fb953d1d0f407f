/*
 * Turns option structs into the nodes of boxes, lines, images, texts and drawings. The factories
 * at the end choose the class; each object keeps what it needs of its options and answers from
 * that how far its paint reaches and whether it is one plain colour. The methods filled, lined and
 * sized change what is kept and tell by their answer whether the object took the change. Costly
 * results, such as a laid-out text or a kept picture, are made on first need in mutable members,
 * so whatever changes their source has to empty them.
 */
#include "platform/shapes.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "platform/inside/Stage.h"
#include "platform/inside/measures.h"
#include "platform/inside/painting/Canvas.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/painting/brush.h"
#include "platform/screen.h"

namespace ui {

namespace {

// Half of a line lies outside the frame it follows: a width of 3 needs 1.5 units of room on each
// side. A clear line needs none, whatever its width.
double lineRoom(const Paint& line, double width) {
    return width > 0 && !isClear(line) ? width / 2 : 0;
}

// A linear gradient passes only when turned by an odd multiple of 90 degrees: 270 leaves 90 and
// -90 leaves -90, while 45 and 180 fail. Of the other paints only a plain colour passes.
bool isEvenAcross(const Paint& paint) {
    const auto* linear = std::get_if<Linear>(&paint);
    return linear ? std::abs(std::fmod(linear->degrees, 180)) == 90 : std::holds_alternative<Rgba>(paint);
}

class Box final : public Node, public HasEvenMiddle {
public:
    explicit Box(BoxOptions options) : Node(options.at, options.size), options_(std::move(options)) {}

private:
    Rect reach() const override { return grown(frame(), lineRoom(options_.line, options_.lineWidth)); }
    void paint(Canvas& canvas) const override { canvas.box(frame(), options_); }
    std::optional<Rgba> plain() const override {
        const auto* color = std::get_if<Rgba>(&options_.fill);
        // A round corner or a visible line would bring other colours into the reach of the box, so
        // only a bare fill counts as plain.
        if (!color || options_.corner > 0 || lineRoom(options_.line, options_.lineWidth) > 0) return {};
        return *color;
    }
    // The width at either end that holds the corner and the whole line, of which half lies outside
    // the frame. A corner of 8 with a line of 2 gives 8 + 2 * 1 = 10. Paint that changes from left
    // to right leaves no even middle, hence no answer.
    std::optional<double> endWidth() const override {
        if (!isEvenAcross(options_.fill) || !isEvenAcross(options_.line)) return {};
        return std::max(options_.corner, 0.) + 2 * lineRoom(options_.line, options_.lineWidth);
    }
    bool filled(const Paint& paint) override {
        options_.fill = paint;
        return true;
    }
    bool lined(const Paint& paint, std::optional<double> width) override {
        options_.line = paint;
        options_.lineWidth = width.value_or(options_.lineWidth);
        return true;
    }

    BoxOptions options_;
};

class Line final : public Node {
public:
    explicit Line(LineOptions options) : options_(std::move(options)) {
        // frame() takes the least and the greatest of the points; NaN has no order, and an
        // infinite value would make the frame endless.
        std::erase_if(options_.points, [](Point p) { return !std::isfinite(p.x) || !std::isfinite(p.y); });
    }

private:
    Rect frame() const override {
        if (options_.points.empty()) return {};
        const auto [left, right] = std::ranges::minmax(options_.points, {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(options_.points, {}, &Point::y);
        return {left.x, top.y, right.x - left.x, bottom.y - top.y};
    }
    Rect reach() const override { return grown(frame(), lineRoom(options_.line, options_.lineWidth)); }
    void paint(Canvas& canvas) const override {
        // The clear fill keeps a closed line an outline.
        canvas.line(options_.points, options_.closed, Rgba{0, 0, 0, 0}, options_.line, options_.lineWidth);
    }
    bool isHit(Point) const override { return false; }
    bool lined(const Paint& paint, std::optional<double> width) override {
        options_.line = paint;
        options_.lineWidth = width.value_or(options_.lineWidth);
        return true;
    }
    bool sized(Size) override { return false; }

    LineOptions options_;
};

class PlacedImage final : public Image, public HasPicture {
public:
    // Without a picture it keeps its place and shows nothing.
    PlacedImage(ImageOptions options, std::shared_ptr<const Picture> picture)
        : Image(options.at, options.size.value_or(picture ? picture->size() : Size{})),
          tint_(std::move(options.tint)),
          picture_(std::move(picture)) {}

private:
    bool loaded() const override { return picture_ != nullptr; }
    void paint(Canvas& canvas) const override {
        if (picture_) canvas.image(frame(), *picture_, tint_);
    }
    QImage picture(QSize pixels, double pixelsPerUnit) const override {
        return picture_->at(
            {.pixels = pixels, .units = size(), .pixelsPerUnit = pixelsPerUnit, .tint = tint_});
    }
    // Without a picture, or with a clear tint, nothing shows, which equals a wholly clear colour.
    // Otherwise the object has no single colour to name.
    std::optional<Rgba> plain() const override {
        return loaded() && !isClear(tint_) ? std::nullopt : std::optional(Rgba{0, 0, 0, 0});
    }
    bool isHit(Point own) const override { return loaded() && Node::isHit(own); }
    bool filled(const Paint& paint) override {
        tint_ = paint;
        return true;
    }

    Paint tint_;
    std::shared_ptr<const Picture> picture_;
};

class PlacedText final : public Text {
public:
    explicit PlacedText(TextOptions options) : Text(options.at, {}), options_(std::move(options)) {}

    void text(const std::string& text) override {
        if (options_.text == text) return;
        options_.text = text;
        // Emptied before the calls below, so that whoever asks for the frame meanwhile measures
        // the new text.
        block_.reset();
        repaint();
        reshaped();
    }
    const std::string& text() const override { return options_.text; }

private:
    const TextBlock& block() const {
        if (!block_) block_ = TextBlock::of(options_);
        return *block_;
    }
    Rect frame() const override {
        const Size size = block().size(options_.fontSize);
        return {0, 0, size.w, size.h};
    }
    // Accents and slanted letters go beyond their line.
    Rect reach() const override { return grown(frame(), options_.fontSize / 4 + 1); }
    void paint(Canvas& canvas) const override { canvas.text({}, block(), options_); }
    std::optional<Rgba> plain() const override {
        return options_.text.empty() ? std::optional(Rgba{0, 0, 0, 0}) : std::nullopt;
    }
    std::vector<Written> texts() const override { return written(options_, frame()); }
    bool filled(const Paint& paint) override {
        // The block stays, as the colour reaches the canvas with the options at each painting.
        options_.color = paint;
        return true;
    }
    bool sized(Size size) override {
        if (size.w == frame().w) return false;  // its height follows from its lines
        options_.width = size.w;
        block_.reset();
        return true;
    }

    TextOptions options_;
    mutable std::shared_ptr<const TextBlock> block_;
};

class PaintedDrawing final : public Drawing {
public:
    explicit PaintedDrawing(DrawingOptions options)
        : Drawing(options.at, options.size), paint_(std::move(options.paint)) {}
    void changed() override {
        texts_.reset();
        repaint();
    }

private:
    // Lines at its edge are drawn in full.
    Rect reach() const override { return grown(frame(), 4); }
    void paint(Canvas& canvas) const override { canvas.drawing(paint_); }
    std::vector<Written> texts() const override {
        if (!texts_) {
            // The texts are known only once the function has run, so it draws into a throwaway
            // picture of one pixel while the canvas collects them. The function must therefore
            // bear extra calls and write the same each time.
            QImage nowhere(1, 1, QImage::Format_ARGB32_Premultiplied);
            QPainter painter(&nowhere);
            Canvas canvas(painter, 1);
            canvas.drawing(paint_);
            texts_ = canvas.texts();
        }
        return *texts_;
    }

    std::function<void(Pen&)> paint_;
    mutable std::optional<std::vector<Written>> texts_;
};

// Paints the whole object into one picture and hands that out until the object changes or another
// size in pixels is asked for.
class KeptDrawing final : public Drawing, public HasPicture {
public:
    explicit KeptDrawing(DrawingOptions options)
        : Drawing(options.at, options.size), paint_(std::move(options.paint)) {}
    void changed() override {
        kept_ = {};
        repaint();
    }
    void prepare() override {
        const double scale = screen().pixelsPerUnit;
        // The answer is dropped, as the call is made to fill kept_. An object of 100 by 50 units
        // at 2 pixels per unit is painted at 200 by 100, ready for a frame that asks for that
        // size.
        picture({wholePixels(size().w * scale), wholePixels(size().h * scale)}, scale);
    }

private:
    void paint(Canvas& canvas) const override { canvas.drawing(paint_); }
    bool isKeptWhole() const override { return true; }
    QImage picture(QSize pixels, double pixelsPerUnit) const override {
        if (kept_.size() == pixels) return kept_;
        kept_ = clearImage(pixels);
        if (kept_.isNull()) return {};
        QPainter painter(&kept_);
        painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
        // Scaled by the real ratio rather than by pixelsPerUnit, so that the object fills the
        // picture even after its size was brought to whole pixels.
        painter.scale(pixels.width() / size().w, pixels.height() / size().h);
        Canvas canvas(painter, pixelsPerUnit);
        paint(canvas);
        // Ended before the return, because a QImage that is still being painted is copied in full
        // instead of shared.
        painter.end();
        return kept_;
    }

    std::function<void(Pen&)> paint_;
    mutable QImage kept_;
};

}  // namespace

NodeRef box(BoxOptions options) {
    return std::make_shared<Box>(std::move(options));
}
NodeRef line(LineOptions options) {
    return std::make_shared<Line>(std::move(options));
}
std::shared_ptr<Image> image(ImageOptions options) {
    auto picture = Picture::of(options.file);
    if (picture && picture->mayBeDamaged()) {
        // Only decoding it tells whether the file is sound.
        const double scale = Stage::orNone() ? Stage::get().area().pixelsPerUnit : 1;
        const Size size = options.size.value_or(picture->size());
        const QSize pixels(wholePixels(size.w * scale), wholePixels(size.h * scale));
        // An object without area has nothing to decode, and the empty result would pass for
        // damage.
        if (size.w > 0 && size.h > 0 &&
            picture->at({.pixels = pixels, .units = size, .pixelsPerUnit = scale}).isNull())
            picture.reset();
    }
    // The caller still gets an object, whose loaded() is false. Its size is zero unless the
    // options give one.
    if (!picture) logOnce("picture missing or damaged: " + options.file.path);
    return std::make_shared<PlacedImage>(std::move(options), std::move(picture));
}
std::shared_ptr<Image> image(std::shared_ptr<const Picture> picture, Place at) {
    return std::make_shared<PlacedImage>(ImageOptions{.at = at}, std::move(picture));
}
std::shared_ptr<Text> text(TextOptions options) {
    return std::make_shared<PlacedText>(std::move(options));
}
std::shared_ptr<Drawing> drawing(DrawingOptions options) {
    if (options.isKeptWhole) return std::make_shared<KeptDrawing>(std::move(options));
    return std::make_shared<PaintedDrawing>(std::move(options));
}
// Lays the text out as PlacedText does, so the answer equals the frame such an object would have.
Size measure(const TextOptions& options) {
    return TextBlock::of(options)->size(options.fontSize);
}

}  // namespace ui
