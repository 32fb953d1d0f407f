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

void program(Program);  // what devices start; once, in the tests' own main

struct Alert {
    std::string title, text;
    std::vector<std::string> buttons;
};

// Answers requests in the next step; no value: never. Without one they go to the network.
using Server = std::function<std::optional<sys::Reply>(const sys::Request&)>;

class Device {  // one at a time; calls that a user could not do throw an `Error`
public:
    explicit Device(StartOptions = {}, Server = {});
    ~Device();

    void start();
    void suspend();
    void resume();
    void advance(double ms);

    // A whole text, else a part of one; with "#" a name: "#SCORE".
    void tap(const std::string& what, int count = 1);
    void tapAt(ui::Point, int count = 1);
    void drag(ui::Point from, ui::Point to, double ms = 200);
    void hold(ui::Point, double ms);
    void type(const std::string&);
    void key(const std::string&);  // "back", "return", "delete"

    // The file that the next pick of a picture hands over; none: the archer cancels. Without this call it is
    // a built-in photo of 1600 by 1200 pixels.
    void photo(std::optional<std::string> path);
    void camera(bool isThere);  // it begins without one

    std::optional<Alert> alert() const;
    void answer(const std::string& button);

    std::vector<std::string> texts() const;  // what can be read: front first, then as lines are read
    std::optional<ui::Rect> find(const std::string& what) const;
    void picture(const std::string& pngFile);
    Json log() const;  // what left the tree, in order: {"kind": "sound", "name": "badMove", "volume": 0.66}
    std::vector<Json> logged(const std::string& kind) const;  // its entries of one kind
    bool ended() const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

// Serves a device to another program: a JSON array a line in, one answer a line out, until the input ends.
int remote(const StartOptions&);

}  // namespace test
