/*
 * Checks how texts are measured, painted and read back. Measured sizes are compared with the ink
 * found in a painted picture by inked, with the room of one line, and with the size of the scene
 * that holds the text. Odd numbers are put into many kinds of objects, which then have to survive
 * painting and reading. The last test asks the stage which texts can be seen, in what order and in
 * which visible part.
 */
#include <QImage>

#include "StageTest.h"
#include "platform/inside/painting/Painted.h"

using namespace ui;
using testing::ElementsAre;

namespace {

using Texts = StageTest;

// The columns that have ink, in units.
std::pair<double, double> inked(const QImage& picture, double scale) {
    // The bounds start crossed over, so the first pixel with ink sets both; a picture without ink
    // gives a left beyond the right. The right bound is the column after the last ink, which makes
    // right - left a width.
    int left = picture.width(), right = 0;
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x)
            if (qGray(picture.pixel(x, y)) > 100) left = std::min(left, x), right = std::max(right, x + 1);
    return {left / scale, right / scale};
}

}  // namespace

TEST_F(Texts, AreAsWideAsMeasuredAtEveryScale) {
    const TextOptions options{.text = "HHHH 12.5 HHHH", .at = {10, 10, TopLeft}, .fontSize = 12.5};
    const Size size = measure(options);
    EXPECT_EQ(text(options)->size().w, size.w);
    for (double scale : {1., 1.7, 2., 3.}) {
        stage.pixelsPerUnit(scale);
        // The text is made anew after the scale has changed, and the former one has to go, or its
        // ink would be counted too.
        scene.clear();
        scene.add(text(options));
        const auto [left, right] = inked(stage.picture(), scale);
        // The text begins at 10 and the letter H leaves a little space on either side, so ink is
        // expected about one unit inside both ends: from 11 to 10 + w - 1.
        EXPECT_NEAR(left, 11, 1.1) << scale;
        EXPECT_NEAR(right, 9 + size.w, 1.1) << scale;
    }
}

TEST_F(Texts, TakeTheRoomOfTheirLines) {
    const Size one = measure({.text = "A line"}), two = measure({.text = "A line\nA line"});
    EXPECT_EQ(two.w, one.w);
    EXPECT_EQ(two.h, 2 * one.h);
    EXPECT_EQ(measure({.text = ""}).w, 0);
    // An empty text has no width but keeps the height of a line.
    EXPECT_EQ(measure({.text = ""}).h, one.h);
    EXPECT_EQ(measure({.text = "A line", .embossed = true}).h, one.h);
    EXPECT_EQ(measure({.text = "A line", .width = 300}).w, 300);
    // A width that is just enough must not break the line through rounding, so a measured width
    // can be given back as the width.
    EXPECT_EQ(measure({.text = "A line", .width = one.w}).h, one.h);
    EXPECT_EQ(measure({.text = "A line A line", .width = one.w * 1.5}).h, 2 * one.h);
    // A word too long for the width is broken inside, so the text grows downwards and not beyond
    // its 40.
    EXPECT_EQ(measure({.text = "Alineinonewordthatistoolong", .width = 40}).w, 40);
    EXPECT_GT(measure({.text = "Alineinonewordthatistoolong", .width = 40}).h, 3 * one.h);

    auto object = scene.add(text({.text = "A line"}));
    object->set(Prop::XScale, .5);
    // Scaling leaves an object's own size alone and shows in what surrounds it.
    EXPECT_EQ(object->size().w, one.w);
    EXPECT_EQ(scene.size().w, one.w / 2);
    object->text("");
    EXPECT_EQ(scene.size().w, 0);
}

TEST_F(Texts, SurviveOddValues) {
    const double none = std::numeric_limits<double>::quiet_NaN(),
                 endless = std::numeric_limits<double>::infinity();
    for (double odd : {0., -5., none, endless, 1e9}) {
        // FF occurs nowhere in UTF-8, and C3 begins a pair that the space breaks off; the last
        // sign needs two units in UTF-16.
        scene.add(text({.text = "odd \xFF\xC3 \U0001F3F9", .fontSize = odd}));
        scene.add(text({.text = "odd", .at = {odd, odd}, .width = odd}));
        scene.add(text({.text = "odd", .font = "unknown", .fontSize = 12, .width = 1e-9}));
        scene.add(box({.size = {odd, 10}, .corner = odd, .lineWidth = odd}));
        scene.add(box({.size = {100, 10},
                       .corner = odd,
                       .fill = Linear{{}, {}, odd},
                       .line = Rgba{odd, odd},
                       .lineWidth = 1}));
        scene.add(box({.size = {10, 10}, .fill = Radial{{}, {}, odd, odd}}));
        scene.add(box({.size = {10, 10}, .fill = Checks{{}, {}, 0}}));
        scene.add(line({.points = {{odd, 0}, {9, odd}}, .lineWidth = odd}));
        scene.add(line({}));
        scene.add(drawing({.size = {odd, odd}, .paint = [](Pen& pen) { pen.text({.text = "odd"}); }}));
        scene.add(group({.clip = Size{odd, odd}}))->add(box({.size = {9, 9}}));
        scene.add(box({.size = {9, 9}, .corner = 2}))->set(Prop::XScale, odd);
    }
    // The objects of the five rounds have piled up in the scene and are painted and read together
    // here. The size is checked for being finite because a single NaN or infinity in one child
    // could spread to the whole scene.
    stage.picture();
    stage.texts();
    EXPECT_TRUE(std::isfinite(scene.size().w) && std::isfinite(scene.size().h));
}

TEST_F(Texts, CanBeReadWhereAUserSeesThem) {
    auto window = scene.add(group({.x = 100, .y = 100, .clip = Size{100, 50}}));
    window->add(text({.text = "cut", .at = {80, 10, TopLeft}, .fontSize = 40}));
    // The window shows 50 from its top, so a text at 60 is cut away entirely and is not reported.
    window->add(text({.text = "below", .at = {0, 60, TopLeft}}));
    window->add(drawing({.at = {0, 0, TopLeft}, .size = {50, 20}, .paint = [](Pen& pen) {
                             pen.text({.text = "drawn", .at = {0, 0, TopLeft}});
                             pen.text({.text = "\uF04D", .font = "icons"});
                         }}));
    scene.add(text({.text = "faint", .at = {50, 50}}))->set(Prop::Alpha, .04);
    scene.add(text({.text = "clear", .at = {50, 50}, .color = Rgba{0, 0, 0, 0}}));
    scene.add(text({.text = "hidden", .at = {50, 50}}))->visible(false);
    scene.add(text({.text = "right", .at = {200, 20, TopLeft}}));
    scene.add(text({.text = "left", .at = {20, 20, TopLeft}}));
    scene.add(painted(
        {.at = {300, 470}, .size = {10, 10}, .texts = [] { return std::vector<std::string>{"typed"}; }}));
    stage.layer(Layer::Popup).add(text({.text = "in front", .at = {100, 400}}));
    // The popup layer comes first, then the scene from top to bottom and from left to right,
    // whatever the order of adding. The sign in the icon font is left out, as are the faint, the
    // clear and the hidden text.
    EXPECT_THAT(texts(), ElementsAre("in front", "left", "right", "drawn", "cut", "typed"));

    // The window ends at 200 across and 150 down, and the text starts at 180 and 110, which leaves
    // 20 by 40 of it.
    const Rect cut = stage.texts()[4].at;
    EXPECT_THAT((std::vector{cut.x, cut.y, cut.w, cut.h}), ElementsAre(180, 110, 20, 40));
}
