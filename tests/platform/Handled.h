/*
 * Gives widget tests a thumb that moves in timed steps, a stage that is drawn whenever the loop
 * paints, and callbacks that write their values into heard.
 */
#pragma once

#include <sstream>

#include "Played.h"
#include "base/Clock.h"
#include "platform/widgets.h"

// Widgets under a thumb. Steps take the time that a thumb takes.
struct Handled : Played {
    Handled() {
        loop().paint = [this] { stage.picture(); };
        stage.picture();
    }

    void drag(ui::Point from, ui::Point to, double ms = 200) {
        push(from, to, ms);
        finger.up(to);
    }
    // Takes ten equal steps, letting time pass before each: 100 units in 200 ms are 10 units every
    // 20 ms. A finger that is already down is not pressed again, so pushes can follow one another
    // in a single touch.
    void push(ui::Point from, ui::Point to, double ms = 200) {  // and stays there
        if (!finger.isDown()) finger.down(from);
        for (int step = 1; step <= 10; ++step) {
            run.advance(ms / 10);
            finger.move({from.x + (to.x - from.x) * step / 10, from.y + (to.y - from.y) * step / 10});
        }
    }
    // The callback keeps a pointer to this fixture and must not be called after its end.
    template <class Value>
    std::function<void(Value)> tells(const std::string& what) {
        return [this, what](Value value) {
            std::ostringstream line;
            line << what << ' ' << value;
            heard.push_back(line.str());
        };
    }
};
