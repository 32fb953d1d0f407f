#pragma once

#include <QThread>
#include <future>

#include "platform/inside/sys/KnownMachine.h"

namespace QKeychain {
class Job;
}

namespace sys {

// The secrets of this user in the key service of the desktop. It may take long to answer, and ask for a
// password first, so it is spoken to on a thread of its own. Without a service nothing is kept. One in a
// process: the library's queue stays on the thread that has used it first.
class KeyService {
public:
    explicit KeyService(QString name);  // under which the entries stand
    ~KeyService();                      // when all is written

    void read();                // begins, so that nobody has to wait later
    KnownMachine::Kept kept();  // once; when they are read

private:
    void read(std::size_t entry);
    void write(const std::string& name, const std::optional<std::string>&);
    void begin(QKeychain::Job&);

    const QString name_;
    KnownMachine::Secrets secrets_;
    bool isOpen_ = false;        // the service is there, and has let us read
    std::promise<void> isRead_;  // until then only the thread uses the two above
    int open_ = 0;               // jobs
    bool wasRead_ = false, isEnding_ = false;
    QThread thread_;
    QObject there_;  // on the thread
};

}  // namespace sys
