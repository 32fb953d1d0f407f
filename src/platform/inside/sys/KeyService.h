#pragma once

#include <QEventLoop>

#include "platform/inside/sys/KnownMachine.h"

namespace QKeychain {
class Job;
}

namespace sys {

// The secrets of this user in the key service of the desktop. Without a service nothing is kept.
class KeyService {
public:
    explicit KeyService(QString name);  // under which the entries stand
    ~KeyService();                      // when all is written

    KnownMachine::Secrets read();            // waits for the service: only before the loop runs
    bool isOpen() const { return isOpen_; }  // it is there, and has let us read
    void write(const std::string& name, const std::optional<std::string>&);

private:
    void begin(QKeychain::Job&);
    void wait(int ms);

    const QString name_;
    int open_ = 0;  // jobs
    bool isOpen_ = false;
    QEventLoop waiting_;
};

}  // namespace sys
