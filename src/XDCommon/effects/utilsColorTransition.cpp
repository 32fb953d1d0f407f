#include "XDCommon/effects/utilsColorTransition.h"

#include <cmath>

namespace utilsColorTransition {

namespace {

// Its one property is the progress, from 0 to 1.
class Blending final : public ui::Movable {
public:
    Blending(const ui::NodeRef& object, ui::Rgba from, ui::Rgba to) : object_(object), from_(from), to_(to) {}

    double get(ui::Prop) const override { return 0; }
    void set(ui::Prop, double part) override {
        if (const ui::NodeRef object = object_.lock())
            object->fill(ui::Rgba{std::lerp(from_.r, to_.r, part), std::lerp(from_.g, to_.g, part),
                                  std::lerp(from_.b, to_.b, part)});
    }

private:
    std::weak_ptr<ui::Node> object_;
    ui::Rgba from_, to_;
};

}  // namespace

Timer colorTransition(Scope& scope, const ui::NodeRef& object, const Options& options) {
    const auto blending = std::make_shared<Blending>(object, options.colorFrom, options.colorTo);
    return ui::to(scope, *blending,
                  {.x = 1,
                   .ms = options.time,
                   .delay = options.delay,
                   .ease = options.ease,
                   .done = [livesUntilThen = blending] {}});
}

}  // namespace utilsColorTransition
