/*
 * Checks the test device, which takes the place of screen, finger, clock and outside services. A
 * device is made before the layers, settings or system calls are used, since these reach it
 * without being handed it. The tests then put nodes on a layer or start a request, act through the
 * device, and look at what the callbacks collected or what the device logged. Time passes through
 * advance and through gestures, so answers that take time arrive during those calls.
 */
#include "platform/test/Device.h"

#include <gmock/gmock.h>

#include <QImage>
#include <ctime>
#include <nlohmann/json.hpp>

#include "LoopbackServer.h"
#include "base/Error.h"
#include "base/storage/Store.h"
#include "base/time/Clock.h"
#include "platform/screen.h"
#include "platform/widgets.h"
#include "support/PlainRun.h"

using testing::ElementsAre;
using testing::HasSubstr, testing::IsEmpty, testing::Lt, testing::SizeIs;

namespace {

// Has buttons that write down their label when they are tapped.
struct Taps : testing::Test {
    test::Device device;
    std::vector<std::string> taps;

    // The label is both the visible text and, with _BUTTON behind it, the name, so a test can aim
    // at either. A clip is given only where part of the button has to be cut away.
    std::shared_ptr<ui::Group> button(ui::Group& in, const std::string& label, ui::Point at,
                                      std::optional<ui::Size> clip = {}) {
        const auto button = in.add(ui::group({.x = at.x, .y = at.y, .clip = clip}));
        button->add(ui::box({.size = {80, 40}}));
        button->add(ui::text({.text = label, .color = ui::Rgba{0, 0, 0}}));
        button->name = label + "_BUTTON";
        // The comma expression first notes the label and then returns true, which tells that the
        // tap was taken.
        button->onTap([this, label](const ui::Tap&) { return taps.push_back(label), true; });
        return button;
    }
    ui::Group& scene() { return ui::layer(ui::Layer::Scene); }
    // Turns the exception into text, so that a tap that works and one that is refused can be
    // compared in the same way.
    auto refusal(const std::string& what) {
        try {
            device.tap(what);
            return std::string("tapped");
        } catch (const Error& e) {
            return std::string(e.what());
        }
    }
};

}  // namespace

// "New round" also contains "New" and was added first, but the exact text wins. "round" matches
// only as a part, and # looks for a name instead of a text. With the double tap at the end this
// makes four entries.
TEST_F(Taps, GoToAWholeTextBeforeAPartOfOneAndToNames) {
    button(scene(), "New round", {160, 100});
    button(scene(), "New", {160, 200});
    device.tap("New");
    device.tap("round");
    device.tap("#New_BUTTON", 2);
    EXPECT_THAT(taps, ElementsAre("New", "New round", "New", "New"));
}

TEST_F(Taps, FailWhereAThumbWouldMissAndSayWhy) {
    // The screen is 480 units high, so this button lies below it. Asked for by text it counts as
    // not there, while asked for by name it is found and the reason can be given.
    button(scene(), "Far", {160, 900});
    button(scene(), "Clipped", {160, 100}, ui::Size{0, 0});
    button(scene(), "Covered", {160, 200});
    button(scene(), "Bare", {160, 300});
    button(scene(), "Hidden", {160, 400})->visible(false);
    // The veil is fully transparent but takes touches. It covers heights 150 to 250, so it blocks
    // the button at 200 and leaves the ones at 100 and 300 free.
    const auto veil = ui::layer(ui::Layer::Popup)
                          .add(ui::box({.at = {160, 200}, .size = {320, 100}, .fill = ui::Rgba{0, 0, 0, 0}}));
    veil->name = "VEIL";
    veil->onTouch([](const ui::Touch&) { return true; });

    EXPECT_EQ(refusal("Bare"), "tapped");
    EXPECT_THAT(refusal("Nowhere"), HasSubstr("nothing on the screen is called \"Nowhere\""));
    EXPECT_THAT(refusal("Far"), HasSubstr("nothing on the screen"));
    EXPECT_THAT(refusal("#Far_BUTTON"), HasSubstr("off the screen"));
    EXPECT_THAT(refusal("#Clipped_BUTTON"), HasSubstr("clipped away"));
    EXPECT_THAT(refusal("#Hidden_BUTTON"), HasSubstr("nothing on the screen"));
    EXPECT_THAT(refusal("Covered"), HasSubstr("behind something that takes the touch: #VEIL"));
    // Refused taps must not have reached a button either, so only the successful one is noted.
    EXPECT_THAT(taps, ElementsAre("Bare"));
}

// While the alert is open, taps on the scene are refused. An answer that is not among its buttons
// throws and leaves it waiting, so "No" can still be given afterwards. Buttons count from 1, which
// makes "No" number 2.
TEST_F(Taps, FailWhileAnAlertWaits) {
    button(scene(), "Score", {160, 400});
    int answer = 0;
    sys::alert(appScope(), "Delete?", "All ends go with it.", {"Yes", "No"},
               [&](int button) { answer = button; });
    EXPECT_EQ(device.alert()->text, "All ends go with it.");
    EXPECT_THAT(refusal("Score"), HasSubstr("an alert waits for its answer: \"Delete?\""));
    EXPECT_THROW(device.answer("Maybe"), Error);
    device.answer("No");
    EXPECT_EQ(answer, 2);
    EXPECT_FALSE(device.alert());
    EXPECT_EQ(refusal("Score"), "tapped");
}

// The front layer comes first, whatever its height. Within a layer, texts at nearly the same
// height form one line and are read from left to right: heights 102, 100 and 101 give "End 1",
// "9", "10" by their x of 50, 200 and 250. An opacity of .04 counts as unseen, and so does a place
// below the screen.
TEST(Device, ReadsTextsFrontFirstAndLineByLine) {
    test::Device device;
    const auto write = [](ui::Layer layer, const std::string& text, ui::Point at, double opacity = 1) {
        ui::layer(layer).add(ui::text({.text = text, .at = {at.x, at.y}}))->set(ui::Prop::Alpha, opacity);
    };
    write(ui::Layer::Scene, "10", {250, 101});
    write(ui::Layer::Scene, "below", {20, 130});
    write(ui::Layer::Scene, "End 1", {50, 102});
    write(ui::Layer::Scene, "9", {200, 100});
    write(ui::Layer::Scene, "faint", {50, 200}, .04);
    write(ui::Layer::Scene, "off", {50, 600});
    write(ui::Layer::Toast, "Saved", {160, 300});
    EXPECT_THAT(device.texts(), ElementsAre("Saved", "End 1", "9", "10", "below"));
    // A part of a text is enough for find: "Save" is found in "Saved".
    EXPECT_TRUE(device.find("Save"));
    EXPECT_FALSE(device.find("faint"));
}

TEST(Device, HasTheIdentifierAndTheTimeZoneThatItIsGiven) {
    const test::Device device({.device = "coach's phone", .zone = "Asia/Tokyo"});
    EXPECT_EQ(machine().device().id, "coach's phone");
    // Time 0 is midnight in UTC, and Tokyo is nine hours ahead. std::localtime uses the zone of
    // the process, so the device must have set that and not just a value of its own.
    const std::time_t midnight = 0;
    EXPECT_EQ(std::localtime(&midnight)->tm_hour, 9);
}

// web needs an open popup and throws without one. It then asks the app's callback about each
// address and returns its answer, so false for the end address means that the popup does not go
// there.
TEST(Device, LeadsTheWebPopupWhereTheAppLetsItAndLosesServices) {
    test::Device device;
    std::vector<std::string> asked;
    const sys::WebPopup popup{"https://help.localhost/", [&](const std::string& address) {
                                  asked.push_back(address);
                                  return address != "https://end.localhost/";
                              }};
    EXPECT_THROW(device.web("https://a.localhost/"), Error);
    EXPECT_TRUE(sys::openWeb(popup));
    EXPECT_TRUE(device.web("https://a.localhost/"));
    EXPECT_FALSE(device.web("https://end.localhost/"));
    EXPECT_THAT(asked, ElementsAre("https://a.localhost/", "https://end.localhost/"));

    EXPECT_TRUE(machine().keepsSecrets());
    for (const char* service : {"keyService", "webPopup"}) device.lose(service);
    // A misspelt service throws, so a test cannot believe that it took away something that is
    // still there.
    EXPECT_THROW(device.lose("webPopUp"), Error);
    EXPECT_FALSE(machine().keepsSecrets());
    EXPECT_FALSE(sys::openWeb(popup));
}

// The way of 240 units is cut into ten steps of 24, so the first step is at 440 - 24 = 416.
TEST(Device, MovesTheFingerThroughTheNormalInput) {
    test::Device device;
    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    std::vector<ui::Touch> touches;
    field->onTouch([&](const ui::Touch& touch) { return touches.push_back(touch), true; });

    device.drag({160, 440}, {160, 200});
    ASSERT_EQ(touches.size(), 12u);  // down, ten steps, up
    EXPECT_EQ(touches[1].y, 416);
    EXPECT_EQ(touches.back().phase, ui::Phase::Ended);
    EXPECT_EQ(touches.back().y, 200);
    EXPECT_NEAR(touches.back().ms - touches.front().ms, 200, 1e-6);
    // The last step and the lift are 20 ms apart, which matters to code that works out a speed
    // from the final touches.
    EXPECT_NEAR(touches.back().ms - touches[10].ms, 20, 1e-6) << "the speed of the finger when it leaves";

    touches.clear();
    // The finger does not move while it is held, so there is only a down and an up.
    device.hold({10, 10}, 700);
    ASSERT_EQ(touches.size(), 2u);
    EXPECT_NEAR(touches[1].ms - touches[0].ms, 700, 1e-6);
}

// If a bad duration were noticed only after the touch had begun, the finger would stay down and
// disturb the next gesture.
TEST(Device, RefusesWhatNobodyCanDoBeforeTheFingerIsDown) {
    test::Device device;
    // NaN needs a case of its own, because every ordering comparison with it is false and a plain
    // test for less than 0 lets it through.
    for (const double never : {-5., 1e300, std::nan("")}) {
        EXPECT_THROW(device.advance(never), Error) << never;
        EXPECT_THROW(device.hold({10, 10}, never), Error) << never;
        EXPECT_THROW(device.drag({10, 10}, {20, 20}, never), Error) << never;
    }
    EXPECT_THROW(device.tapAt({10, 10}, 0), Error);

    const auto field = ui::layer(ui::Layer::Scene).add(ui::box({.at = {160, 240}, .size = {320, 480}}));
    std::vector<double> begun;
    field->onTouch([&](const ui::Touch& touch) { return begun.push_back(touch.xStart), true; });
    device.tapAt({30, 30});
    // Down and up must both have begun at 30. A finger left over from the refused gestures would
    // have begun at 10.
    EXPECT_THAT(begun, ElementsAre(30, 30));
}

// The ë takes two bytes in UTF-8 but is typed and deleted as one letter: three letters give three
// changes, and the delete gives a fourth.
TEST(Device, TypesLetterByLetterAsAtAWindow) {
    test::Device device;
    std::vector<std::string> texts;
    const auto name =
        ui::layer(ui::Layer::Scene)
            .add(ui::input({.at = {160, 100}, .size = {200, 24}, .onChange = [&](const std::string& text) {
                                texts.push_back(text);
                            }}));
    // The tap puts the cursor into the field, which then receives the letters.
    device.tapAt({160, 100});
    device.type("Zoë");
    device.key("delete");
    EXPECT_THAT(texts, ElementsAre("Z", "Zo", "Zoë", "Zo"));
    EXPECT_TRUE(device.find("Zo"));
    EXPECT_THROW(device.key("shout"), Error);
}

// The list shows heights 40 to 440. Row 12 starts 12 * 40 = 480 below its top, at 520, and is out
// of view; the drag of 300 brings it to 220. Rows count from 0, in the text as well as in onTap.
TEST(Device, ScrollsAListWithADragAndTapsWhatCameIntoView) {
    test::Device device;
    int tapped = -1;
    const auto list =
        ui::layer(ui::Layer::Scene)
            .add(ui::tableView({.view = {.at = {160, 240}, .size = {300, 400}},
                                .onDraw =
                                    [](ui::Group& row, int number) {
                                        row.add(ui::text({.text = "Round " + std::to_string(number),
                                                          .at = {10, 10, ui::TopLeft}}));
                                    },
                                .onTap = [&](int row) { tapped = row; }}));
    list->rows(std::vector<ui::Row>(30, {40, "WHITE", "GRAY", "GRAY"}));
    EXPECT_FALSE(device.find("Round 12"));
    device.drag({160, 400}, {160, 100}, 3000);  // too slow to go on by itself
    // Lets the list come to rest, so that the row is still where the tap finds it.
    device.advance(2000);
    device.tap("Round 12");
    device.advance(500);
    EXPECT_EQ(tapped, 12);
}

TEST(Device, RestartsOnTheSameFolder) {
    const TemporaryFolder folder;
    const StartOptions options{.folder = folder.path / "new"};
    {
        test::Device device(options);
        settings().set("setupComplete", true);
        // Only what is saved can be there for the next start.
        settings().save();
    }
    {
        test::Device device(options);
        EXPECT_EQ(settings().get("setupComplete"), true);
        // Each start sets the clock to the same moment, so dates in tests can be written out as
        // fixed text.
        EXPECT_EQ(Clock::epoch(), 1'700'000'000);
    }
    // Without a folder in the options nothing is carried over, and a setting that was never made
    // reads as null.
    test::Device device;
    EXPECT_EQ(settings().get("setupComplete"), nullptr);
}

// What would go to the loudspeaker, browser or mail program becomes one log entry each, in the
// order of the calls. Files of a mail are logged with their full path.
TEST(Device, WritesDownWhatLeavesTheTree) {
    test::Device device;
    sys::play("badMove", 1);
    sys::openOutside("https://example.org/");
    sys::mail({.to = "coach@example.org", .subject = "Scores", .files = {{{"a.csv"}, "text/csv"}}});
    Json kinds = Json::array();
    for (const Json& entry : device.log()) kinds.push_back(entry["kind"]);
    EXPECT_EQ(kinds, Json({"sound", "address", "mail"}));
    EXPECT_EQ(device.log()[0]["name"], "badMove");
    EXPECT_EQ(device.log()[2]["files"][0]["file"], utilsFile::path({"a.csv"}));
}

TEST(Device, HandsOverAPhoto) {
    test::Device device;
    bool isDone = false;
    sys::pickPicture(appScope(), sys::Source::Library, {"photo.jpg", Folder::Documents},
                     [&](sys::Pick pick) { isDone = pick == sys::Pick::Done; });
    // The answer to the picker does not come within the call itself. Even an advance of 0 delivers
    // it, and the picture is then at the place that was asked for.
    device.advance(0);
    EXPECT_TRUE(isDone);
    EXPECT_TRUE(ui::image({.file = {"photo.jpg", Folder::Documents}})->loaded());
}

TEST(Device, AnswersRequestsOrLetsThemRunOut) {
    // The second argument plays the network. Returning nothing means silence, so the request runs
    // into its own limit of 30 seconds.
    test::Device device({}, [](const sys::Request& request) -> std::optional<sys::Reply> {
        if (request.url.ends_with("/silent")) return {};
        return sys::Reply{.status = 200, .body = "hello " + request.body};
    });
    std::vector<std::string> replies;
    const auto ask = [&](const std::string& page, std::optional<File> download = {}) {
        sys::http(
            appScope(),
            {.url = "http://example.org/" + page, .body = "archer", .download = download, .seconds = 30},
            [&, page](const sys::Reply& reply) {
                replies.push_back(page + (reply.networkError ? ": none" : ": " + reply.body));
            });
    };
    ask("greet");
    ask("silent");
    // With a download the body goes into the file, and the reply itself has an empty one.
    ask("file", File{"pack", Folder::Documents});
    EXPECT_TRUE(replies.empty());
    device.advance(29'000);
    EXPECT_THAT(replies, ElementsAre("greet: hello archer", "file: "));
    EXPECT_EQ(utilsFile::readFile({"pack", Folder::Documents}), "hello archer");
    // 29 and 1 seconds make up the 30 of the limit, so the silent request ends here with a network
    // error and not before.
    device.advance(1'000);
    EXPECT_EQ(replies.back(), "silent: none");
}

TEST(Device, AnswersLateAndTellsHowFarItIs) {
    test::Device device({}, [](const sys::Request& request) -> test::Answer {
        if (request.url.ends_with("/cut")) return {{.networkError = true}, 500};
        // The reply begins after 2000 ms and its bytes take 4000 ms more, so it is complete at
        // 6000 ms. That is beyond the limit of 3 seconds, but the limit counts from the last sign
        // of life.
        return {{.status = 200, .body = std::string(1000, 'x')}, 2000, 4000};
    });
    std::vector<std::string> heard;
    const auto ask = [&](const std::string& page) {
        return sys::http(
            appScope(),
            {.url = "http://example.org/" + page,
             .seconds = 3,
             .onProgress =
                 [&heard](auto done, auto all) {
                     // Keeps only every 500th byte, so the list stays short whatever pieces the
                     // progress comes in.
                     if (done % 500 == 0)
                         heard.push_back(std::to_string(done) + " of " + std::to_string(all));
                 }},
            [&heard, page](const sys::Reply& reply) {
                heard.push_back(page + (reply.networkError ? ": none" : ": " + std::to_string(reply.status)));
            });
    };
    ask("cut");
    ask("slow");
    const sys::Call unwanted = ask("unwanted");
    device.advance(499);
    EXPECT_THAT(heard, IsEmpty());
    device.advance(1000);
    EXPECT_THAT(heard, ElementsAre("cut: none"));
    // A cancelled call is logged and its callback never runs, which is why the last thing heard is
    // about "slow".
    sys::cancel(unwanted);
    EXPECT_EQ(device.logged("cancelled").at(0)["url"], "http://example.org/unwanted");
    // The clock is now at 499 + 1000 + 4500 = 5999 ms, one short of the end. The next 10 ms bring
    // the last bytes and then the reply.
    device.advance(4500);
    EXPECT_THAT(heard, SizeIs(Lt(4u))) << "bytes keep a call alive, but it is not yet over";
    device.advance(10);
    EXPECT_EQ(heard.back(), "slow: 200");
    EXPECT_EQ(heard[heard.size() - 2], "1000 of 1000");
}

// Time stands still until the reply is there, also for a request that the first reply leads to.
TEST(Device, WaitsForTheRealNetwork) {
    const LoopbackServer server(answer("200 OK", "ok"));
    test::Device device;
    std::vector<double> replies;
    sys::http(appScope(), {.url = server.address()}, [&](const sys::Reply& first) {
        replies.push_back(Clock::ms());
        // This request starts inside the reply to the first one and takes its path from that body,
        // so it cannot be sent earlier.
        sys::http(appScope(), {.url = server.address('/' + first.body)},
                  [&](const sys::Reply&) { replies.push_back(Clock::ms()); });
    });
    device.advance(5);
    // Both replies are stamped 0 although the device was told to advance by 5: it waits for the
    // network before it moves the clock.
    EXPECT_THAT(replies, ElementsAre(0, 0));
}

TEST(Device, TakesPicturesOfTheWholeScreen) {
    const TemporaryFolder folder;
    const std::string file = folder.path / "screen.png";
    test::Device device({.window = {390, 844}, .scale = 3});
    device.picture(file);
    // The width is 320 * 3 = 960, and the height is 320 * 844 / 390 * 3, about 2077.5, without its
    // fraction.
    EXPECT_EQ(QImage(file.c_str()).size(), QSize(960, 2077));  // 320 units wide, in the shape of the window
    // A folder that does not exist is not created: the picture fails with an error.
    EXPECT_THROW(device.picture(folder.path / "none" / "screen.png"), Error);
}
