/*
 * Drives a stage by a finger and a run's clock, so that a test can tap, let time pass and read the
 * texts shown.
 */
#pragma once

#include <QCoreApplication>
#include <QElapsedTimer>

#include "platform/inside/Finger.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "support/Heard.h"
#include "support/PlainRun.h"

// A stage with a finger, without a window.
struct Played : Heard {
    PlainRun run;
    ui::Stage stage{{320, 480}, 1};
    ui::Transitions transitions;
    ui::SceneSwitch scenes;
    ui::Finger finger;
    // Refers into stage, so stage has to be declared before it.
    ui::Group& scene = stage.layer(ui::Layer::Scene);

    std::vector<std::string> texts() {
        std::vector<std::string> texts;
        for (const ui::Written& written : stage.texts()) texts.push_back(written.text);
        return texts;
    }
    void tap(ui::Point at, double ms = 50) {
        finger.down(at);
        run.advance(ms);
        finger.up(at);
        // No time passes, but the run gets a turn after the finger is up.
        run.advance(0);
    }
    // Real time passes, the run's clock stands still.
    bool waitUntil(const std::function<bool()>& isDone) {
        QElapsedTimer time;
        for (time.start(); !isDone() && time.elapsed() < 5000;) {
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
            run.advance(0);
        }
        // Asked once more, so that what the last round brought still counts when the time is over.
        return isDone();
    }
};
