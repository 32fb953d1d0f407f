#include "platform/inside/sys/KeyService.h"

#include <qt6keychain/keychain.h>

#include <QDBusConnection>
#include <QTimer>
#include <chrono>
#include <utility>

#include "base/log.h"

namespace sys {
namespace {

constexpr const char* entries[] = {"cloudPassword", "cloudAccessKey", "cloudAccessSecret", "access_token",
                                   "access_token_secret"};
constexpr std::chrono::seconds toUnlock{60}, toWrite{3};  // the service may ask the user for a password first

}  // namespace

KeyService::KeyService(QString name) : name_(std::move(name)) {
    there_.moveToThread(&thread_);
    QObject::connect(&thread_, &QThread::started, &there_, [this] { read(0); });
}

KeyService::~KeyService() {
    if (!thread_.isRunning()) return;
    QMetaObject::invokeMethod(&there_, [this] {
        isEnding_ = true;
        if (!open_) return thread_.quit();
        QTimer::singleShot(toWrite, &there_, [this] { thread_.quit(); });
    });
    thread_.wait();
}

void KeyService::read() {
    if (QDBusConnection::sessionBus().isConnected()) thread_.start();
}

KnownMachine::Kept KeyService::kept() {
    read();
    if (!thread_.isRunning()) return {};
    if (isRead_.get_future().wait_for(toUnlock) != std::future_status::ready || !isOpen_) return {};
    const auto keep = [this](const std::string& name, const std::optional<std::string>& value) {
        QMetaObject::invokeMethod(&there_, [=, this] { write(name, value); });
    };
    return {std::move(secrets_), keep};
}

// One after another: whoever refuses to unlock the service is not asked again for the next entry.
void KeyService::read(std::size_t entry) {
    auto* job = new QKeychain::ReadPasswordJob(name_);
    job->setKey(entries[entry]);
    QObject::connect(job, &QKeychain::Job::finished, &there_, [this, entry, job] {
        if (!job->error()) secrets_[entries[entry]] = job->textData().toStdString();
        isOpen_ = !job->error() || job->error() == QKeychain::EntryNotFound;
        if (isOpen_ && entry + 1 < std::size(entries)) read(entry + 1);
    });
    begin(*job);
}

void KeyService::write(const std::string& name, const std::optional<std::string>& value) {
    QKeychain::Job* job;
    if (value) {
        auto* write = new QKeychain::WritePasswordJob(name_);
        write->setTextData(QString::fromStdString(*value));
        job = write;
    } else {
        job = new QKeychain::DeletePasswordJob(name_);
    }
    job->setKey(QString::fromStdString(name));
    QObject::connect(job, &QKeychain::Job::finished, job, [job] {
        if (job->error() && job->error() != QKeychain::EntryNotFound)
            logAlways("A secret lasts only until the app ends: " + job->errorString().toStdString());
    });
    begin(*job);
}

void KeyService::begin(QKeychain::Job& job) {
    ++open_;
    QObject::connect(&job, &QKeychain::Job::finished, &there_, [this] {
        if (--open_) return;
        if (!std::exchange(wasRead_, true)) isRead_.set_value();
        if (isEnding_) thread_.quit();
    });
    job.start();
}

}  // namespace sys
