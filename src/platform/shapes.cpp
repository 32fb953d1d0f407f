#include "platform/shapes.h"

#include <algorithm>

#include "platform/inside/Canvas.h"
#include "platform/inside/Painted.h"
#include "platform/inside/Picture.h"
#include "platform/inside/TextBlock.h"

namespace ui {

namespace {

class Box final : public Node {
public:
    explicit Box(BoxOptions options) : Node(options.at, options.size), options_(std::move(options)) {}

private:
    void paint(Canvas& canvas) const override { canvas.box(frame(), options_); }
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
    explicit Line(LineOptions options) : options_(std::move(options)) {}

private:
    Rect frame() const override {
        if (options_.points.empty()) return {};
        const auto [left, right] = std::ranges::minmax(options_.points, {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(options_.points, {}, &Point::y);
        return {left.x, top.y, right.x - left.x, bottom.y - top.y};
    }
    void paint(Canvas& canvas) const override {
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

class PlacedImage final : public Image {
public:
    PlacedImage(ImageOptions options, std::shared_ptr<const Picture> picture)
        : Image(options.at, options.size.value_or(picture ? picture->size() : Size{})),
          options_(std::move(options)),
          picture_(std::move(picture)) {}

private:
    bool loaded() const override { return picture_ != nullptr; }
    void paint(Canvas& canvas) const override {
        if (picture_) canvas.image(frame(), options_.file, options_.tint);
    }
    bool isHit(Point own) const override { return loaded() && Node::isHit(own); }
    bool filled(const Paint& paint) override {
        options_.tint = paint;
        return true;
    }

    ImageOptions options_;
    std::shared_ptr<const Picture> picture_;
};

class PlacedText final : public Text {
public:
    explicit PlacedText(TextOptions options) : Text(options.at, {}), options_(std::move(options)) {}

    void text(const std::string& text) override {
        if (options_.text == text) return;
        options_.text = text;
        block_.reset();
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
    void paint(Canvas& canvas) const override { canvas.text({}, block(), options_); }
    bool filled(const Paint& paint) override {
        options_.color = paint;
        return true;
    }
    bool sized(Size size) override {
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
    void changed() override { repaint(); }

private:
    void paint(Canvas& canvas) const override { canvas.drawing(paint_); }

    std::function<void(Pen&)> paint_;
};

class PaintedWidget final : public Painted {
public:
    explicit PaintedWidget(PaintedOptions options)
        : Painted(options.at, options.size), options_(std::move(options)) {}
    void changed() override { repaint(); }

private:
    void paint(Canvas& canvas) const override { canvas.painted(options_.paint); }

    PaintedOptions options_;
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
    return std::make_shared<PlacedImage>(std::move(options), std::move(picture));
}
std::shared_ptr<Text> text(TextOptions options) {
    return std::make_shared<PlacedText>(std::move(options));
}
std::shared_ptr<Drawing> drawing(DrawingOptions options) {
    return std::make_shared<PaintedDrawing>(std::move(options));
}
std::shared_ptr<Painted> painted(PaintedOptions options) {
    return std::make_shared<PaintedWidget>(std::move(options));
}
Size measure(const TextOptions& options) {
    return TextBlock::of(options)->size(options.fontSize);
}

}  // namespace ui
