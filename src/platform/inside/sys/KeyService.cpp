/*
 * Reads the app's secrets from the desktop's key service and writes changes back, on a thread of
 * its own, because the service may wait long for its user. `read` with a callback starts the
 * thread, which fetches one entry after another and then hands the result to the thread of
 * `here_`. That result carries a function for later writes, which lead back to the thread through
 * `there_`. The destructor gives unfinished writes a limited time.
 */
#include "platform/inside/sys/KeyService.h"

#include <qt6keychain/keychain.h>

#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusMetaType>
#include <QTimer>
#include <chrono>
#include <utility>

#include "base/log.h"

namespace sys {
namespace {

// Only these are read at the start. A secret written under another name would be stored but not
// found again.
constexpr const char* entries[] = {"cloudPassword",   "cloudAccessKey", "cloudAccessSecret",
                                   "cloudAccessUser", "access_token",   "access_token_secret"};
constexpr std::chrono::seconds toWrite{3};  // the service may ask the user for a password first

using Attributes = QMap<QString, QString>;

// A user who does not unlock the service gets the answer that nothing was found.
bool isLocked(const QString& name) {
    qDBusRegisterMetaType<Attributes>();
    auto search = QDBusMessage::createMethodCall("org.freedesktop.secrets", "/org/freedesktop/secrets",
                                                 "org.freedesktop.Secret.Service", "SearchItems");
    search << QVariant::fromValue(Attributes{{"server", name}});
    // Looking for locked entries must not start a service that is not running.
    search.setAutoStartService(false);
    const QVariantList found = QDBusConnection::sessionBus().call(search).arguments();
    // The reply holds the unlocked items first and the locked ones second. An error reply does not
    // have two parts and counts as not locked.
    return found.size() == 2 && !qdbus_cast<QList<QDBusObjectPath>>(found[1]).isEmpty();
}

SecretStore storeAfter(QKeychain::Error error, const QString& name) {
    switch (error) {
        case QKeychain::NoError:
            return SecretStore::Open;
        case QKeychain::EntryNotFound:
            return isLocked(name) ? SecretStore::Locked : SecretStore::Open;
        case QKeychain::NoBackendAvailable:
        case QKeychain::NotImplemented:
            return SecretStore::None;
        default:
            return SecretStore::Locked;
    }
}

}  // namespace

KeyService::KeyService(QString name) : name_(std::move(name)) {
    there_.moveToThread(&thread_);
    QObject::connect(&thread_, &QThread::started, &there_, [this] {
        QDBusConnection::sessionBus().isConnected() ? read(0) : answer(SecretStore::None);
    });
}

KeyService::~KeyService() {
    if (!thread_.isRunning()) return;
    // Queued behind writes that were handed over earlier, so `writing_` already counts them.
    QMetaObject::invokeMethod(&there_, [this] {
        isEnding_ = true;
        if (!writing_) return thread_.quit();
        QTimer::singleShot(toWrite, &there_, [this] { thread_.quit(); });
    });
    // Twice the time for writing, 6 seconds against 3, as the thread may reach the call above
    // late.
    if (thread_.wait(2 * toWrite)) return;
    thread_.terminate();  // the message bus itself hangs
    // A `QThread` must not be destroyed while it still runs.
    thread_.wait();
}

void KeyService::read(std::function<void(KnownMachine::Kept)> tell) {
    tell_ = std::move(tell);
    thread_.start();
}

// One after another, so that a user who refuses to unlock the service is not asked for each entry.
void KeyService::read(std::size_t entry) {
    auto* job = new QKeychain::ReadPasswordJob(name_);
    job->setKey(entries[entry]);
    QObject::connect(job, &QKeychain::Job::finished, &there_, [this, entry, job] {
        if (!job->error()) secrets_[entries[entry]] = job->textData().toStdString();
        const SecretStore store = storeAfter(job->error(), name_);
        // An entry that is merely missing leaves the store open, so reading goes on. A locked or
        // absent store ends it, and what was read so far is still handed over.
        const bool goesOn = store == SecretStore::Open && entry + 1 < std::size(entries);
        goesOn ? read(entry + 1) : answer(store);
    });
    job->start();
}

void KeyService::answer(SecretStore store) {
    const auto keep = [this](const std::string& name, const std::optional<std::string>& value) {
        // May be called on any thread; the write itself runs on the thread of `there_`, so
        // `writing_` needs no lock.
        QMetaObject::invokeMethod(&there_, [=, this] { write(name, value); });
    };
    QMetaObject::invokeMethod(
        &here_, [this, kept = KnownMachine::Kept{store, std::move(secrets_), keep}] { tell_(kept); });
}

void KeyService::write(const std::string& name, const std::optional<std::string>& value) {
    QKeychain::Job* job;
    // No value deletes the entry, while an empty string is stored as a value.
    if (value) {
        auto* write = new QKeychain::WritePasswordJob(name_);
        write->setTextData(QString::fromStdString(*value));
        job = write;
    } else {
        job = new QKeychain::DeletePasswordJob(name_);
    }
    job->setKey(QString::fromStdString(name));
    ++writing_;
    QObject::connect(job, &QKeychain::Job::finished, &there_, [this, job] {
        // Deleting what was never stored has reached its aim and is no failure.
        if (job->error() && job->error() != QKeychain::EntryNotFound)
            logAlways("A secret lasts only until the app ends: " + job->errorString().toStdString());
        // The last write to finish ends the thread early, before the time in the destructor is up.
        if (--writing_ == 0 && isEnding_) thread_.quit();
    });
    job->start();
}

}  // namespace sys
