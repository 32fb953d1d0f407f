#include "platform/inside/TextFocus.h"

namespace ui {

// Programs without a text input; the inputs bring their own answer.
[[gnu::weak]] TextFocus* textFocus() {
    return nullptr;
}

}  // namespace ui
