/*
 * Asks the desktop's screen saver service over D-Bus, without waiting, to leave the screen on.
 * `keepOn` notes the wish, and `settle` brings the permit in line with it, with at most one
 * request under way.
 */
#include "platform/inside/sys/ScreenLight.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <utility>

namespace sys {
namespace {

QDBusPendingCall ask(const QString& method, const QVariantList& arguments) {
    const QString service = "org.freedesktop.ScreenSaver", path = "/org/freedesktop/ScreenSaver";
    auto message = QDBusMessage::createMethodCall(service, path, service, method);
    message.setArguments(arguments);
    return QDBusConnection::sessionBus().asyncCall(message);
}

}  // namespace

void ScreenLight::keepOn(bool on) {
    if (on == isWanted_) return;
    isWanted_ = on;
    settle();
}

void ScreenLight::settle() {
    if (isAsking_ || isWanted_ == permit_.has_value()) return;
    if (!isWanted_) {
        ask("UnInhibit", {*std::exchange(permit_, {})});
        return;
    }
    isAsking_ = true;
    auto* answer = new QDBusPendingCallWatcher(ask("Inhibit", {"archer", "scoring"}), this);
    connect(answer, &QDBusPendingCallWatcher::finished, this, [this, answer] {
        answer->deleteLater();
        isAsking_ = false;
        const QDBusPendingReply<unsigned> permit = *answer;
        // After an error nothing is tried again until the wish has gone off and on.
        if (permit.isError()) return;
        permit_ = permit.value();
        // The wish may have changed meanwhile: if it is off by now, this gives the new permit
        // straight back.
        settle();
    });
}

}  // namespace sys
