#pragma once

#include <QObject>
#include <optional>

namespace sys {

// Keeps the desktop from dimming and locking the screen. Without its service nothing happens.
class ScreenLight : public QObject {
public:
    void keepOn(bool);

private:
    void settle();

    bool isWanted_ = false, isAsking_ = false;
    std::optional<unsigned> permit_;  // the service's number for the request, needed to end it
};

}  // namespace sys
