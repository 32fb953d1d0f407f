/*
 * Makes a stepper whose count can also be typed, if the caller wants that. Presses and typed
 * digits share one `Counting`, so typing goes on from a stepped count and the other way round.
 * Each accepted change reaches the caller through `show`.
 */
#include "journal/entries/countStepper.h"

#include <algorithm>

#include "base/Notices.h"
#include "display/rows/TypedNumber.h"
#include "platform/typing.h"

ui::NodeRef journal::countStepper(ui::Place at, const Count& count) {
    struct Counting {
        int now;
        TypedNumber typed{};
        Hold typing{};  // as long as the stepper
    };
    const auto counting = std::make_shared<Counting>(count.start);
    // A start of 1200 with a maximum of 1000 gives a maximum of 1200, so the stored count is not
    // cut down.
    const TypedNumber::Range range{.min = std::min(count.min, count.start),
                                   .max = std::max(count.max, count.start),
                                   .perWhole = count.perWhole};
    count.show(count.start);
    const auto pressed = [show = count.show, isTyped = count.isTyped, counting](int step) {
        if (isTyped) ui::clearFocus();  // digits are a number then, not the end of a comment
        // A step of 0 is a press that cannot change the count.
        step == 0 ? refuse() : show(counting->now += step);
    };
    const auto stepper = ui::stepper({.at = at,
                                      .value = double(count.start),
                                      .min = double(range.min),
                                      .max = double(range.max),
                                      .repeatMs = count.repeatMs,
                                      .onPress = pressed});
    stepper->name = "COUNT";
    if (!count.isTyped) return stepper;

    // These closures end up in `counting->typing`. A shared pointer to `counting` in them would
    // make a cycle that is never freed, so they take references, and `pressed` keeps the object
    // alive.
    const auto set = [show = count.show, &stepper = *stepper, &counting = *counting](int number) {
        stepper.value(number);
        show(counting.now = number);
    };
    const auto type = [set, range, &counting = *counting](const ui::Key& key) {
        const auto number = counting.typed.type(key, counting.now, range);
        if (!number) return false;
        ui::removeFrame();  // or a blank that follows would press what it is around
        set(*number);
        return true;
    };
    const auto takeBack = [set, isMeasure = count.isMeasure, &counting = *counting] {
        if (!isMeasure) set(counting.typed.takeBack(counting.now));
        return !isMeasure;
    };
    counting->typing = ui::onTyping(*stepper, type, takeBack);
    return stepper;
}
