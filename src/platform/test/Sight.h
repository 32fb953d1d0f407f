#pragma once

#include <optional>
#include <string>

#include "platform/inside/Stage.h"
#include "platform/test/Device.h"

// What an eye would see, and where a finger would go for it.
namespace test {

struct Seen {
    const ui::Node* node;
    ui::Rect at;  // on the stage, as far as its clips show it
};

// A whole text, else a part of one; with "#" a name. Nothing when it cannot be seen.
std::optional<Seen> see(const std::string& what);

// The middle of it. Throws when it cannot be seen, or when something else would get the touch.
ui::Point reach(const std::string& what);
ui::Point reachButton(const std::string& label);  // of the alert

std::string firstWords(const ui::Node&);  // also hidden or scrolled away

Where whereabouts();
bool isBusy();
std::vector<Control> reachableControls();

}  // namespace test
