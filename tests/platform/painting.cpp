/*
 * Puts objects on a stage and checks the pixels of the picture that comes out. A test adds nodes
 * to `scene`, takes stage.picture() and reads single pixels, or compares the whole with a picture
 * drawn afresh or filled by hand. The pixel to read is the place in units times the scale, which
 * is 1.5 unless the test sets another. Objects stay in the scene between pictures, so loops that
 * build a new object for each case clear the scene or remove the old one.
 */
#include <QImage>
#include <QThreadPool>
#include <filesystem>
#include <iterator>
#include <random>

#include "StageTest.h"

using namespace ui;

namespace {

struct Painting : StageTest {
    Painting() { stage.pixelsPerUnit(1.5); }
    // Draws the area that the stage shows in one go and at the same scale, so that the result can
    // be compared with stage.picture() pixel by pixel.
    QImage afresh() {
        const Area area = stage.area();
        return stage.drawn({area.left, area.top, area.width, area.height}, area.pixelsPerUnit);
    }
};

// Changes objects of all kinds at random.
class Disorder {
public:
    // The root goes into `groups_` first, because add() picks a parent from there and needs at
    // least one.
    explicit Disorder(Group& root) : root_(root), groups_{&root} {
        for (int i = 0; i < 150; ++i) add();
    }

    void change() {
        Node& node = *nodes_[whole(nodes_.size())];
        switch (whole(15)) {
            case 0:
                return node.set(Prop::X, part(-50, 350));
            case 1:
                return node.set(Prop::Y, whole(400));
            case 2:
                return node.set(Prop::XScale, part(-1.5, 1.5));
            case 3:
                return node.set(Prop::Rotation, whole(8) * 22.5);
            case 4:
                // One value in six lies above 1, so too large an alpha is tried as well.
                return node.set(Prop::Alpha, part(0, 1.2));
            case 5:
                return node.set(Prop::Width, part(0, 200));
            case 6:
                return node.visible(!node.visible());
            case 7:
                return node.toFront();
            case 8:
                return node.toBack();
            case 9:
                return node.fill(color());
            case 10:
                return node.line(color(), part(0, 6));
            case 11:
                return node.blend(Blend(whole(3)));
            case 12:
                // Moves the node into some group, which may be the node itself or lie inside it;
                // the Error that this raises is left to the caller. The index may exceed the
                // number of children.
                return groups_[whole(groups_.size())]->insert(node.shared_from_this(), whole(5));
            case 13:
                return node.anchor({part(0, 1), part(0, 1)});
            case 14:
                return add();
        }
    }

private:
    // The distribution includes both ends, hence the minus one: whole(3) gives 0, 1 or 2. `below`
    // must be at least 1, or the range would end before it begins.
    int whole(std::size_t below) { return std::uniform_int_distribution<int>(0, int(below) - 1)(random_); }
    double part(double from, double to) { return std::uniform_real_distribution(from, to)(random_); }
    // Two colours in three are opaque, the third has a random alpha.
    Rgba color() { return {part(0, 1), part(0, 1), part(0, 1), whole(3) ? 1 : part(0, 1)}; }
    Place place() { return {part(0, 300), part(0, 400), {part(0, 1), part(0, 1)}}; }

    NodeRef make() {
        const Size size{part(1, 120), part(1, 120)};
        // Half of the widths are 0, so objects without a line are as common as those with one.
        const double width = whole(2) * part(0, 4);
        switch (whole(7)) {
            case 0:
                return box({.at = place(), .size = size, .fill = color()});
            case 1:
                return box({.at = place(),
                            .size = size,
                            .corner = part(0, 9),
                            .fill = Linear{color(), color(), part(0, 360)},
                            .line = color(),
                            .lineWidth = width});
            case 2:
                return line({.points = {{part(0, 200), part(0, 200)}, {part(0, 200), 9}, {part(0, 50), 99}},
                             .closed = whole(2) == 1,
                             .line = color(),
                             .lineWidth = width});
            case 3:
                return text({.text = "Ägypten\njy",
                             .at = place(),
                             .font = whole(2) ? "bold" : "italic",
                             .fontSize = part(5, 40),
                             .color = color(),
                             .embossed = whole(2) == 1});
            case 4:
                // The colour is drawn once, when the object is made, and kept in the closure. Were
                // it drawn inside the paint function, each painting would get another one and the
                // two pictures compared could not be equal.
                return drawing(
                    {.at = place(), .size = size, .paint = [c = color()](Pen& pen) {
                         pen.shape(std::vector<Point>{{0, 0}, {40, 5}, {10, 30}}, c, Rgba{0, 0, 0}, 1);
                         pen.text({.text = "9", .at = {10, 10}});
                     }});
            case 5:
                return image({.file = {"painted/ring"}, .at = place(), .size = size, .tint = color()});
            default: {
                auto group = ui::group({.x = part(0, 200), .y = part(0, 300)});
                if (whole(2)) group = ui::group({.x = part(0, 200), .y = part(0, 300), .clip = size});
                // A plain pointer is enough: add() puts the same group into `nodes_`, which holds
                // on to it as long as this object lives.
                groups_.push_back(group.get());
                return group;
            }
        }
    }
    void add() {
        // The parent is chosen before make() runs, so a new group cannot become its own parent.
        // The reference survives the growth of `groups_` in make(), since only the pointers move
        // and not the groups.
        Group& parent = *groups_[whole(groups_.size())];
        nodes_.push_back(parent.add(make()));
    }

    // The fixed seed repeats the same changes on every run, so the frame number of a failure can
    // be reached again.
    std::mt19937 random_{7};
    Group& root_;
    std::vector<Group*> groups_;
    std::vector<NodeRef> nodes_;
};

}  // namespace

TEST_F(Painting, RepaintingWhatChangedGivesThePictureOfPaintingAll) {
    // Has to come before the Disorder, whose constructor may already make images out of this
    // folder.
    pictures("painted", [](Pen& pen, const std::string&, Size size) {
        pen.box(
            {.at = {size.w / 2, size.h / 2}, .size = {size.w - 4, size.h - 4}, .corner = 50, .lineWidth = 3});
        return true;
    });
    Disorder disorder(scene);
    // Compares before each round of changes, so the first frame checks the scene as built. A round
    // has one to four changes, 1000 over the 400 frames, which lets several changes meet in one
    // repainting.
    for (int frame = 0; frame < 400; ++frame) {
        ASSERT_EQ(stage.picture(), afresh()) << "frame " << frame;
        // The try stands inside the loop, so a refused change does not cost the remaining ones of
        // its round.
        for (int i = 0; i <= frame % 4; ++i) try {
                disorder.change();
            } catch (const Error&) {  // a group into itself
            }
    }
}

TEST_F(Painting, AFaultInOneDrawingSparesTheOthers) {
    // The drawing with a fault stands at 50, the other at 150. The pixel read below is the centre
    // of the latter: 150 * 1.5 = 225 and 50 * 1.5 = 75.
    for (const char* fault : {"", "no such face"})
        scene.add(drawing({.at = {*fault ? 50. : 150., 50}, .size = {20, 20}, .paint = [=](Pen& pen) {
                               if (*fault) throw Error(fault);
                               pen.box({.at = {0, 0, TopLeft}, .size = {20, 20}});
                           }}));
    EXPECT_EQ(stage.picture().pixelColor(225, 75), Qt::white);
    EXPECT_THAT(run.errors, testing::ElementsAre("no such face"));
}

TEST_F(Painting, AVeilWaitsForNoThreads) {
    // Linux lists one directory entry per thread of the process here.
    const auto threads = [] {
        return std::distance(std::filesystem::directory_iterator("/proc/self/task"), {});
    };
    // Threads left over would raise the count taken before, and new ones could hide behind them.
    QThreadPool::globalInstance()->waitForDone();  // ends those of earlier tests
    const auto before = threads();
    scene.add(box({.at = {0, 0, TopLeft}, .size = {320, 480}, .fill = Rgba{1, 1, 1, .2}}));
    QImage even = stage.picture().copy();
    // White at .2 over black gives .2 * 255 = 51 in each colour.
    even.fill(QColor(51, 51, 51));
    EXPECT_EQ(stage.picture(), even);
    EXPECT_LE(threads(), before);
}

TEST_F(Painting, OnlyAChangeAsksForANewPicture) {
    int frames = 0;
    // One advance leaves time for many frames, so a count of 1 shows that painting stops once
    // nothing changes.
    loop().paint = [&] { stage.picture(), ++frames; };
    auto object = scene.add(box({.size = {20, 20}}));
    run.advance(1000);
    EXPECT_EQ(frames, 1);
    // X is 0 already, so this asks for no picture.
    object->set(Prop::X, 0);
    group()->add(box({}))->set(Prop::X, 9);  // nowhere on the stage
    run.advance(1000);
    EXPECT_EQ(frames, 1);
    object->set(Prop::X, 1);
    run.advance(1000);
    EXPECT_EQ(frames, 2);
    // Two changes before the next step share a single frame.
    object->fill(Rgba{0, 1, 0});
    object->remove();
    run.advance(1000);
    EXPECT_EQ(frames, 3);
}

TEST_F(Painting, PaintsReachOverTheWholeObject) {
    struct Case {
        Paint fill;
        Point part;  // of the object
        Rgba seen;
    };
    const Rgba red{1, 0, 0}, blue{0, 0, 1}, half{.5, 0, .5};
    // The radius runs from the centre to the side: a part of .75 is .25 away from the centre, half
    // of the radius, so the colours mix evenly. With stops at .5 and 1, a part of .7 lies at .4 of
    // the radius and is still red. Checks count cells along a side: .3 * 4 = 1.2 is in the second
    // cell, .1 * 4 = .4 in the first.
    for (const Case& c :
         {Case{Linear{red, blue}, {.5, .01}, red},  // downwards
          Case{Linear{red, blue}, {.5, .5}, half}, Case{Linear{red, blue, 0}, {.99, .5}, blue},
          Case{Linear{red, blue, 270}, {.5, .99}, red}, Case{Linear{red, blue, 45}, {.01, .01}, red},
          Case{Radial{red, blue}, {.5, .5}, red}, Case{Radial{red, blue}, {.5, .75}, half},
          Case{Radial{red, blue, .5, 1}, {.5, .7}, red}, Case{Radial{red, blue, 0, .5}, {.9, .5}, blue},
          Case{Checks{red, blue, 4}, {.1, .1}, red}, Case{Checks{red, blue, 4}, {.3, .1}, blue},
          Case{Checks{red, blue, 4}, {.3, .3}, red}}) {
        scene.clear();
        scene.add(box({.at = {20, 20, TopLeft}, .size = {200, 200}, .fill = c.fill}));
        const Point at = {(20 + 200 * c.part.x) * 1.5, (20 + 200 * c.part.y) * 1.5};
        const QColor seen = stage.picture().pixelColor(int(at.x), int(at.y));
        // Points at .01 and .99 are one hundredth into the gradient, which the tolerance allows
        // for. Green is 0 in every case and is not compared.
        EXPECT_NEAR(seen.redF(), c.seen.r, .03) << c.fill.index() << " at " << c.part.x << ", " << c.part.y;
        EXPECT_NEAR(seen.blueF(), c.seen.b, .03) << c.fill.index() << " at " << c.part.x << ", " << c.part.y;
    }
}

TEST_F(Painting, CellsOfADrawnGridHaveSharpEdges) {
    for (const double lineWidth : {0., 1.}) {
        const auto paint = [lineWidth](Pen& pen) {
            for (int x = 0; x < 9; ++x)
                pen.box({.at = {7. * x, 0, TopLeft},
                         .size = {7, 7},
                         .line = Rgba{0, 0, 0},
                         .lineWidth = lineWidth});
        };
        // Each cell is 10.5 pixels wide, so every other border would fall inside a pixel. Without
        // lines the row has to be plain white, with no grey seam where two cells meet.
        scene.clear();
        scene.add(box({.size = {300, 300}}));
        scene.add(drawing({.at = {10, 10, TopLeft}, .size = {63, 7}, .paint = paint}));
        const QImage picture = stage.picture();
        int lines = 0;
        for (int x = 0; x < 150; ++x) {
            const int gray = qGray(picture.pixel(x, 20));
            EXPECT_TRUE(gray < 3 || gray > 252) << gray << " at " << x;
            lines += gray < 3;
        }
        // Nine cells have ten borders. A line of one unit is 1.5 pixels and is painted as two,
        // which gives 20 dark pixels, or 0 without lines.
        EXPECT_EQ(lines, lineWidth * 2 * 10) << "each of two pixels";
    }
}

TEST_F(Painting, TheLineOfACardIsSharp) {
    scene.add(box({.size = {300, 300}}));
    scene.add(box({.at = {50, 50}, .size = {60, 60}, .corner = 3, .line = Rgba{0, 0, 0}, .lineWidth = 1}));
    for (const int scale : {1, 2, 3}) {
        stage.pixelsPerUnit(scale);
        int pixels = 0;
        for (int x = 0; x < 100 * scale; ++x) {
            // This row crosses the card at half its height, clear of the round corners, and so
            // meets just the two upright sides.
            const int gray = qGray(stage.picture().pixel(x, 50 * scale));
            EXPECT_TRUE(gray == 0 || gray == 255) << gray << " at " << x << ", " << scale;
            pixels += gray == 0;
        }
        EXPECT_EQ(pixels, 2 * scale);
    }
}

// The comparison: a gradient that leans by a hair is painted in full.
TEST_F(Painting, AWideBoxLooksTheSameFromItsEndsAndAStrip) {
    stage.pixelsPerUnit(3);
    struct Case {
        double width, corner, lineWidth, xScale;
    };
    for (const Case& c : {Case{300, 5, 3, 1}, Case{217.3, 0, 1, 1}, Case{290, 40, 0, -1}, Case{400, 3, 9, .7},
                          Case{380, 3, 1, 1}}) {
        // Paints a panel, moves it and returns the picture after the move. The panel is removed
        // again, so the next call starts from the same empty scene.
        const auto pictureAt = [&](double degrees) {
            const NodeRef panel = scene.add(box({.at = {160.2, 100},
                                                 .size = {c.width, 90},
                                                 .corner = c.corner,
                                                 .fill = Linear{{1, 0, 0, .5}, {0, 0, 1}, degrees},
                                                 .lineWidth = c.lineWidth}));
            panel->set(Prop::XScale, c.xScale);
            // The picture is thrown away; taking it makes the panel painted once before it moves.
            stage.picture();
            panel->set(Prop::X, 150);  // with the picture that it has
            const QImage picture = stage.picture().copy();
            panel->remove();
            return picture;
        };
        const QImage joined = pictureAt(90), whole = pictureAt(90.000001);
        int worst = 0;
        // Compares byte by byte, so each colour channel of each pixel may differ by 2 at the
        // utmost.
        for (qsizetype i = 0; i < whole.sizeInBytes(); ++i)
            worst = std::max(worst, std::abs(joined.constBits()[i] - whole.constBits()[i]));
        EXPECT_LE(worst, 2) << c.width;
    }
}

TEST_F(Painting, BandsMeetAlsoWhereTheUpperOneIsCutByTheEdge) {
    // The bands meet at 5 * 1.5 = 7.5. If each covered half of that pixel row, black would shine
    // through and the red would come to .5 + .5 * .5 = .75.
    for (const double y : {-5., 5.})  // half a pixel off
        scene.add(box({.at = {0, y, TopLeft}, .size = {20, 10}, .fill = Linear{{1, 0, 0}, {1, 0, 0}}}));
    for (int y = 0; y < 20; ++y) EXPECT_EQ(stage.picture().pixelColor(10, y), QColor(Qt::red)) << y;
}

TEST_F(Painting, LinesOfATableAreAllAsThick) {
    for (int y = 0; y < 10; ++y) scene.add(box({.at = {0, 11. * y, TopLeft}, .size = {100, 1}}));
    const QImage picture = stage.picture();
    for (int y = 0; y < 10; ++y) {
        int rows = 0;
        // Lines begin 16.5 pixels apart, so a window of 15 rows holds one line and ends before the
        // next: for y = 1 it is rows 16 to 30, and the next line starts at 33.
        for (int pixel = 0; pixel < 15; ++pixel) rows += qGray(picture.pixel(9, int(16.5 * y) + pixel)) > 0;
        EXPECT_EQ(rows, 2) << "line " << y;
    }
}

TEST_F(Painting, WhatAGroupIsHoldsForAllBelow) {
    auto outer = scene.add(group({.clip = Size{100, 100}}));
    auto inner = outer->add(group());
    inner->add(box({.size = {300, 300}}));
    const auto grayAt = [&](int x) { return qGray(stage.picture().pixel(x, 15)); };
    // The clip ends at 100 * 1.5 = 150 pixels and also cuts the box two levels below.
    EXPECT_EQ(grayAt(149), 255);
    EXPECT_EQ(grayAt(151), 0);
    outer->set(Prop::Alpha, .5);
    inner->set(Prop::Alpha, .5);
    // The alphas multiply: .5 * .5 * 255 is about 64. An alpha of 7 then counts as 1, which leaves
    // .5 * 255, about 128.
    EXPECT_NEAR(grayAt(15), 64, 1);
    inner->set(Prop::Alpha, 7);
    EXPECT_NEAR(grayAt(15), 128, 1);
    outer->visible(false);
    EXPECT_EQ(grayAt(15), 0);
}
