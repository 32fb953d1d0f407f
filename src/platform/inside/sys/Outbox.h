#pragma once

#include <QStringList>
#include <optional>

#include "platform/sys.h"

namespace sys {

// What leaves the app by the archer's own hand: for each mail and post a new folder with copies of its files.
class Outbox {
public:
    explicit Outbox(QString folder) : folder_(std::move(folder)) {}

    struct Letter {
        QString folder, text;  // full paths; without a text its path is empty
        QStringList files;
    };
    // `text` is written into a file of that name, unless it is empty. No value: it could not be written.
    std::optional<Letter> put(const std::string& subject, const char* textName, const std::string& text,
                              const std::vector<File>&) const;

private:
    const QString folder_;
};

}  // namespace sys
