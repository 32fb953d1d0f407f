#include "platform/screen.h"

#include "platform/inside/Stage.h"

namespace ui {

Group& layer(Layer layer) {
    return Stage::get().layer(layer);
}
Area screen() {
    return Stage::get().area();
}

}  // namespace ui
