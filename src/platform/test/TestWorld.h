/*
 * Declares the world that a test device gives its program, with the switches that a test may set
 * between steps. The public fields are read when the program asks for something, so a change
 * counts from the next call on. `lose` and `keyRing` act on the machine or the web pop-up instead,
 * and `http` and `cancel` share the table of open requests.
 */
#pragma once

#include <filesystem>
#include <map>
#include <set>

#include "base/Scope.h"
#include "base/json.h"
#include "platform/StartOptions.h"
#include "platform/inside/sys/Http.h"
#include "platform/inside/sys/KnownMachine.h"
#include "platform/inside/sys/World.h"
#include "platform/test/Device.h"

namespace test {

// Logs what the program does outside itself, and answers at once.
class TestWorld final : public sys::World {
public:
    TestWorld(const StartOptions&, Server, std::function<void(Json)> log);

    Ptr<Machine> machine() override { return machine_; }

    void mail(const sys::Mail&) override;
    // Gives the same answer for every network; only `Unserved` refuses.
    bool canShare(const std::string&) override { return sharing != ShareEnd::Unserved; }
    void share(const sys::Share&, std::function<void(bool cancelled)>) override;
    void logIntoNetwork(const std::string& appId, const std::vector<std::string>& permissions,
                        std::function<void(const sys::SocialReply&)>) override;
    void postToNetwork(const sys::GraphRequest&, std::function<void(const sys::SocialReply&)>) override;
    bool openOutside(const std::string& address) override;
    bool openWeb(const sys::WebPopup&) override;
    void closeWeb() override { web_.reset(); }
    // The library is there on every device, the camera only when the test has switched it on.
    bool has(sys::Source source) override { return source == sys::Source::Library || hasCamera; }
    void pickPicture(sys::Source, const File& to, std::function<void(sys::Pick)>) override;

    void http(sys::Call, const sys::Request&, std::function<void(const sys::Reply&)>) override;
    void cancel(sys::Call) override;

    bool play(int channel, const std::string& sound, double volume, bool loop) override;
    bool isPlaying(int channel) override { return looping_.contains(channel); }
    void stop(int channel) override { looping_.erase(channel); }

    void work(std::function<void()> job, std::function<void()> done) override;
    void keepAwake(bool) override;

    void lose(const std::string& service);
    void keyRing(KeyRing);
    const sys::WebPopup& web() const;  // the open one

    bool hasCamera = false;
    ShareEnd sharing = ShareEnd::Done;
    sys::SocialReply::End social = sys::SocialReply::Done;
    std::optional<std::string> nextPhoto = "";  // a path; empty: the built-in one; none: the archer cancels

private:
    // What `cancel` needs: the address for the log and the timer to stop.
    struct Open {
        std::string url;
        Timer next{};  // until its answer begins or is there
    };

    // Must stay above `machine_`: members are initialised in this order, and the machine's secrets
    // are read from this path.
    const std::filesystem::path secrets_;
    const Ptr<sys::KnownMachine> machine_;
    const Server server_;
    const std::function<void(Json)> log_;
    std::set<int> looping_;  // other sounds are over at once
    bool hasWebPopup_ = true;
    std::optional<sys::WebPopup> web_;
    sys::Http network_;
    // From the start of a request until its answer or its cancelling.
    std::map<sys::Call, Open> open_;
    // Its jobs reach `open_` through `this`. Declared last, it is destroyed first, while the table
    // still exists.
    Scope scope_;
};

}  // namespace test
