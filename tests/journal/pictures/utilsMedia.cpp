/*
 * Takes photos through utilsMedia from the picker, over an optional square crop and a frame, to a
 * stored XLogicMedia, and checks the outcome in files, rows and pixels. A typical test puts a
 * picture where the picker finds it, calls capture, drags a square if one is asked for, and
 * settles; finished media arrive in made through the callback. Runs that fail or are given up must
 * leave no rows, no files and nothing busy. A unit of the screen normally becomes 4 pixels of the
 * stored picture.
 */
#include <QBuffer>
#include <QPainter>
#include <fstream>
#include <random>

#include "base/tr.h"
#include "journal/pictures/Photographer.h"
#include "support/samples/storedMedia.h"

using testing::Contains, testing::ElementsAre, testing::FieldsAre, testing::IsEmpty, testing::SizeIs;

namespace {

QImage redBesideBlue(int width, int height) {
    QImage image(width, height, QImage::Format_RGB32);
    image.fill(Qt::red);
    QPainter(&image).fillRect(width / 2, 0, width, height, Qt::blue);
    return image;
}

// The generator starts from its default seed, so the noise is the same in each run. Noise
// compresses badly, which gives large files from small pictures.
QImage grainy(int width, int height) {
    QImage image(width, height, QImage::Format_RGB32);
    std::minstd_rand random;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) image.setPixel(x, y, QRgb(random()));
    return image;
}

std::string bytesOf(const QImage& image, const char* format) {
    QBuffer buffer;
    image.save(&buffer, format);
    return buffer.data().toStdString();
}

// Adds up the differences of the three channels and allows less than 40, since JPEG shifts colours
// a little: (250, 10, 5) is 20 away from pure red and passes, while blue is 510 away.
MATCHER_P(LooksLike, color, "") {
    const QColor seen(arg), wanted(color);
    *result_listener << seen.name().toStdString();
    return std::abs(seen.red() - wanted.red()) + std::abs(seen.green() - wanted.green()) +
               std::abs(seen.blue() - wanted.blue()) <
           40;
}

struct Capturing : Photographer {
    void choose(const QImage& image, const char* name = "photo.jpg") {
        ASSERT_TRUE(image.save(outside(name).c_str()));
        photo(outside(name));
    }
    void begin(bool isDecorated = true, bool isSquare = false) {
        utilsMedia::newPictureFromGallery(
            owner, {.subjectEnum = XEnumMediaSubjectType::LOG_ENTRY,
                    .owningRecordUUID = record,
                    .successCallback = [this](const Ptr<XLogicMedia>& media) { made.push_back(media); },
                    .imageChromeFunction = isDecorated ? utilsMedia::photoOverlayQELWatermark : nullptr,
                    .forceToSquare = isSquare});
    }
    void capture(bool isDecorated = true, bool isSquare = false) {
        begin(isDecorated, isSquare);
        settle();
    }
    // Wants a test that has stored nothing so far, because it counts all rows and files. The alert
    // is answered before the app is expected to be idle.
    void expectOnlyASentence(const std::string& text) {
        ASSERT_TRUE(alert());
        EXPECT_EQ(alert()->text, text);
        answer("OK");
        EXPECT_FALSE(where().isBusy);
        EXPECT_THAT(made, IsEmpty());
        EXPECT_THAT(files(), IsEmpty());
        EXPECT_EQ(rows(), 0);
    }

    const Uuid record = utilsUUID::getUUID();
    std::vector<Ptr<XLogicMedia>> made;
};

}  // namespace

TEST_F(Capturing, TheLastStepGivesTheSize) {
    struct Case {
        bool isDecorated, isSquare;
        QSize told, stored;
    };
    // A photo of 1600 by 1200 is shown as 320 by 240 units; the frame adds 4 each way, and 4
    // pixels to a unit make 324 * 4 = 1296 and 244 * 4 = 976. The drag is 180 by 150, of which the
    // shorter side counts: undecorated, the row says 150 units and the file has 150 * 4 = 600
    // pixels.
    for (const Case& c :
         {Case{false, false, {1600, 1200}, {1600, 1200}}, Case{true, false, {1296, 976}, {1296, 976}},
          Case{false, true, {150, 150}, {600, 600}}, Case{true, true, {1296, 1296}, {1296, 1296}}}) {
        SCOPED_TRACE(testing::Message() << "decorated " << c.isDecorated << ", square " << c.isSquare);
        made.clear();
        capture(c.isDecorated, c.isSquare);
        if (c.isSquare) drag({20, 130}, {200, 280});
        settle();
        ASSERT_THAT(made, SizeIs(1));
        const XLogicMedia& media = *made[0];
        EXPECT_EQ(XLogicMedia::fetchNewestMediaItemForOwningObject(record), made[0]);
        EXPECT_EQ(QSize(media.width, media.height), c.told);
        EXPECT_EQ(pixelsOf(media.getPath()).size(), c.stored);
        EXPECT_EQ(media.size, utilsFile::fileSize(media.getPath()));
        // Rows of the earlier cases are still there; each has a picture and an icon.
        EXPECT_THAT(files(), SizeIs(2 * rows()));
        EXPECT_FALSE(where().isBusy);
    }
}

TEST_F(Capturing, ASquareIsWhatTheScreenShowedAndItsIconTheWholePhoto) {
    choose(redBesideBlue(1600, 1200));
    capture(false, true);
    drag({319, 400}, {169, 200});  // up and to the left: the right half, and 40 units below the photo
    settle();
    ASSERT_THAT(made, SizeIs(1));
    const QImage square = pixelsOf(made[0]->getPath()), icon = pixelsOf(made[0]->getIconPath());
    // The square is 150 units high with the lowest 40 outside the photo, so the photo ends at (150
    // - 40) * 4 = 440 pixels; the two probes lie 20 above and below that.
    EXPECT_THAT(square.pixel(10, 420), LooksLike(Qt::blue));
    EXPECT_THAT(square.pixel(10, 460), LooksLike(Qt::black));
    EXPECT_THAT(icon.pixel(10, icon.height() / 2), LooksLike(Qt::red));
}

TEST_F(Capturing, ASmallSquareIsRefusedAndAPhotoGivenUpLeavesNothing) {
    for (const std::function<void()>& leave :
         {std::function([this] { back(); }), {[this] { press("Cancel"); }}}) {
        capture(true, true);
        // 280 by 149 gives a side of 149, one less than the 150 that is accepted elsewhere.
        drag({20, 130}, {300, 279});
        EXPECT_THAT(sounds(), Contains("badMove"));
        EXPECT_TRUE(shows(tr("selectPortionOfImage")));
        leave();
        EXPECT_FALSE(nav().isPopupOpen() || where().isBusy);
        EXPECT_THAT(made, IsEmpty());
        EXPECT_EQ(rows(), 0);
        EXPECT_THAT(files(), IsEmpty());
    }
}

TEST_F(Capturing, APhotoStandsAsItWasTaken) {
    std::string bytes = bytesOf(redBesideBlue(200, 100), "JPG");
    constexpr char quarterTurn[] =
        "\xFF\xE1\0\x22"
        "Exif\0\0MM\0\x2A\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0";
    // The segment goes in behind the two bytes that open a JPEG. Its length is given because it
    // contains zeros, at which a plain C string would end; the closing zero of the literal is left
    // out.
    std::ofstream(outside("turned.jpg")) << bytes.insert(2, quarterTurn, sizeof quarterTurn - 1);
    photo(outside("turned.jpg"));
    capture();
    ASSERT_THAT(made, SizeIs(1));
    const QImage stored = pixelsOf(made[0]->getPath());
    // 200 by 100 has become 100 by 200, with 4 for the frame. The left half, red, is now on top,
    // as after a quarter turn clockwise.
    EXPECT_EQ(stored.size(), QSize(104 * 4, 204 * 4));
    EXPECT_THAT(stored.pixel(400, 50), LooksLike(Qt::red));
    EXPECT_THAT(stored.pixel(20, 700), LooksLike(Qt::blue));
}

TEST_F(Capturing, OneTooLargeForTheCloudIsStoredCoarser) {
    choose(grainy(1280, 1280), "grain.bmp");
    capture();
    ASSERT_THAT(made, SizeIs(1));
    // 3 pixels to a unit in place of 4, so 972 wide rather than 1296.
    EXPECT_EQ(made[0]->width, 324 * 3);
    EXPECT_EQ(pixelsOf(made[0]->getPath()).width(), 324 * 3);
    EXPECT_LE(made[0]->size, 700'000);
    EXPECT_THAT(files(), SizeIs(2));
}

TEST_F(Capturing, BadFilesGetASentenceAndLeaveNothing) {
    const std::string jpeg = bytesOf(grainy(300, 200), "JPG"), png = bytesOf(grainy(300, 200), "PNG");
    std::string huge = jpeg;
    // Height and width begin 5 bytes after the start of this marker and take 2 bytes each; 0x7530
    // is 30,000. The marker has to be present for the offset to mean anything.
    huge.replace(huge.find("\xFF\xC0") + 5, 4, "\x75\x30\x75\x30");  // 30,000 by 30,000
    const std::pair<std::string, const char*> cases[] = {
        {"", "picture_unreadable"},
        {"Dear diary", "picture_unreadable"},
        {jpeg.substr(0, jpeg.size() / 2), "picture_unreadable"},
        {png.substr(0, png.size() / 2), "picture_unreadable"},
        {huge, "picture_tooLarge"},
    };
    for (const auto& [bytes, sentence] : cases) {
        SCOPED_TRACE(bytes.size());
        std::ofstream(outside("bad.jpg")) << bytes;
        photo(outside("bad.jpg"));
        capture();
        expectOnlyASentence(tr(sentence));
    }
}

TEST_F(Capturing, AThinStripIsAPictureToo) {
    // Scaled to 320 units wide it would be 3 * 320 / 3000 = 0.32 units high, which must not be
    // rounded to nothing.
    choose(redBesideBlue(3000, 3));
    capture();
    ASSERT_THAT(made, SizeIs(1));
    EXPECT_TRUE(made[0]->isValid());
}

TEST_F(Capturing, ADrawingWithoutAGroundIsStoredOnWhite) {
    QImage clear(200, 200, QImage::Format_ARGB32);
    clear.fill(Qt::transparent);
    choose(clear, "drawing.png");
    capture();
    choose(clear, "drawing.png");
    capture(false, true);
    drag({80, 160}, {240, 320});
    settle();
    ASSERT_THAT(made, SizeIs(2));
    for (const auto& media : made)
        EXPECT_THAT(pixelsOf(media->getPath()).pixel(100, 100), LooksLike(Qt::white));
}

TEST_F(Capturing, AFullDiskGetsASentenceAndLeavesNothing) {
    choose(grainy(200, 150));  // 20 kB, and many times that when it is decorated
    for (const rlim_t bytes : {1'000, 40'000}) {
        photo(outside("photo.jpg"));
        // 1,000 bytes are too few for the photo itself; 40,000 would hold its 20 kB but not the
        // decorated picture.
        withRoomFor(bytes, [this] { capture(); });
        expectOnlyASentence(tr("picture_notSaved"));
    }
}

TEST_F(Photographer, AnIconForWhichThereIsNoRoomIsNotMade) {
    const auto photo = storedMedia(64, 48);
    utilsFile::fileRemove(photo->getIconPath());
    withRoomFor(0, [&] { EXPECT_FALSE(photo->saveImageIcon()); });
    EXPECT_THAT(files(), ElementsAre(photo->getFileName()));
}

TEST_F(Capturing, WithoutACameraItPointsToTheLibrary) {
    utilsMedia::newPictureFromCamera(owner, {.successCallback = [](const Ptr<XLogicMedia>&) { FAIL(); }});
    settle();
    expectOnlyASentence(tr("noCamera"));
}

TEST_F(Capturing, CancelledOrWithoutItsOwnerItLeavesNothing) {
    photo({});
    capture();
    // This is begin and not capture, which would settle and be past the picker before the owner
    // goes.
    begin();
    owner.clear();  // while the picker is open
    settle();
    capture(true, true);
    owner.clear();  // on the crop screen
    settle();
    EXPECT_FALSE(alert() || where().isBusy || nav().isPopupOpen());
    EXPECT_THAT(made, IsEmpty());
    EXPECT_THAT(files(), IsEmpty());
}

TEST_F(Capturing, OutlastsTheSuspendOfThePickerEvenOnTheMenu) {
    goHome();
    settle();
    begin();
    begin();  // a second tap
    suspend();
    advance(5000);
    ASSERT_FALSE(ended());
    EXPECT_THAT(made, IsEmpty());
    resume();
    settle();
    EXPECT_THAT(made, SizeIs(1));
    EXPECT_EQ(rows(), 1);
    EXPECT_FALSE(where().isBusy);
}

TEST_F(Photographer, TheWatermarkKeepsToTheRightHalf) {
    // The mark takes half the width up to 300 units and is a sixth as high: at 100 it starts at x
    // = 50 and y = 80 - 50 / 6 = 71.67, and at 900 it is still 300 wide.
    for (const auto& [width, mark] : {std::pair{100., 50.}, {600., 300.}, {900., 300.}}) {
        const auto framed = utilsMedia::photoOverlayQELWatermark(ui::box({.size = {width, 80}}));
        EXPECT_THAT(framed->stageBounds(), FieldsAre(0, 0, width + 4, 84));
        const ui::Rect at = framed->children().back()->stageBounds();
        EXPECT_NEAR(at.x, width - mark, 1e-6);
        EXPECT_NEAR(at.y, 80 - mark / 6, 1e-6);
    }
}

TEST_F(Photographer, AMissingPictureIsDrawnWhateverItsMeasures) {
    struct Case {
        int width, height;
        QSize units;
    };
    // Only the ratio counts: 40 by 30 is drawn as 320 by 240, plus 4 for the frame. With a zero in
    // it the picture becomes a square, and the extreme strip is held at 120 by 480.
    for (const Case& c : {Case{40, 30, {324, 244}}, Case{0, 0, {324, 324}}, Case{500, 0, {324, 324}},
                          Case{1, 30'000, {124, 484}}}) {
        const auto media = XLogicMedia::createNewMediaPicture({}, XEnumMediaSubjectType::UNTAGGED, {});
        media->width = c.width;
        media->height = c.height;
        XLogicMedia::drawMissingPicture(*media);
        EXPECT_EQ(pixelsOf(media->getPath()).size(), c.units * ui::screen().pixelsPerUnit) << c.width;
    }
}
