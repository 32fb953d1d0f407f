/*
 * Gives the platform tests a stage that is painted into a picture and touched by a simulated
 * finger. Gestures move the finger and advance the run's clock in turn, so timing is exact and
 * takes no real time. Callbacks write lines into the shared list of things heard, which a test
 * then compares.
 */
#pragma once

#include <QCoreApplication>
#include <QElapsedTimer>
#include <sstream>

#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "platform/inside/keys/KeyFocus.h"
#include "support/Heard.h"
#include "support/PlainRun.h"

// A stage with a finger, without a window. Steps take the time that a thumb takes.
struct StageTest : Heard {
    PlainRun run;
    ui::Stage stage{{320, 480}, 1};
    ui::Transitions transitions;
    ui::SceneSwitch scenes;
    ui::Finger finger;
    ui::KeyFocus keys;
    ui::Hint hint;
    ui::Group& scene = stage.layer(ui::Layer::Scene);

    StageTest() {
        // The loop paints by rendering the stage's picture, as there is no window to do it.
        loop().paint = [this] { stage.picture(); };
        stage.picture();
    }

    static std::string nameOf(ui::Phase phase) {
        // Indexed by the phase's number, so the order has to follow that of ui::Phase.
        constexpr const char* names[] = {"began", "moved", "ended", "cancelled"};
        return names[int(phase)];
    }
    std::vector<std::string> texts() {
        std::vector<std::string> texts;
        for (const ui::Written& written : stage.texts()) texts.push_back(written.text);
        return texts;
    }
    void tap(ui::Point at, double ms = 50) {
        finger.down(at);
        run.advance(ms);
        finger.up(at);
        run.advance(0);
    }
    void drag(ui::Point from, ui::Point to, double ms = 200) {
        push(from, to, ms);
        finger.up(to);
    }
    void push(ui::Point from, ui::Point to, double ms = 200) {  // and stays there
        // A finger that is already down goes on from where it is, so pushes can be joined into one
        // gesture.
        if (!finger.isDown()) finger.down(from);
        for (int step = 1; step <= 10; ++step) {
            run.advance(ms / 10);
            // Ten equal steps: from y 100 to 60 in 200 ms the finger is at 96 after 20 ms and at
            // 60 after 200 ms.
            finger.move({from.x + (to.x - from.x) * step / 10, from.y + (to.y - from.y) * step / 10});
        }
    }
    template <class Value>
    std::function<void(Value)> tells(const std::string& what) {
        // Keeps this, so the callback must not outlive the fixture.
        return [this, what](Value value) {
            std::ostringstream line;
            line << what << ' ' << value;
            heard.push_back(line.str());
        };
    }

    // Real time passes, the run's clock stands still.
    bool waitUntil(const std::function<bool()>& isDone) {
        QElapsedTimer time;
        for (time.start(); !isDone() && time.elapsed() < 30'000;) {
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
            run.advance(0);
        }
        return isDone();
    }
};
