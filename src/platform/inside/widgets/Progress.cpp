/*
 * Draws a progress bar as an outlined box with a filled one inside it, whose width stands for the
 * value. value() limits its input to 0 to 1 and sets that width, gliding forward but jumping back.
 */
#include <algorithm>

#include "platform/inside/widgets/parts.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double height = 10, edge = 1;

class ProgressBar final : public Progress {
public:
    // The filling has the width less the edge on both sides: at a width of 100, a value of .5
    // fills 49 units.
    ProgressBar(const Place& at, double width) : way_(width - 2 * edge) {
        Group& content = parts::addContent(*this, at, {width, height});
        content.add(box({.at = {width / 2, height / 2},
                         .size = {width - edge, height - edge},
                         .corner = height / 2,
                         .line = parts::ink,
                         .lineWidth = edge}));
        done_ = content.add(box({.at = {edge, height / 2, Left},
                                 .size = {0, height - 2 * edge},
                                 .corner = height / 2 - edge,
                                 .fill = parts::adding}));
    }

    void value(double value) override {
        // Ends a glide still under way, which would otherwise overwrite the new width; the next
        // one starts from wherever the bar has got to.
        scope_.clear();
        const double width = way_ * std::clamp(value, 0., 1.);
        if (width <= done_->get(Prop::Width))
            done_->set(Prop::Width, width);
        else
            to(scope_, *done_, {.width = width, .ms = 100});
    }

private:
    double way_;
    NodeRef done_;
};

}  // namespace

std::shared_ptr<Progress> progress(Place at, double width) {
    return std::make_shared<ProgressBar>(at, width);
}

}  // namespace ui
