#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "platform/StartOptions.h"
#include "platform/geometry.h"
#include "platform/sys.h"

// A phone without a screen: runs the whole program on a clock that moves only by `advance`, touches it as a
// thumb would, and tells what an eye would see.
namespace test {

void program(platform::Program);  // what devices start; to be set once, in the tests' own main

struct Alert {
    std::string title, text;
    std::vector<std::string> buttons;
};

struct Where {
    std::string scene, overlay;       // the names of their routes; empty: none
    std::vector<std::string> popups;  // back to front, each by its name, else by its class
    std::string toast;                // its words
    bool isBusy;                      // the activity indicator or the splash is up
};

struct Control {
    std::string name;  // what `tap` takes; empty: it has neither a name nor a text
    ui::Rect at;
    std::string hint;  // what a mouse that rests on it is told
};

enum class ShareEnd { Done, Cancelled, Unserved };
enum class KeyRing { Asks, Opens, Refuses };

// What a server answers, and when by the device's clock: it is silent until `afterMs`. Then the bytes of the
// upload, or else those of the reply, move for `moveMs`. A connection that breaks is a reply with
// `networkError`.
struct Answer {
    Answer() = default;  // none, ever
    Answer(sys::Reply reply, double afterMs = 0, double moveMs = 0)
        : reply(std::move(reply)), afterMs(afterMs), moveMs(moveMs) {}
    Answer(std::optional<sys::Reply> reply) : reply(std::move(reply)) {}

    std::optional<sys::Reply> reply{};
    double afterMs = 0, moveMs = 0;
};

// Gets each request as it is sent; without a delay the answer comes in the next step. Without a server
// requests go to the network.
using Server = std::function<Answer(const sys::Request&)>;

class Device {  // one at a time; calls that a user could not do throw an `Error`
public:
    explicit Device(StartOptions = {}, Server = {});
    ~Device();

    void start();
    void suspend();
    void resume();
    void restart();  // ends the program and starts it again, with its folder, a second later
    void kill();     // likewise, but the program gets no chance to write anything before
    void advance(double ms);
    // Until nothing has come, gone, moved or faded for half a second; ten seconds at most. A toast is not
    // waited for.
    void settle();

    // A whole text, else a part of one; with "#" a name: "#SCORE".
    void tap(const std::string& what, int count = 1);
    void tapAt(ui::Point, int count = 1);
    void drag(ui::Point from, ui::Point to, double ms = 200);
    void hold(ui::Point, double ms);
    void down(ui::Point);  // a finger in steps, between which no time passes
    void move(ui::Point);
    void up();
    void wheel(ui::Point, double units);
    std::string rest(const std::string& what);  // rests a mouse there, and returns the hint; empty: none
    // The app decides where it goes: perhaps nowhere.
    void type(const std::string&);
    // "back" of a phone, "escape", "return", "delete", "tab", "space", "up", "down", "left", "right",
    // "pageUp", "pageDown", "home", "end".
    void key(const std::string&);

    // The file that the next pick of a picture hands over; none: the archer cancels. Without this call it is
    // a built-in photo of 1600 by 1200 pixels.
    void photo(std::optional<std::string> path);
    void camera(bool isThere);  // it begins without one
    void share(ShareEnd);       // how each share pop-up ends from now on; unserved: no network has one
    void social(sys::SocialReply::End);  // and each login to a social network
    // Until its next start it goes without the "keyService", and so keeps no secrets, or the "webPopup".
    void lose(const std::string& service);
    // From its next start on it asks for its password, until it opens or refuses to.
    void keyRing(KeyRing does);

    bool web(const std::string& address);  // the web pop-up is led there; false: the app lets nothing load

    std::optional<Alert> alert() const;
    void answer(const std::string& button);

    Where where() const;
    std::vector<Control> controls() const;  // all that a finger can reach now, front first
    // A sentence for each thing in front that is hard to read or to reach.
    std::vector<std::string> flaws() const;
    std::vector<std::string> texts() const;  // what can be read: front first, then as lines are read
    std::optional<ui::Rect> find(const std::string& what) const;
    void picture(const std::string& pngFile);
    Json log() const;                                         // what has left the app, in order
    std::vector<Json> logged(const std::string& kind) const;  // its entries of one kind
    std::vector<Json> newlyLogged(const std::string& kind);   // those since this was last asked
    bool ended() const;

protected:
    void end();  // as the destructor does

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

// Serves a device to another program: a JSON array a line in, one answer a line out, until the input ends.
int remote(const StartOptions&);
Json call(Device&, const Json& line);  // one of these lines: ["tap", "OK"]

}  // namespace test
