/*
 * Builds a button whose picture shrinks or grows with the state of the press. The press handling
 * set up in the constructor reports each state to show(), which rescales the picture and tells
 * onPress once the button is held, while the release goes to onRelease. Without an image path
 * there is no picture, and both callbacks still work.
 */
#include "platform/inside/widgets/parts.h"
#include "platform/press.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace ui {

namespace {

class Button final : public Group {
public:
    explicit Button(ButtonOptions options) : options_(std::move(options)) {
        const Size size = options_.size;
        Group& content = parts::addContent(*this, options_.at, size);
        if (!options_.image.path.empty())
            picture_ =
                content.add(image({.file = options_.image, .at = {size.w / 2, size.h / 2}, .size = size}));
        const auto release = [this] {
            if (options_.onRelease) options_.onRelease(*this);
        };
        onRelease(*this, release, {.show = [this](Press::State state) { show(state); }});
    }

private:
    void show(Press::State state) {
        scale(state == Press::Held ? parts::pressed : state == Press::Counted ? 1.1 : 1);
        // From 1.1 the picture eases back to its own size. scale() has just emptied the scope, so
        // no earlier bounce competes with this one.
        if (state == Press::Counted && picture_)
            to(scope_, *picture_, {.xScale = 1, .yScale = 1, .ms = 300, .ease = Ease::OutQuad});
        if (state == Press::Held && options_.onPress) options_.onPress(*this);
    }

    void scale(double scale) {
        if (!picture_) return;
        scope_.clear();
        parts::scale(*picture_, scale);
    }

    ButtonOptions options_;
    NodeRef picture_;
};

}  // namespace

NodeRef button(ButtonOptions options) {
    return std::make_shared<Button>(std::move(options));
}

}  // namespace ui
