#include "journal/entries/countStepper.h"

#include <algorithm>

#include "base/Notices.h"

ui::NodeRef journal::countStepper(ui::Place at, const Count& count) {
    count.show(count.start);
    const auto pressed = [show = count.show, value = std::make_shared<int>(count.start)](int step) {
        step == 0 ? refuse() : show(*value += step);
    };
    const auto stepper = ui::stepper({.at = at,
                                      .value = double(count.start),
                                      .min = double(std::min(count.min, count.start)),
                                      .max = double(std::max(count.max, count.start)),
                                      .repeatMs = count.repeatMs,
                                      .onPress = pressed});
    stepper->name = "COUNT";
    return stepper;
}
