/*
 * Lets tests run the services of sys::Outside against a world whose calls they can inspect.
 * SeenWorld records or answers at once what would leave the program, except HTTP, which really
 * goes through the network. Since those replies come in real time, waitUntil keeps the Qt events
 * and the run going until a condition holds.
 */
#pragma once

#include <QCoreApplication>
#include <QElapsedTimer>
#include <set>

#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/sys/Http.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/sys/World.h"
#include "support/PlainRun.h"

// A world that can be looked at. Requests really go out; jobs run at once.
struct SeenWorld final : sys::World {
    sys::Http net;
    std::set<int> sounding;  // channels
    bool isSilent = false;
    std::vector<std::string> opened;
    // The answer is kept and not given, so the test decides when a picture has been picked and
    // whether it worked.
    std::function<void(bool)> picked;

    Ptr<Machine> machine() override { return {}; }
    void mail(const sys::Mail&) override {}
    bool canShare(const std::string&) override { return false; }
    void share(const sys::Share&, std::function<void(bool)> answer) override { answer(true); }
    bool openOutside(const std::string& address) override { return opened.push_back(address), true; }
    void openWeb(const sys::WebPopup&) override {}
    void closeWeb() override {}
    bool has(sys::Source) override { return true; }
    void pickPicture(sys::Source, const File&, std::function<void(bool)> answer) override { picked = answer; }
    void http(sys::Call call, const sys::Request& request,
              std::function<void(const sys::Reply&)> answer) override {
        net.send(call, request, answer);
    }
    void cancel(sys::Call call) override { net.cancel(call); }
    // Fails when the world is silent or the channel is already sounding, as insert then adds
    // nothing. A channel sounds until it is stopped; no sound ends by itself.
    bool play(int channel, const std::string&, double, bool) override {
        return !isSilent && sounding.insert(channel).second;
    }
    bool isPlaying(int channel) override { return sounding.contains(channel); }
    void stop(int channel) override { sounding.erase(channel); }
    // Both have run before this returns, so callers see done() within their own call.
    void work(std::function<void()> job, std::function<void()> done) override { job(), done(); }
    void keepAwake(bool) override {}
};

// What `sys.h` needs, and no more.
struct OutsideRun : PlainRun {
    SeenWorld world;
    ui::Stage stage{{320, 480}, 3};
    ui::Finger finger;
    sys::Outside outside;

    // Real time passes, the run's clock stands still.
    bool waitUntil(const std::function<bool()>& isDone) {
        QElapsedTimer time;
        for (time.start(); !isDone() && time.elapsed() < 5000;) {
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
            advance(0);
        }
        return isDone();
    }
};
