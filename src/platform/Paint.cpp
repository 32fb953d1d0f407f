/*
 * Turns colour names into colours through one function shared by all paints. A paint stores the
 * resulting colour, so replacing the function later leaves it unchanged.
 */
#include "platform/Paint.h"

namespace ui {

namespace {

std::function<Rgba(const std::string&)>& table() {
    static std::function<Rgba(const std::string&)> table;
    return table;
}

Rgba named(const std::string& name, std::optional<double> alpha) {
    // Until a function is set, every name gives opaque black.
    Rgba color = table() ? table()(name) : Rgba{0, 0, 0, 1};
    if (alpha) color.a = *alpha;
    return color;
}

}  // namespace

Paint::Paint(const std::string& name, std::optional<double> alpha) : variant(named(name, alpha)) {}

void Paint::names(std::function<Rgba(const std::string&)> names) {
    table() = std::move(names);
}

}  // namespace ui
