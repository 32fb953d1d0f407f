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
    const TypedNumber::Range range{.min = std::min(count.min, count.start),
                                   .max = std::max(count.max, count.start),
                                   .perWhole = count.perWhole};
    count.show(count.start);
    const auto pressed = [show = count.show, isTyped = count.isTyped, counting](int step) {
        if (isTyped) ui::clearFocus();  // digits are a number then, not the end of a comment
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

    const auto type = [show = count.show, range, &stepper = *stepper,
                       &counting = *counting](const auto& key) {
        const auto number = counting.typed.type(key, counting.now, range);
        if (!number) return false;
        stepper.value(*number);
        show(counting.now = *number);
        return true;
    };
    counting->typing = ui::onTyping(*stepper, type);
    return stepper;
}
