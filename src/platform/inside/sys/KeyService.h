#pragma once

#include <QThread>

#include "platform/inside/sys/KnownMachine.h"

namespace QKeychain {
class Job;
}

namespace sys {

// The user's secrets in the key service of the desktop. The service may ask for a password and take long, so
// it has a thread of its own. One per process: the library's queue stays on the thread that used it first.
class KeyService {
public:
    explicit KeyService(QString name);  // the entries' common name
    ~KeyService();                      // waits until all is written

    // To be called once. It answers on the calling thread.
    void read(std::function<void(KnownMachine::Kept)>);

private:
    void read(std::size_t entry);
    void answer(SecretStore);
    void write(const std::string& name, const std::optional<std::string>&);

    const QString name_;
    std::function<void(KnownMachine::Kept)> tell_;
    QObject here_;  // receives the answers; none comes after its end

    // Only the thread uses these.
    KnownMachine::Secrets secrets_;
    int writing_ = 0;  // jobs
    bool isEnding_ = false;

    QThread thread_;
    QObject there_;  // on the thread
};

}  // namespace sys
