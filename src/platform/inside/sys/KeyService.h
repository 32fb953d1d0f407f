#pragma once

#include <QThread>

#include "platform/inside/sys/KnownMachine.h"

namespace QKeychain {
class Job;
}

namespace sys {

// The secrets of this user in the key service of the desktop. It may take long to answer, and ask for a
// password first, so it is spoken to on a thread of its own, and nobody waits for it. One in a process: the
// library's queue stays on the thread that has used it first.
class KeyService {
public:
    explicit KeyService(QString name);  // under which the entries stand
    ~KeyService();                      // when all is written

    // Once. The answer comes to this thread.
    void read(std::function<void(KnownMachine::Kept)>);

private:
    void read(std::size_t entry);
    void answer(SecretStore);
    void write(const std::string& name, const std::optional<std::string>&);

    const QString name_;
    std::function<void(KnownMachine::Kept)> tell_;
    QObject here_;  // nothing reaches it after the end

    // Only the thread uses these.
    KnownMachine::Secrets secrets_;
    int writing_ = 0;  // jobs
    bool isEnding_ = false;

    QThread thread_;
    QObject there_;  // on the thread
};

}  // namespace sys
