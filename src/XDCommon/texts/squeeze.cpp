#include "XDCommon/texts/squeeze.h"

#include <algorithm>

void squeeze(ui::Node& node, double limit) {
    const double width = node.size().w, room = std::max(limit, 0.);
    node.set(ui::Prop::XScale, width > room ? room / width : 1);
}
