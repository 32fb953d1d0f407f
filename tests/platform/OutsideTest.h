/*
 * Lets a test run code that reaches outside the program and then look at what it asked for. The
 * world gives fixed answers, passes requests on to a real net and keeps the rest in plain fields
 * that a test reads or sets. The fixture puts this world and the outside layer beside a stage.
 */
#pragma once

#include <set>

#include "StageTest.h"
#include "platform/inside/sys/Http.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/sys/World.h"

// A world whose state the tests can see. Requests really go out; jobs run at once.
struct SeenWorld final : sys::World {
    sys::Http net;
    std::set<int> sounding;  // channels
    bool isSilent = false;
    std::vector<std::string> opened;
    std::function<void(sys::Pick)> picked;

    Ptr<Machine> machine() override { return {}; }
    void mail(const sys::Mail&) override {}
    bool canShare(const std::string&) override { return false; }
    void share(const sys::Share&, std::function<void(bool)> answer) override { answer(true); }
    void logIntoNetwork(const std::string&, const std::vector<std::string>&,
                        std::function<void(const sys::SocialReply&)>) override {}
    void postToNetwork(const sys::GraphRequest&, std::function<void(const sys::SocialReply&)>) override {}
    bool openOutside(const std::string& address) override { return opened.push_back(address), true; }
    bool openWeb(const sys::WebPopup&) override { return false; }
    void closeWeb() override {}
    bool has(sys::Source) override { return true; }
    void pickPicture(sys::Source, const File&, std::function<void(sys::Pick)> answer) override {
        // Nothing is answered here: the test calls picked itself when the choice shall arrive. A
        // second request replaces the first.
        picked = answer;
    }
    void http(sys::Call call, const sys::Request& request,
              std::function<void(const sys::Reply&)> answer) override {
        net.send(call, request, answer);
    }
    void cancel(sys::Call call) override { net.cancel(call); }
    bool play(int channel, const std::string&, double, bool) override {
        // A channel that still sounds refuses a second sound, since insert() reports false for a
        // number already in the set. A silent world refuses before anything is inserted.
        return !isSilent && sounding.insert(channel).second;
    }
    bool isPlaying(int channel) override { return sounding.contains(channel); }
    void stop(int channel) override { sounding.erase(channel); }
    // Both run before work() returns, the job first, so done comes inside the caller's own call.
    void work(std::function<void()> job, std::function<void()> done) override { job(), done(); }
    void keepAwake(bool) override {}
};

struct OutsideTest : StageTest {
    SeenWorld world;
    sys::Outside outside;
};
