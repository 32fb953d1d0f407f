#pragma once

#include <memory>
#include <optional>
#include <type_traits>

#include "base/Machine.h"
#include "base/Present.h"
#include "base/basics.h"
#include "platform/sys.h"

namespace sys {

// The world outside the program: `Desktop`, or `TestWorld` in tests. `Outside` adds what holds in both
// (handles, time-outs, limits, answers on the loop). So a world may answer at any moment on the main thread,
// also inside the call, but never after its own end.
class World : public Present<World> {
public:
    virtual ~World() = default;

    virtual Ptr<Machine> machine() = 0;

    virtual void mail(const Mail&) = 0;
    virtual bool canShare(const std::string& network) = 0;
    virtual void share(const Share&, std::function<void(bool cancelled)>) = 0;
    virtual void logIntoNetwork(const std::string& appId, const std::vector<std::string>& permissions,
                                std::function<void(const SocialReply&)>) = 0;
    virtual void postToNetwork(const GraphRequest&, std::function<void(const SocialReply&)>) = 0;
    virtual bool openOutside(const std::string& address) = 0;
    virtual bool openWeb(const WebPopup&) = 0;
    virtual void closeWeb() = 0;
    virtual bool has(Source) = 0;
    virtual void pickPicture(Source, const File& to, std::function<void(Pick)>) = 0;

    // `onProgress` also restarts the time-out of the call.
    virtual void http(Call, const Request&, std::function<void(const Reply&)>) = 0;
    virtual void cancel(Call) = 0;  // harmless when it is over

    virtual bool play(int channel, const std::string& sound, double volume, bool loop) = 0;  // false: silence
    virtual bool isPlaying(int channel) = 0;
    virtual void stop(int channel) = 0;

    // The job may run beside the loop, `done` runs on the main thread.
    virtual void work(std::function<void()> job, std::function<void()> done) = 0;
    template <class Job, class Use>
    void workOut(Job job, Use use) {  // `use` gets the result of the job
        const auto result = std::make_shared<std::optional<std::invoke_result_t<Job>>>();
        work([result, job] { result->emplace(job()); }, [result, use] { use(**result); });
    }

    virtual void keepAwake(bool) = 0;
};

}  // namespace sys
