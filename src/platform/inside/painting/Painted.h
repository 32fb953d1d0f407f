#pragma once

#include "platform/Node.h"

class QPainter;

namespace ui {

// For widgets that a library draws (text input, page, video): painted in its own units from the top-left
// corner and kept as a picture until `changed()`.
struct PaintedOptions {
    Place at{};
    Size size{};
    std::function<void(QPainter&)> paint{};
    std::function<std::vector<std::string>()> texts{};  // what can be read on it
};
class Painted final : public Node {
public:
    explicit Painted(PaintedOptions);
    void changed() { repaint(); }

private:
    void paint(Canvas&) const override;
    std::vector<Written> texts() const override;

    PaintedOptions options_;
};
std::shared_ptr<Painted> painted(PaintedOptions);

}  // namespace ui
