#include "platform/inside/sys/KeyService.h"

#include <qt6keychain/keychain.h>

#include <QTimer>
#include <memory>

#include "base/log.h"
#include "platform/inside/Application.h"

using platform::Application;

namespace sys {
namespace {

constexpr const char* entries[] = {"cloudPassword", "cloudAccessKey", "cloudAccessSecret", "access_token",
                                   "access_token_secret"};
constexpr int toUnlock = 60'000, toWrite = 3'000;  // ms; the service may ask the user for a password first

}  // namespace

KeyService::KeyService(QString name) : name_(std::move(name)) {}
KeyService::~KeyService() {
    wait(toWrite);
}

KnownMachine::Secrets KeyService::read() {
    if (!Application::isInSession()) return {};  // looking for the service takes a while
    const auto secrets = std::make_shared<KnownMachine::Secrets>();
    for (const char* entry : entries) {
        auto* job = new QKeychain::ReadPasswordJob(name_);
        job->setKey(entry);
        QObject::connect(job, &QKeychain::Job::finished, job, [this, secrets, entry, job] {
            if (!job->error()) (*secrets)[entry] = job->textData().toStdString();
            isOpen_ = !job->error() || job->error() == QKeychain::EntryNotFound;
        });
        begin(*job);
    }
    wait(toUnlock);
    return *secrets;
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
    QObject::connect(&job, &QKeychain::Job::finished, &waiting_, [this] {
        if (!--open_) waiting_.quit();
    });
    job.start();
}

void KeyService::wait(int ms) {
    if (!open_) return;
    QTimer::singleShot(ms, &waiting_, &QEventLoop::quit);
    waiting_.exec(QEventLoop::ExcludeUserInputEvents);
}

}  // namespace sys
