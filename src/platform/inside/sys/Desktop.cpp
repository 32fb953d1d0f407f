/*
 * Connects the app to the Linux desktop: mail, links, shared posts, picked pictures, requests,
 * sounds, secrets and background work. Other programs are reached through the xdg tools. Where
 * none fits or one fails, the words go to the clipboard or into an outbox folder that the archer
 * is told of. Slow steps report later: `run` posts a failure to the loop, `ifServed` and the
 * dialogs answer through callbacks, so the lambdas hold copies of what they need. Secrets and
 * sounds are fetched a moment after construction, so the machine exists for a while without its
 * secrets.
 */
#include "platform/inside/sys/Desktop.h"

#include <unistd.h>

#include <QApplication>
#include <QClipboard>
#include <QDir>
#include <QFileDialog>
#include <QImageReader>
#include <QMimeData>
#include <QProcess>
#include <QStandardPaths>
#include <QTimer>
#include <QUrl>

#include "base/Loop.h"
#include "base/Notices.h"
#include "base/log.h"
#include "base/tr.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/sys/copyPicture.h"

namespace sys {
namespace {

// Counted from the constructor, not from a frame that was really painted.
constexpr int afterFirstFrame = 500;  // ms

// `KeyService` finds stored secrets by this name, so another wording loses those already kept. The
// folder is made absolute to give one name from wherever the app is started: "data" within /home/a
// becomes "archer /home/a/data".
QString keyName(const StartOptions& options) {
    if (options.folder.empty()) return QString::fromStdString("archer " + options.edition);
    return "archer " + QDir(QString::fromStdString(options.folder)).absolutePath();  // perhaps another user's
}

QString outboxOf(const StartOptions& options) {
    if (options.folder.empty())
        return QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation) + "/Archer";
    return QDir(QString::fromStdString(options.folder)).absoluteFilePath("outbox");
}

// Desktops hand an address without a program of its own to a browser, so this asks first.
bool isServed(const QString& scheme) {
    // The call blocks for about this long at worst. If the tool is missing or has printed nothing
    // by then, the scheme counts as not served.
    constexpr int patience = 3000;  // ms
    QProcess question;
    question.start("xdg-mime", {"query", "default", "x-scheme-handler/" + scheme});
    question.waitForFinished(patience);
    return !question.readAllStandardOutput().trimmed().isEmpty();
}

// The archer can use elsewhere what no program here can open.
void showAndCopy(const std::string& words) {
    QApplication::clipboard()->setText(QString::fromStdString(words));
    alert(appScope(), words, tr("outside_copied"), {tr("ok")});
}

// The address as a person would write it: a phone number or mail address alone.
std::string readable(const std::string& address) {
    const std::string scheme = schemeOf(address);
    if (scheme != "tel" && scheme != "mailto") return address;
    // "tel:%2B123" gives "+123": the scheme and its colon go, then the percent signs are decoded.
    // "mailto:a%2Bb?subject=Hi" gives "a+b". The cut at the question mark comes before decoding,
    // so an encoded one stays part of the address.
    const std::string own = address.substr(scheme.size() + 1);
    return QUrl::fromPercentEncoding(QByteArray::fromStdString(own.substr(0, own.find('?')))).toStdString();
}

std::string textOf(const Share& share) {
    return share.link.empty() ? share.text : share.text + "\n\n" + share.link;
}

void copyToClipboard(const Share& share) {
    auto content = std::make_unique<QMimeData>();
    content->setText(QString::fromStdString(textOf(share)));
    // Text and picture share one object, as a second `setMimeData` would replace the first. If the
    // picture cannot be read, the text is copied alone.
    if (share.picture)
        if (const QImage picture(QString::fromStdString(utilsFile::path(*share.picture))); !picture.isNull())
            content->setImageData(picture);
    // The clipboard takes ownership, hence the release.
    QApplication::clipboard()->setMimeData(content.release());
}

}  // namespace

Desktop::Desktop(const StartOptions& options)
    : outbox_(outboxOf(options)),
      keys_(keyName(options)),
      machine_(std::make_shared<KnownMachine>(deviceFacts(options),
                                              KnownMachine::Kept{.store = SecretStore::Asked})) {
    // With `here_` as its context, the timer is dropped if the desktop ends first.
    QTimer::singleShot(afterFirstFrame, &here_, [this] {
        keys_.read([this](KnownMachine::Kept kept) {
            // The posted step shares the machine and does not use `this`, so the machine lives
            // until the step has run.
            loop().post([machine = machine_, kept = std::move(kept)] { machine->take(kept); });
        });
        // The sounds are loaded only once the preloading is done, and back on the thread of
        // `here_`.
        work(platform::Media::preload, [this] { sounds_.load(); });
    });
}

// Mail programs take plain text only, and some take no files. So HTML and files are also put into the outbox,
// and the archer is told where.
void Desktop::mail(const Mail& mail) {
    std::vector<File> files;
    for (const Attachment& attachment : mail.files) files.push_back(attachment.file);
    const std::string& text = mail.html ? mail.plainBody : mail.body;
    // It reports a failure itself, so its callers just stop when no letter comes back.
    const auto put = [this, mail, text](const std::vector<File>& files) {
        const auto letter = outbox_.put(
            mail.subject, {{"message.html", mail.html ? mail.body : ""}, {"message.txt", text}}, files);
        if (!letter) alert(appScope(), tr("error"), tr("outbox_notWritten"), {tr("ok")});
        return letter;
    };
    // Now, because the next mail overwrites the files of this one.
    std::optional<Outbox::Letter> letter;
    // A plain mail without files needs no folder yet. `keep` writes one if no mail program takes
    // it.
    const bool needsFolder = !files.empty() || mail.html;
    if (needsFolder && !(letter = put(files))) return;

    // The answer may come after this method has returned and the caller's mail is gone, so all is
    // captured by value.
    ifServed("mailto", [this, mail, text, letter, put](bool isServed) {
        const auto keep = [this, mail, text, letter, put] {
            // With nothing but a recipient, a folder would hold no more than empty text, so the
            // address is copied instead.
            if (!letter && text.empty() && mail.subject.empty()) return showAndCopy(mail.to);
            if (const auto kept = letter ? letter : put({})) offer(*kept, tr("outbox_noMailProgram"));
        };
        if (!isServed) return keep();
        QStringList arguments{"--utf8"};
        const auto add = [&arguments](const char* option, const QString& value) {
            if (!value.isEmpty()) arguments << option << value;
        };
        add("--to", QString::fromStdString(mail.to));
        add("--subject", QString::fromStdString(mail.subject));
        add("--body", QString::fromStdString(text));
        // An HTML mail has needed the folder above, so `letter` is set here. The plain text goes
        // in as the body and the HTML as an attachment.
        if (mail.html && !mail.body.empty()) add("--attach", letter->texts.front());
        if (letter)
            for (const QString& file : letter->files) add("--attach", file);
        // `run` does not wait, so the archer hears of the folder at once. Should the program fail
        // later, `keep` offers the same letter again, with other words.
        run("xdg-email", arguments, keep);
        if (letter) offer(*letter, tr("outbox_mailed"));
    });
}

void Desktop::offer(const Outbox::Letter& letter, const std::string& text) {
    alert(appScope(), "", text + "\n\n" + letter.folder.toStdString(), {tr("outbox_open"), tr("ok")},
          [this, folder = letter.folder](int button) {
              // Buttons count from 1 in the order of their labels. If the folder cannot be opened,
              // its path is copied.
              if (button == 1) run("xdg-open", {folder}, [folder] { showAndCopy(folder.toStdString()); });
          });
}

// A desktop has no pop-up for social networks. The archer copies the post or saves it.
bool Desktop::canShare(const std::string&) {
    return true;
}

void Desktop::share(const Share& share, std::function<void(bool)> answer) {
    // In the order of the buttons below, counted from 1.
    enum { Copy = 1, Save, Cancel };
    const auto deliver = [this, share, answer](int button) {
        if (button == Copy) {
            copyToClipboard(share);
            notices().transientWarning(tr("share_copied"), 2000);
        }
        // The answer tells whether sharing was cancelled. Copy gives false. Save calls `save`
        // right here, within the condition, and gives true if writing failed. Cancel gives true
        // without writing anything.
        answer(button != Copy && (button != Save || !save(share)));
    };
    Outside::get().show(appScope(), {.title = tr("share_title"),
                                     .text = textOf(share),
                                     .buttons = {tr("share_copy"), tr("share_save"), tr("cancel")},
                                     .answer = deliver,
                                     .refusal = Cancel});
}

bool Desktop::save(const Share& share) {
    const auto files = share.picture ? std::vector{*share.picture} : std::vector<File>{};
    const auto letter = outbox_.put(share.network, {{"post.txt", textOf(share)}}, files);
    if (letter)
        offer(*letter, tr("outbox_saved"));
    else
        alert(appScope(), tr("error"), tr("outbox_notWritten"), {tr("ok")});
    // The post counts as shared once it is written, whether or not the archer then opens the
    // folder.
    return letter.has_value();
}

void Desktop::logIntoNetwork(const std::string&, const std::vector<std::string>&,
                             std::function<void(const SocialReply&)> answer) {
    // There is no login here, so the failure is reported before this returns.
    answer({SocialReply::Failed, tr("share_noLogin")});
}
void Desktop::postToNetwork(const GraphRequest&, std::function<void(const SocialReply&)> answer) {
    answer({SocialReply::Failed, tr("share_noLogin")});
}

void Desktop::ifServed(const QString& scheme, std::function<void(bool)> use) {
    // The query may block for seconds, so it is handed to `workOut`, and `use` then runs from the
    // app's loop.
    workOut([scheme] { return isServed(scheme); },
            [use](bool isServed) { loop().post([=] { use(isServed); }); });
}

bool Desktop::openOutside(const std::string& address) {
    const auto show = [address] { showAndCopy(readable(address)); };
    const auto openIt = [this, address, show] { run("xdg-open", {QString::fromStdString(address)}, show); };
    const std::string scheme = schemeOf(address);
    // This takes in https too. Web addresses skip the query, and a failing `xdg-open` still leads
    // to `show`.
    if (scheme.starts_with("http"))
        openIt();
    else
        ifServed(QString::fromStdString(scheme), [=](bool isServed) { isServed ? openIt() : show(); });
    // True even if no program is found, since that is known only later and `show` then deals with
    // it.
    return true;
}

// Nobody waits for it: a browser may stay open for long.
void Desktop::run(const QString& name, const QStringList& arguments, std::function<void()> failed) {
    auto* const program = new QProcess(&here_);
    program->setChildProcessModifier([] { setsid(); });  // it may outlive the app
    // Nobody reads the output, which would otherwise pile up in the `QProcess`.
    program->setStandardOutputFile(QProcess::nullDevice());
    program->setStandardErrorFile(QProcess::nullDevice());
    // The process object is inside its own signal here, so it is deleted later, and `failed` is
    // posted rather than called.
    const auto end = [program, failed](bool isDone) {
        program->deleteLater();
        if (!isDone) loop().post(failed);
    };
    QObject::connect(program, &QProcess::finished, program,
                     [end](int code, QProcess::ExitStatus) { end(code == 0); });
    // A program that cannot start never sends `finished`, so it ends here. Other errors are passed
    // over: `finished` follows a crash as well, and `failed` would be posted twice.
    QObject::connect(program, &QProcess::errorOccurred, program, [end](QProcess::ProcessError error) {
        if (error == QProcess::FailedToStart) end(false);
    });
    program->start(name, arguments);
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
    QStringList patterns;  // cameras write ".JPG", and some dialogs tell the cases apart
    // Each format is listed twice: "png" gives "*.png" and "*.PNG".
    for (const QByteArray& format : QImageReader::supportedImageFormats())
        patterns << "*." + format << "*." + format.toUpper();
    const QString filter = QString::fromStdString(tr("pictureFiles")) + " (" + patterns.join(' ') + ')';
    const QString pictures = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
    auto* dialog = new QFileDialog(QApplication::activeWindow(), {}, pictures, filter);
    dialog->setFileMode(QFileDialog::ExistingFile);
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    // `finished` comes for a refusal too, so there is an answer either way. The choice is read
    // here, while the dialog still exists, as it deletes itself once closed.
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
    // The job runs on a thread of the pool. `done` is queued to the thread of `here_`, so it may
    // touch what belongs to that thread.
    workers_.start([this, job = std::move(job), done = std::move(done)] {
        job();
        QMetaObject::invokeMethod(&here_, done, Qt::QueuedConnection);
    });
}
void Desktop::keepAwake(bool on) {
    light_.keepOn(on);
}

}  // namespace sys
