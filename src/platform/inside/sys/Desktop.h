/*
 * Gathers the Linux side of `World` in one object and leaves the larger jobs to its members. A
 * callback may be called before the method returns or long after, so callers must be ready for
 * both. The members are destroyed from last to first, and their order relies on that.
 */
#pragma once

#include <QThreadPool>

#include "platform/StartOptions.h"
#include "platform/inside/sys/Http.h"
#include "platform/inside/sys/KeyService.h"
#include "platform/inside/sys/Outbox.h"
#include "platform/inside/sys/ScreenLight.h"
#include "platform/inside/sys/Sounds.h"
#include "platform/inside/sys/World.h"

namespace sys {

// The Linux desktop around the app.
class Desktop final : public World {
public:
    explicit Desktop(const StartOptions&);

    Ptr<Machine> machine() override { return machine_; }

    void mail(const Mail&) override;
    bool canShare(const std::string& network) override;
    void share(const Share&, std::function<void(bool cancelled)>) override;
    void logIntoNetwork(const std::string& appId, const std::vector<std::string>& permissions,
                        std::function<void(const SocialReply&)>) override;
    void postToNetwork(const GraphRequest&, std::function<void(const SocialReply&)>) override;
    bool openOutside(const std::string& address) override;
    bool openWeb(const WebPopup&) override;
    void closeWeb() override {}
    bool has(Source) override;
    void pickPicture(Source, const File& to, std::function<void(Pick)>) override;

    void http(Call, const Request&, std::function<void(const Reply&)>) override;
    void cancel(Call) override;

    bool play(int channel, const std::string& sound, double volume, bool loop) override;
    bool isPlaying(int channel) override;
    void stop(int channel) override;

    void work(std::function<void()> job, std::function<void()> done) override;
    void keepAwake(bool) override;

private:
    void ifServed(const QString& scheme, std::function<void(bool)>);
    void run(const QString& program, const QStringList& arguments, std::function<void()> failed);
    void offer(const Outbox::Letter&, const std::string& text);
    // False if the outbox could not be written; `share` then reports a cancelled post.
    bool save(const Share&);

    const Outbox outbox_;
    KeyService keys_;
    Ptr<KnownMachine> machine_;
    Http http_;
    Sounds sounds_;
    ScreenLight light_;
    // Declared after the members that callbacks use, so that waiting callbacks are dropped before
    // those members end. The workers come after it in turn, since a job that is still running
    // posts to it.
    QObject here_;         // receives what the workers did; nothing comes after its end
    QThreadPool workers_;  // its destructor waits for them
};

}  // namespace sys
