/*
 * Puts HTML pages and videos into the scene and checks the texts, pixels and log lines that come
 * of them. The test files are written to the documents folder first, and pages and videos then
 * load them from there. A page reports through onLoad once the clock moves, whereas videos play in
 * real time, so their tests wait until the picture or the log shows a result.
 */
#include <QImage>
#include <filesystem>

#include "OutsideTest.h"
#include "platform/widgets.h"

using namespace ui;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct Pages : OutsideTest {
    // Writes the file and returns its name for use in a page or video. Called with empty content
    // it merely gives a place that QImage then writes over.
    static File written(const std::string& name, const std::string& content) {
        utilsFile::overwriteFile({name, Folder::Documents}, content);
        return {name, Folder::Documents};
    }
};

TEST_F(Pages, ShowAnHtmlTextWhoseLinksOpenOutside) {
    std::string html =
        "<p><a href='https://example.org/a?b=1'>Read on</a></p><table><tr><td>Cell</td></tr></table>";
    // Makes the page much longer than its 200 points of height, so that the last line must not be
    // among the texts drawn.
    for (int i = 0; i < 2000; ++i) html += "<p>Line " + std::to_string(i) + "</p>";
    std::optional<bool> loaded;
    scene.add(page({.at = {0, 0, TopLeft},
                    .size = {300, 200},
                    .file = written("news.html", html),
                    .onLoad = [&](bool ok) { loaded = ok; }}));
    // Asks whether the optional has a value at all, not whether loading failed.
    EXPECT_FALSE(loaded) << "not within the call";
    run.advance(0);
    EXPECT_EQ(loaded, true);
    EXPECT_THAT(texts(), Contains("Read on"));
    EXPECT_THAT(texts(), Contains("Cell"));
    EXPECT_THAT(texts(), Not(Contains("Line 1999")));

    // Just the first of these points lies on the link, so one address is opened.
    for (const Point at : {Point{20, 25}, Point{280, 12}, Point{20, 120}}) tap(at);
    EXPECT_THAT(world.opened, ElementsAre("https://example.org/a?b=1"));
}

TEST_F(Pages, ShowThePicturesBesideThem) {
    QImage red(100, 100, QImage::Format_RGB32);
    red.fill(Qt::red);
    const File picture = written("red.png", "");
    red.save(QString::fromStdString(utilsFile::path(picture)));
    scene.add(page(
        {.at = {0, 0, TopLeft}, .size = {300, 200}, .file = written("picture.html", "<img src='red.png'>")}));
    EXPECT_EQ(stage.picture().pixelColor(50, 50), QColor(Qt::red));
}

TEST_F(Pages, GetNoFileFromBeyondTheirFolder) {
    QImage red(100, 100, QImage::Format_RGB32);
    red.fill(Qt::red);
    const std::string secret = utilsFile::path(written("secret.png", ""));
    red.save(QString::fromStdString(secret));
    utilsFile::createFolder({"news", Folder::Documents});
    // The link lies inside the page's folder but leads out of it, so comparing names alone would
    // not keep the picture out.
    std::filesystem::create_symlink(secret, utilsFile::path({"news/link.png", Folder::Documents}));
    const std::string sources[] = {"../secret.png", secret, "file://" + secret, "link.png",
                                   "file:///dev/zero"};
    for (const std::string& source : sources) {
        const File html = written("news/page.html", "<img src='" + source + "'>");
        // The page draws the picture at this place when it is allowed to, as the test before
        // shows, so a red pixel here means that a file came from outside.
        const NodeRef shown = scene.add(page({.at = {0, 0, TopLeft}, .size = {300, 200}, .file = html}));
        ASSERT_NE(stage.picture().pixelColor(50, 50), QColor(Qt::red)) << source;
        shown->remove();
    }
}

TEST_F(Pages, ShowTheWordsAloneWhereElementsOrLettersHaveNoEnd) {
    // Pairs of an element and how often it is repeated. None of them is closed, except the wide
    // cells, whose spans multiply with 3000 rows, and the last is one endless word.
    for (const auto& [element, depth] : {std::pair{"<table><tr><td>", 24},
                                         {"<table><tr><td>", 3000},
                                         {"<ul><li>", 100'000},
                                         {"<tr><td colspan=1000 rowspan=1000>x</td><td>y</td></tr>", 3000},
                                         {"x", 1'000'000}}) {
        std::string html = "Latest news <table>";
        for (int i = 0; i < depth; ++i) html += element;
        const auto start = std::chrono::steady_clock::now();
        const NodeRef shown =
            scene.add(page({.at = {0, 0, TopLeft}, .size = {300, 200}, .file = written("deep.html", html)}));
        EXPECT_THAT(texts(), Contains(HasSubstr("Latest news"))) << element << depth;
        // Measured in real time and with the drawing included, because texts() needs the page laid
        // out.
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5)) << element << depth;
        shown->remove();
    }
}

TEST_F(Pages, AMissingOneIsReportedAndDrawsNothing) {
    std::optional<bool> loaded;
    scene.add(page({.size = {300, 200}, .file = {"none.html"}, .onLoad = [&](bool ok) { loaded = ok; }}));
    run.advance(0);
    EXPECT_EQ(loaded, false);
    EXPECT_THAT(run.log, Contains(HasSubstr("none.html")));
}

// Red frames, as plain as video files get.
std::string redVideo(int frames) {
    // The header gives 32 by 32 pixels at 10 frames a second, so 50 frames last 5 seconds.
    std::string video = "YUV4MPEG2 W32 H32 F10:1 Ip A1:1 C420jpeg\n";
    // A frame holds 1024 bytes of brightness and two colour planes of 256 each, as 4:2:0 halves
    // the colour both ways. The values 76, 85 and 255 together make red.
    for (int i = 0; i < frames; ++i)
        video +=
            "FRAME\n" + std::string(32 * 32, 76) + std::string(16 * 16, 85) + std::string(16 * 16, '\xff');
    return video;
}

TEST_F(Pages, AVideoPlaysInsideItsBox) {
    scene.add(video({.at = {0, 0, TopLeft}, .size = {200, 100}, .file = written("red.y4m", redVideo(50))}))
        ->play();
    const auto isRed = [this](int x, int y) {
        const QColor color = stage.picture().pixelColor(x, y);
        return color.red() > 200 && color.green() < 50;
    };
    EXPECT_TRUE(waitUntil([&] { return isRed(100, 50); }));
    // The square video is 100 wide in a box of 200 by 100, so it covers x from 50 to 150: 55 is
    // inside and 45 is not.
    EXPECT_TRUE(isRed(55, 95));
    EXPECT_FALSE(isRed(45, 50)) << "square as it was taken";
}

TEST_F(Pages, AVideoThatCannotBePlayedIsLogged) {
    for (const File& file : {File{"none.mp4"}, written("damaged.mp4", "no video")}) {
        const auto player = scene.add(video({.size = {100, 100}, .file = file}));
        player->play();
        EXPECT_TRUE(waitUntil([&] { return !run.log.empty(); })) << file.path;
        EXPECT_THAT(run.log, Contains(HasSubstr(file.path)));
        player->pause();
        player->remove();
        // Otherwise the wait for the second file would end at once on the message about the first.
        run.log.clear();
    }
}

}  // namespace
