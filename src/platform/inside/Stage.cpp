#include "platform/inside/Stage.h"

#include <QImage>
#include <array>
#include <cmath>

#include "base/Loop.h"
#include "platform/inside/Canvas.h"

namespace ui {

namespace {

constexpr Size canvas{320, 480};
constexpr std::size_t layers = 6;

Area visibleArea(Size window, std::optional<double> pixelsPerUnit) {
    const double fit = std::min(window.w / canvas.w, window.h / canvas.h);
    const double width = window.w / fit, height = window.h / fit;
    return {.left = (canvas.w - width) / 2,
            .top = (canvas.h - height) / 2,
            .width = width,
            .height = height,
            .pixelsPerUnit = pixelsPerUnit.value_or(fit),
            .statusBar = 0};
}

}  // namespace

struct Stage::Inside {
    Area area;
    std::array<std::shared_ptr<Group>, layers + 1> groups;
    QImage picture;
    bool isChanged = true;
};

Stage::Stage(Size window, std::optional<double> pixelsPerUnit) : inside_(std::make_unique<Inside>()) {
    inside_->area = visibleArea(window, pixelsPerUnit);
    for (auto& group : inside_->groups) {
        group = ui::group();
        group->isLayer_ = true;
    }
}

Stage::~Stage() = default;

Group& Stage::layer(Layer layer) {
    return *inside_->groups.at(static_cast<std::size_t>(layer));
}
Group& Stage::top() {
    return *inside_->groups.back();
}

std::vector<Group*> Stage::groups() {
    std::vector<Group*> groups;
    for (const auto& group : inside_->groups) groups.push_back(group.get());
    return groups;
}

const Area& Stage::area() const {
    return inside_->area;
}

void Stage::pixelsPerUnit(double value) {
    inside_->area.pixelsPerUnit = value;
    changed();
}

void Stage::changed() {
    if (std::exchange(inside_->isChanged, true)) return;
    loop().changed();
}

const QImage& Stage::picture() {
    if (!std::exchange(inside_->isChanged, false)) return inside_->picture;
    const Area& area = inside_->area;
    const double scale = area.pixelsPerUnit;
    const QSize size(std::lround(area.width * scale), std::lround(area.height * scale));
    if (inside_->picture.size() != size) inside_->picture = QImage(size, QImage::Format_ARGB32_Premultiplied);
    inside_->picture.fill(Qt::black);
    QPainter painter(&inside_->picture);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    Canvas canvas(painter, {scale, 0, 0, scale, -area.left * scale, -area.top * scale});
    for (const auto& group : inside_->groups) canvas.draw(*group);
    return inside_->picture;
}

std::vector<Written> Stage::texts() {
    return {};
}

}  // namespace ui
