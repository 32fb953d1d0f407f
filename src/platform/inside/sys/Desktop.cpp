#include "platform/inside/sys/Desktop.h"

#include <QApplication>
#include <QClipboard>
#include <QDir>
#include <QFileDialog>
#include <QImageReader>
#include <QProcess>
#include <QStandardPaths>
#include <QTimer>
#include <QUrl>

#include "base/Loop.h"
#include "base/Uuid.h"
#include "base/log.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/sys/copyPicture.h"

namespace sys {
namespace {

constexpr int afterFirstFrame = 500;  // ms

QString keyName(const StartOptions& options) {
    if (options.folder.empty()) return QString::fromStdString("archer " + options.edition);
    return "archer " + QDir(QString::fromStdString(options.folder)).absolutePath();  // another user's, maybe
}

bool start(const QString& program, const QStringList& arguments) {
    if (QProcess::startDetached(program, arguments)) return true;
    logAlways("Not installed here: " + program.toStdString());
    return false;
}

bool hasDialler() {
    constexpr int patience = 3000;  // ms
    QProcess question;
    question.start("xdg-mime", {"query", "default", "x-scheme-handler/tel"});
    question.waitForFinished(patience);
    return !question.readAllStandardOutput().trimmed().isEmpty();
}

void showNumber(const std::string& address) {
    const QString number = QUrl::fromPercentEncoding(QByteArray::fromStdString(address.substr(4)));
    QApplication::clipboard()->setText(number);
    alert(appScope(), number.toStdString(), "", {"OK"});
}

Ptr<Machine> machineWithKeys(const StartOptions& options, KeyService& keys) {
    auto secrets = keys.read();
    KnownMachine::Keep keep;
    if (keys.isOpen()) keep = [&keys](auto& name, auto& value) { keys.write(name, value); };
    return std::make_shared<KnownMachine>(deviceFacts(options), std::move(secrets), std::move(keep));
}

}  // namespace

Desktop::Desktop(const StartOptions& options)
    : keys_(keyName(options)), machine_(machineWithKeys(options, keys_)) {
    QTimer::singleShot(afterFirstFrame, &here_,
                       [this] { work(platform::Media::preload, [this] { sounds_.load(); }); });
}

void Desktop::mail(const Mail& mail) {
    QStringList arguments{"--utf8"};
    const auto add = [&arguments](const char* option, const std::string& value) {
        if (!value.empty()) arguments << option << QString::fromStdString(value);
    };
    const auto attach = [&add](const File& file) {
        if (utilsFile::fileExists(file)) return add("--attach", utilsFile::path(file));
        logAlways("No file to attach: " + file.path);  // the whole mail would fail
    };
    add("--to", mail.to);
    add("--subject", mail.subject);
    if (mail.html) {
        // Mail programs take plain text only. A name of its own: the last mail may still be open.
        const File page{"mail-" + std::string(utilsUUID::getUUID().text()) + ".html", Folder::Temporary};
        utilsFile::overwriteFile(page, mail.body);
        attach(page);
    } else {
        add("--body", mail.body);
    }
    for (const Attachment& attachment : mail.files) attach(attachment.file);
    start("xdg-email", arguments);
}

bool Desktop::canShare(const std::string&) {
    return false;
}
void Desktop::share(const Share&, std::function<void(bool)> answer) {
    answer(true);
}

bool Desktop::openOutside(const std::string& address) {
    const auto open = [address] { return start("xdg-open", {QString::fromStdString(address)}); };
    if (schemeOf(address) != "tel") return open();
    workOut(hasDialler, [open, address](bool isServed) {
        loop().post([=] { isServed ? void(open()) : showNumber(address); });
    });
    return true;
}

bool Desktop::openWeb(const WebPopup&) {
    logAlways("No web pop-up: built without a browser engine");
    return false;
}

bool Desktop::has(Source source) {
    return source == Source::Library;
}

void Desktop::pickPicture(Source source, const File& to, std::function<void(Pick)> answer) {
    if (!has(source)) return answer(Pick::Cancelled);
    QStringList patterns;
    for (const QByteArray& format : QImageReader::supportedImageFormats()) patterns << "*." + format;
    const QString pictures = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
    auto* dialog = new QFileDialog(QApplication::activeWindow(), {}, pictures, patterns.join(' '));
    dialog->setFileMode(QFileDialog::ExistingFile);
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    QObject::connect(dialog, &QDialog::finished, dialog, [dialog, to, answer](int result) {
        answer(result == QDialog::Accepted ? copyPicture(dialog->selectedFiles().value(0), to)
                                           : Pick::Cancelled);
    });
    dialog->open();
}

void Desktop::http(Call call, const Request& request, std::function<void(const Reply&)> answer) {
    http_.send(call, request, std::move(answer));
}
void Desktop::cancel(Call call) {
    http_.cancel(call);
}

bool Desktop::play(int channel, const std::string& sound, double volume, bool loop) {
    return sounds_.play(channel, sound, volume, loop);
}
bool Desktop::isPlaying(int channel) {
    return sounds_.isPlaying(channel);
}
void Desktop::stop(int channel) {
    sounds_.stop(channel);
}

void Desktop::work(std::function<void()> job, std::function<void()> done) {
    workers_.start([this, job = std::move(job), done = std::move(done)] {
        job();
        QMetaObject::invokeMethod(&here_, done, Qt::QueuedConnection);
    });
}
void Desktop::keepAwake(bool on) {
    light_.keepOn(on);
}

}  // namespace sys
