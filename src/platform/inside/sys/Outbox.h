#pragma once

#include <QStringList>
#include <optional>

#include "platform/sys.h"

namespace sys {

// The folder for mails and posts that the archer sends by hand. Each has a new folder with copies of its
// files.
class Outbox {
public:
    explicit Outbox(QString folder) : folder_(std::move(folder)) {}

    struct Letter {
        QString folder;  // all are full paths
        QStringList texts{}, files{};
    };
    struct Text {
        const char* fileName;
        std::string text;  // empty: it is left out
    };
    // No value: it could not be written.
    std::optional<Letter> put(const std::string& subject, const std::vector<Text>&,
                              const std::vector<File>&) const;

private:
    const QString folder_;
};

}  // namespace sys
