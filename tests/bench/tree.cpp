/*
 * Measures what a frame costs when few objects of a large tree move, and what the bare drawing of
 * these objects costs. One benchmark builds the tree on a stage, shifts the visible objects and
 * takes the picture; the other paints ready images with QPainter. Both use the same parts, row
 * height and shifts, so their times can be compared only as long as a change to the look or order
 * of the objects is made in both.
 */
#include <benchmark/benchmark.h>

#include <QFont>
#include <QImage>
#include <QPainter>
#include <cmath>

#include "platform/inside/Application.h"
#include "platform/inside/Stage.h"
#include "support/PlainRun.h"

using platform::Application;

// A frame while 200 of 10,000 objects move, at 3 pixels per unit, compared with drawing the same pictures
// directly. The objects are rows like those of the app, of which 20 are on the screen.

using namespace ui;

namespace {

// Twenty rows of 24 units fill the height of 480 exactly.
constexpr double scale = 3, rowHeight = 24;
constexpr int rows = 1000, visibleRows = 20;

// The position is that of the top left corner within the row. The size is that of the font, or the
// side of the plate if there is no text.
struct Part {  // one object of a row
    double x, y;
    const char* text;  // nullptr: the plate of a button
    double size;
    const char* font = "";
};
// These nine and the card behind them make ten objects a row: 10,000 in 1,000 rows, and 200 in the
// 20 visible ones.
constexpr Part parts[] = {
    {5, 1, nullptr, 20},   {30, 1, "Indoor 18 m", 12, "bold"}, {30, 13, "Fri Mar 06, 2026", 9},
    {120, 1, "548", 16},   {150, 3, "9.13", 12, "italic"},     {180, 1, nullptr, 20},
    {205, 1, nullptr, 20}, {230, 3, "60 of 60", 12},           {285, 1, nullptr, 20},
};

void paintPlate(Pen& pen) {
    // The box stays one unit inside the square of 20, so that its line is not cut off.
    pen.box({.at = {1, 1, TopLeft}, .size = {18, 18}, .corner = 3, .line = Rgba{.4, .4, .4}, .lineWidth = 1});
}

// From -5 to 5 whole units, which are whole pixels at scale 3. In frame 1, object 0 moves by 5 *
// sin(0.3) = 1.48, rounded to 1, and object 1 by 5 * sin(1.3) = 4.82, rounded to 5, so neighbours
// move differently.
double shift(int frame, int object) {
    return std::round(5 * std::sin(frame * .3 + object));
}

void movingObjects(benchmark::State& state) {
    Application::withoutDisplay();
    PlainRun run;
    Stage stage({320, 480}, scale);
    // This draws the plates, whose files are named "plates/plate.png" below, so no picture has to
    // be on the disk.
    pictures("plates", [](Pen& pen, const std::string&, Size) { return paintPlate(pen), true; });
    Group& scene = stage.layer(Layer::Scene);
    scene.add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}));
    auto list = scene.add(group({.clip = Size{320, 480}}));
    // Each object with its x at rest, from which every frame counts, so that the shifts do not add
    // up.
    std::vector<std::pair<NodeRef, double>> moving;
    for (int i = 0; i < rows; ++i) {
        auto row = list->add(group({.y = i * rowHeight}));
        std::vector<NodeRef> objects{row->add(box({.at = {2, 0, TopLeft},
                                                   .size = {316, 22},
                                                   .corner = 3,
                                                   .fill = Rgba{1, .85, .65},
                                                   .line = Rgba{.5, .5, .5},
                                                   .lineWidth = 1}))};
        for (const Part& part : parts)
            objects.push_back(part.text ? NodeRef(row->add(text({.text = part.text,
                                                                 .at = {part.x, part.y, TopLeft},
                                                                 .font = part.font,
                                                                 .fontSize = part.size,
                                                                 .color = Rgba{0, 0, 0}})))
                                        : row->add(image({.file = {"plates/plate.png"},
                                                          .at = {part.x, part.y, TopLeft},
                                                          .size = Size{part.size, part.size},
                                                          .tint = Rgba{.5, .7, .2}})));
        // The other 9,800 objects stay in the tree but never move.
        if (i < visibleRows)
            for (const NodeRef& object : objects) moving.emplace_back(object, object->get(Prop::X));
    }
    // The first picture is taken before the clock runs, so that what is done only once does not
    // count.
    stage.picture();
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // The index runs through a row, card first, and then on to the next row, as `object` does
        // in sameByHand().
        for (std::size_t i = 0; i < moving.size(); ++i)
            moving[i].first->set(Prop::X, moving[i].second + shift(frame, int(i)));
        benchmark::DoNotOptimize(stage.picture());
    }
}

void sameByHand(benchmark::State& state) {
    Application::withoutDisplay();
    PlainRun run;
    Stage stage({320, 480}, scale);
    // Paints something once, at the full three pixels per unit, so that the measured loop only has
    // to copy pixels.
    const auto ready = [](Size size, auto paint) {
        QImage image(int(size.w * scale), int(size.h * scale), QImage::Format_ARGB32_Premultiplied);
        image.fill(Qt::transparent);
        QPainter painter(&image);
        painter.setRenderHint(QPainter::Antialiasing);
        painter.scale(scale, scale);
        paint(painter);
        return image;
    };
    // Half of the line lies outside the rectangle: it reaches down to .5 + 22 + .5 = 23 units, the
    // height of the image.
    const QImage card = ready({318, 23}, [](QPainter& painter) {
        painter.setPen(QPen(Qt::gray, 1));
        painter.setBrush(QColor(255, 217, 166));
        painter.drawRoundedRect(QRectF(.5, .5, 316, 22), 3, 3);
    });
    std::vector<QImage> images;
    for (const Part& part : parts) {
        // Texts get the size that the app itself measures for them, so both benchmarks cover like
        // areas.
        const Size size = part.text ? measure({.text = part.text, .font = part.font, .fontSize = part.size})
                                    : Size{part.size, part.size};
        images.push_back(ready(size, [&](QPainter& painter) {
            QFont font("Liberation Sans");
            font.setPixelSize(int(part.size));
            painter.setFont(font);
            // drawText wants the baseline, here at nine tenths of the font size: 10.8 units below
            // the top for size 12.
            if (part.text)
                painter.drawText(QPointF(0, part.size * .9), part.text);
            else {
                painter.setBrush(QColor(128, 180, 50));
                painter.drawRoundedRect(QRectF(1, 1, 18, 18), 3, 3);
            }
        }));
    }
    // The stage of 320 by 480 units at scale 3.
    QImage screen(960, 1440, QImage::Format_RGB32);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // Counts on over all rows, from 0 to 199, so that each object gets the same shift as in
        // the tree.
        int object = 0;
        QPainter painter(&screen);
        painter.fillRect(screen.rect(), Qt::white);
        for (int row = 0; row < visibleRows; ++row) {
            const double y = row * rowHeight;
            painter.drawImage(QPoint(int((2 + shift(frame, object++)) * scale), int(y * scale)), card);
            for (std::size_t i = 0; i < images.size(); ++i)
                painter.drawImage(
                    QPoint(int((parts[i].x + shift(frame, object++)) * scale), int((y + parts[i].y) * scale)),
                    images[i]);
        }
        // The painter must have finished before the pixels are read.
        painter.end();
        benchmark::DoNotOptimize(screen.constBits());
    }
}

BENCHMARK(movingObjects)->Unit(benchmark::kMillisecond);
BENCHMARK(sameByHand)->Unit(benchmark::kMillisecond);

}  // namespace
