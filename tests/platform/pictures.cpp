/*
 * Writes small image files, shows them on a stage and compares the colours of single pixels with
 * those expected. Usually write() makes a file of one colour, shown() makes it the sole content of
 * the scene layer and returns the picture, and the Shows matcher compares with some slack. Other
 * tests let code paint the pictures of a folder, or go the opposite way and turn objects into
 * files or captures. Each test builds its own Stage, since the scale matters to many of the
 * results.
 */
#include <gmock/gmock.h>

#include <QImage>
#include <chrono>
#include <thread>

#include "platform/inside/Stage.h"
#include "platform/inside/painting/pictureFiles.h"
#include "support/PlainRun.h"

using namespace ui;
using testing::ElementsAre;
using testing::Optional;

namespace {

struct Pictures : testing::Test {
    PlainRun run;

    static File file(const std::string& name) { return {name, Folder::Documents}; }
    static std::string pathOf(const File& file) { return utilsFile::path(file); }
    // Replaces a file of the same name. The ending of the name decides the file format, and ARGB32
    // keeps the alpha of the colour where that format can store it.
    static File write(const std::string& name, QSize size, QColor color) {
        QImage image(size, QImage::Format_ARGB32);
        image.fill(color);
        EXPECT_TRUE(image.save(QString::fromStdString(pathOf(file(name)))));
        return file(name);
    }
    // Red above blue, stored lying on its side with the tag that says so.
    static File writeTurnedPhoto(const std::string& name, QSize size) {
        QImage upright(size, QImage::Format_RGB32);
        upright.fill(Qt::red);
        for (int y = size.height() / 2; y < size.height(); ++y)
            for (int x = 0; x < size.width(); ++x) upright.setPixelColor(x, y, Qt::blue);
        // A negative angle turns counterclockwise, so an upright 600 by 900 is stored as 900 by
        // 600.
        upright.transformed(QTransform().rotate(-90))
            .save(QString::fromStdString(pathOf(file(name))), "JPG", 95);
        std::string bytes = *utilsFile::readFile(file(name));
        using namespace std::string_literals;
        // Goes in behind the two bytes that start every JPEG. The s suffix is needed because the
        // data holds zero bytes, at which a plain literal would end. The literals are split so
        // that a letter such as the E of the second one is not read as a further digit of the hex
        // escape before it.
        bytes.insert(2,
                     "\xFF\xE1\0\x22"s
                     "Exif\0\0"s
                     "MM\0\x2A\0\0\0\x08"s
                     "\0\x01"s
                     "\x01\x12\0\x03\0\0\0\x01\0\x06\0\0"s
                     "\0\0\0\0"s);
        EXPECT_TRUE(utilsFile::overwriteFile(file(name), bytes));
        return file(name);
    }
    // Clearing first leaves the image as the only object of the layer, so the size of the layer is
    // the size of the image; tests read it there.
    static QImage shown(Stage& stage, const ImageOptions& options) {
        Group& scene = stage.layer(Layer::Scene);
        scene.clear();
        scene.add(image(options));
        return stage.picture();
    }
};

// Allows a difference of up to 8 per colour, for rounding and the losses of JPEG. Alpha is not
// compared.
bool isLike(QColor a, QColor b) {
    return std::abs(a.red() - b.red()) < 9 && std::abs(a.green() - b.green()) < 9 &&
           std::abs(a.blue() - b.blue()) < 9;
}
MATCHER_P(Shows, color, "") {
    return isLike(arg, color);
}

}  // namespace

// Lets failures print the colour as hex digits. The test library finds it through the namespace of
// QColor, which is the global one, so it would not be found inside the unnamed namespace above.
void PrintTo(const QColor& color, std::ostream* out) {
    *out << color.name(QColor::HexArgb).toStdString();
}

TEST_F(Pictures, DenseScreensGetDenseFilesOfTheSameSize) {
    const File plain = write("a.png", {20, 10}, Qt::red);
    write("a@2x.png", {40, 20}, Qt::green);
    write("a@4x.png", {80, 40}, Qt::blue);
    // The plain file still serves at 1.3 and the double one from 1.4. At 3 the fourfold file is
    // taken and reduced, rather than the double one enlarged.
    for (const auto& [scale, color] :
         {std::pair{1.3, Qt::red}, {1.4, Qt::green}, {2.9, Qt::green}, {3., Qt::blue}}) {
        Stage stage({320, 480}, scale);
        const QImage picture = shown(stage, {.file = plain, .at = {0, 0, TopLeft}});
        EXPECT_THAT(picture.pixelColor(5, 5), Shows(color)) << scale;
        // The size stays that of the plain file, 20 units, whichever file is used. The next check
        // looks just past its right edge: at 1.3 the image ends at pixel 26, and pixel 27 is
        // black.
        EXPECT_EQ(stage.layer(Layer::Scene).size().w, 20);
        EXPECT_THAT(picture.pixelColor(int(20 * scale) + 1, 5), Shows(Qt::black));
    }
}

TEST_F(Pictures, PhotosAreShownUpright) {
    const File photo = writeTurnedPhoto("photo.jpg", {600, 900});
    // The size is told as the photo is seen, not as it is stored on its side.
    EXPECT_THAT(pictureSize(photo), Optional(ElementsAre(600, 900)));
    ASSERT_TRUE(makeIcon(photo, file("icon.jpg"), 90));

    Stage stage({320, 480}, 1);
    const QImage picture = shown(stage, {.file = photo, .at = {0, 0, TopLeft}, .size = Size{60, 90}});
    EXPECT_THAT(picture.pixelColor(30, 20), Shows(Qt::red));
    EXPECT_THAT(picture.pixelColor(30, 70), Shows(Qt::blue));

    const QImage icon = shown(stage, {.file = file("icon.jpg"), .at = {0, 0, TopLeft}});
    EXPECT_THAT(stage.layer(Layer::Scene).size().h, 90);
    // The icon is a square of 90 in which the photo takes 60 by 90, so black bars of 15 remain at
    // the left and right. Red meets blue at 45, half the height.
    EXPECT_THAT(icon.pixelColor(5, 45), Shows(Qt::black));
    EXPECT_THAT(icon.pixelColor(45, 20), Shows(Qt::red));
    EXPECT_THAT(icon.pixelColor(45, 70), Shows(Qt::blue));
}

TEST_F(Pictures, IconsLookLikeTheirPictures) {
    QImage pattern(800, 800, QImage::Format_Mono);  // black and white in turn: grey from afar
    // Neighbours differ everywhere, so reducing the picture has to average them. Picking single
    // pixels would give black, white or stripes.
    for (int y = 0; y < 800; ++y)
        for (int x = 0; x < 800; ++x) pattern.setPixel(x, y, (x + y) % 2);
    ASSERT_TRUE(pattern.save(QString::fromStdString(pathOf(file("pattern.png")))));
    const File glass = write("glass.png", {800, 400}, QColor(255, 0, 0, 128));
    // The icon has white behind what is clear: red at 128 of 255 leaves 127 of the white in green
    // and blue. The glass is half as high as wide, but row 45 is the middle of the icon and still
    // lies within it.
    for (const auto& [picture, colour] :
         {std::pair{file("pattern.png"), QColor(128, 128, 128)}, {glass, QColor(255, 127, 127)}}) {
        ASSERT_TRUE(makeIcon(picture, file("icon.jpg"), 90));
        const QImage icon(QString::fromStdString(pathOf(file("icon.jpg"))));
        for (const int x : {20, 45, 46, 71})
            EXPECT_THAT(icon.pixelColor(x, 45), Shows(colour)) << picture.path;
    }
}

TEST_F(Pictures, WithoutASoundFileThereIsNothingToSeeOrTouch) {
    Stage stage({320, 480}, 1);
    const File half = write("half.png", {200, 200}, Qt::red);
    // 60 bytes still hold the PNG header with its width and height, but not the pixels.
    utilsFile::overwriteFile(half, utilsFile::readFile(half)->substr(0, 60));
    utilsFile::overwriteFile(file("text.png"), "no picture");
    for (const File& bad : {file("missing.png"), half, file("text.png"), File{"../outside.png"}, File{}}) {
        auto object = image({.file = bad, .at = {50, 50}, .size = Size{20, 20}});
        EXPECT_FALSE(object->loaded()) << bad.path;
        // The object keeps the size it was given, even with nothing to show.
        EXPECT_EQ(object->size().w, 20);
        stage.layer(Layer::Scene).add(object);
        EXPECT_THAT(stage.picture().pixelColor(50, 50), Shows(Qt::black));
        // The two are joined because the size of the cut file can still be read from its header.
        // What must not happen is that an icon comes of it too.
        EXPECT_FALSE(pictureSize(bad) && makeIcon(bad, file("icon.jpg"), 20)) << bad.path;
    }
}

TEST_F(Pictures, AReplacedFileIsReadAfresh) {
    Stage stage({320, 480}, 1);
    const ImageOptions options{.file = write("me.png", {20, 20}, Qt::red), .at = {0, 0, TopLeft}};
    EXPECT_THAT(shown(stage, options).pixelColor(5, 5), Shows(Qt::red));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // clocks of file systems are coarse
    // Name and dimensions are the same as before, so they cannot tell the new file from the old.
    write("me.png", {20, 20}, Qt::green);
    EXPECT_THAT(shown(stage, options).pixelColor(5, 5), Shows(Qt::green));
}

TEST_F(Pictures, TintsColourWhatIsWhiteAndLeaveClearWhatIsClear) {
    Stage stage({320, 480}, 1);
    // Centred on the origin, the box reaches to 350 and 499.5 and so covers the stage. The images
    // go to the overlay layer, in front of it.
    stage.layer(Layer::Scene).add(box({.size = {700, 999}, .fill = Rgba{0, 0, 1}}));
    const File white = write("white.png", {20, 20}, Qt::white),
               clear = write("clear.png", {20, 20}, Qt::transparent);
    struct Case {
        File file;
        Paint tint;
        QColor seen;
    };
    // A tint multiplies the white: .5 becomes 128. At half alpha it mixes with the blue behind,
    // giving 128 red and 127 blue, and a clear image lets the blue through unchanged.
    for (const Case& c :
         {Case{white, Rgba{1, .5, 0}, QColor(255, 128, 0)},
          Case{white, Rgba{1, 0, 0, .5}, QColor(128, 0, 127)}, Case{clear, Rgba{1, .5, 0}, Qt::blue}}) {
        auto object = stage.layer(Layer::Overlay).add(image({.file = c.file, .at = {0, 0, TopLeft}}));
        object->fill(c.tint);
        EXPECT_THAT(stage.picture().pixelColor(5, 5), Shows(c.seen));
        object->remove();
    }
}

TEST_F(Pictures, CanBeEnlargedFarBeyondTheScreen) {
    Stage stage({320, 480}, 3);
    auto object = stage.layer(Layer::Scene).add(image({.file = write("small.png", {20, 20}, Qt::red)}));
    // At the last scale the image would be 20 * 100000 * 3 = 6 million pixels wide, too many to
    // hold as a whole picture.
    for (double scale : {1., 60., 1e5}) {
        object->set(Prop::XScale, scale);
        object->set(Prop::YScale, scale);
        EXPECT_THAT(stage.picture().pixelColor(4, 4), Shows(Qt::red)) << scale;
    }
}

TEST_F(Pictures, TurnAndMirrorWithTheirObject) {
    Stage stage({320, 480}, 2);
    // Pays no heed to the name or size asked for and paints 60 by 30 units, the size that the
    // image below is given.
    pictures("flags", [](Pen& pen, const std::string&, Size) {  // blue, with a red corner
        pen.box({.at = {0, 0, TopLeft}, .size = {60, 30}, .fill = Rgba{0, 0, 1}});
        pen.box({.at = {0, 0, TopLeft}, .size = {20, 10}, .fill = Rgba{1, 0, 0}});
        return true;
    });
    const auto flag = stage.layer(Layer::Scene)
                          .add(image({.file = {"flags/flag.png"}, .at = {99, 99}, .size = Size{60, 30}}));
    for (const double turn : {0, 45, 90, 180, 270})
        for (const double x : {1., -1.})
            for (const double y : {1., -1.}) {
                flag->set(Prop::Rotation, turn);
                flag->set(Prop::XScale, x);
                flag->set(Prop::YScale, y);
                const QImage picture = stage.picture();
                for (const Point corner : {Point{5, 5}, Point{55, 5}, Point{5, 25}, Point{55, 25}}) {
                    // toStage() says where a point of the flag lies after turning and mirroring;
                    // times 2 this is its pixel. Each point keeps 5 units from the edges, away
                    // from blended borders. Only {5, 5} has the sum 10, so just that corner has to
                    // be red.
                    const Point at = flag->toStage(corner);
                    EXPECT_THAT(picture.pixelColor(int(at.x * 2), int(at.y * 2)),
                                Shows(corner.x + corner.y == 10 ? Qt::red : Qt::blue))
                        << turn << ", " << x << ", " << y << ": " << corner.x << ", " << corner.y;
                }
            }
}

TEST_F(Pictures, SideBySideLeaveNoGap) {
    Stage stage({320, 480}, 3);
    const File file = write("tile.png", {30, 30}, Qt::white);
    auto face = stage.layer(Layer::Scene).add(group({.x = 50.1, .y = 50.1}));
    for (const double turn : {0, 90, 180, 270}) {
        // Three tiles of 30 side by side reach from -45 to 45. Their own turns differ by a quarter
        // each: -90, 0 and 90 degrees on top of `turn`.
        for (const double x : {-30., 0., 30.})
            face->add(image({.file = file, .at = {x, 0}}))->set(Prop::Rotation, turn + 3 * x);
        // Fifteen zooms put the seams at ever new fractions of a pixel. The scan stops at 44 of
        // the 45 units to either side, short of the outer edges, so anything but white is a gap
        // between tiles.
        for (double zoom = .5; zoom < .6; zoom += .007) {
            face->set(Prop::XScale, zoom);
            face->set(Prop::YScale, zoom);
            const QImage picture = stage.picture();
            for (int x = -int(44 * zoom * 3); x < int(44 * zoom * 3); ++x)
                ASSERT_EQ(qGray(picture.pixel(150 + x, 152)), 255) << turn << ", " << zoom << ", " << x;
        }
        face->clear();
    }
}

TEST_F(Pictures, FoldersCanBePainted) {
    Stage stage({320, 480}, 2);
    std::vector<std::string> asked;
    // The name comes without the folder. Returning false means that there is no such picture,
    // whatever has been painted by then.
    pictures("buttons", [&](Pen& pen, const std::string& name, Size size) {
        asked.push_back(name);
        pen.box({.at = {0, 0, TopLeft}, .size = {size.w / 2, size.h}, .fill = Rgba{1, 0, 0}});
        return name == "off/home.png";
    });
    const QImage picture =
        shown(stage, {.file = {"buttons/off/home.png"}, .at = {0, 0, TopLeft}, .size = Size{40, 40}});
    // 40 units are 80 pixels, so the red half ends at pixel 40, between the two that are read.
    EXPECT_THAT(picture.pixelColor(38, 78), Shows(Qt::red));
    EXPECT_THAT(picture.pixelColor(42, 78), Shows(Qt::black));
    EXPECT_FALSE(image({.file = {"buttons/other.png"}})->loaded());
}

TEST_F(Pictures, ObjectsAreSavedAloneOnWhite) {
    Stage stage({320, 480}, 2);
    auto away = stage.layer(Layer::Scene).add(group({.x = 500, .y = 500}));
    // Neither the alpha of the parent nor its place off the stage may affect the saved file.
    away->set(Prop::Alpha, 0);
    auto card = away->add(group({.x = 70}));
    card->add(box({.at = {-10, 0, TopLeft}, .size = {30.9, 20}, .fill = Rgba{1, 0, 0}}));
    card->add(box({.at = {-10, 20, TopLeft}, .size = {30.9, 20}, .fill = Rgba{0, 0, 0, 0}}));
    ASSERT_TRUE(saveJpeg(*card, file("card.jpg")));
    // 30.9 units at scale 2 are 61.8 pixels, cut down to 61. The height of 80 includes the lower
    // box, although it is fully clear and shows as white.
    EXPECT_THAT(pictureSize(file("card.jpg")), Optional(ElementsAre(61, 80)));
    const QImage saved(QString::fromStdString(pathOf(file("card.jpg"))));
    EXPECT_THAT(saved.pixelColor(3, 20), Shows(QColor(254, 0, 0)));
    EXPECT_THAT(saved.pixelColor(3, 70), Shows(Qt::white));
    EXPECT_FALSE(saveJpeg(*card, file("no/such/folder.jpg")));
    // A group without content has no extent to save.
    EXPECT_FALSE(saveJpeg(*group(), file("empty.jpg")));
}

TEST_F(Pictures, ACaptureHoldsWhatNoFrameHasShown) {
    Stage stage({320, 480}, 2);
    stage.layer(Layer::Scene).add(box({.at = {100, 100, TopLeft}, .size = {50, 50}, .fill = Rgba{0, 1, 0}}));
    // No picture has been taken since the box was added, so the capture has to paint it itself.
    const auto picture = capture({100, 100, 20, 20}, .25);
    // With the box gone, green can only come from the capture. It covers units 100 to 120, thus
    // pixels 200 to 240, while the box would also have filled pixel 242.
    stage.layer(Layer::Scene).clear();
    stage.layer(Layer::Scene).add(picture);
    EXPECT_THAT(stage.picture().pixelColor(201, 201), Shows(Qt::green));
    EXPECT_THAT(stage.picture().pixelColor(238, 238), Shows(Qt::green));
    EXPECT_THAT(stage.picture().pixelColor(242, 242), Shows(Qt::black));
}
