/*
 * Writes a mail to disk as a new folder, with its texts as files and copies of its attachments.
 * Time and subject make the folder's name, `newFolder` finds a free variant of it, and `put` fills
 * the folder. An error in writing or copying removes the folder again, whereas a missing
 * attachment is logged and skipped.
 */
#include "platform/inside/sys/Outbox.h"

#include <QDateTime>
#include <QDir>
#include <QRegularExpression>

#include "base/log.h"
#include "base/time/Clock.h"

namespace sys {
namespace {

// A name that any file system takes, also that of a memory stick.
QString folderName(const std::string& subject) {
    static const QRegularExpression refused(R"([\x00-\x1f\x7f/\\:*?"<>|]+)");
    constexpr int longest = 60;
    // A run of refused characters becomes one space: "Round: 1/2" gives "Round 1 2". The time is
    // written with a dot because a colon is refused too, and it keeps the name from being empty
    // when the subject is.
    const QString words = QString::fromStdString(subject).replace(refused, " ").simplified().left(longest);
    const QString time = QDateTime::fromSecsSinceEpoch(Clock::epoch()).toString("yyyy-MM-dd HH.mm");
    // Windows does not keep dots or spaces at the end of a name.
    QString name = (time + ' ' + words).trimmed();
    while (name.endsWith('.') || name.endsWith(' ')) name.chop(1);
    return name;
}

std::optional<QDir> newFolder(const QString& in, const QString& name) {
    if (!QDir().mkpath(in)) return {};
    QFile::setPermissions(in, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    constexpr int mostTries = 1000;
    for (int i = 1; i < mostTries; ++i) {
        const QString own = i == 1 ? name : QString("%1 (%2)").arg(name).arg(i);
        // `mkdir` is itself the test for a free name, so nobody can take the name between a check
        // and the creation. A second mail with the same subject in the same minute gets "(2)"
        // after its name.
        if (QDir(in).mkdir(own)) return QDir(in + '/' + own);
        if (!QDir(in).exists(own)) return {};  // not because of its name
    }
    return {};
}

}  // namespace

std::optional<Outbox::Letter> Outbox::put(const std::string& subject, const std::vector<Text>& texts,
                                          const std::vector<File>& files) const {
    const auto folder = newFolder(folder_, folderName(subject));
    if (!folder) return {};
    Letter letter{.folder = folder->absolutePath()};
    const auto giveUp = [&folder]() -> std::optional<Letter> {
        QDir(*folder).removeRecursively();  // an incomplete mail would only fill the disk
        return {};
    };
    for (const auto& [fileName, text] : texts) {
        if (text.empty()) continue;
        letter.texts << folder->filePath(fileName);
        QFile file(letter.texts.back());
        // Writes are buffered, so a full disk may show only at `flush`.
        if (!file.open(QFile::WriteOnly) || file.write(text.data(), qint64(text.size())) < 0 || !file.flush())
            return giveUp();
    }
    for (const File& file : files) {
        const QString from = QString::fromStdString(utilsFile::path(file));
        if (!QFile::exists(from)) {
            logAlways("No file to send: " + file.path);  // the rest is sent
            continue;
        }
        // `QFile::copy` does not overwrite, so the bare names must differ from each other and from
        // those of the texts.
        letter.files << folder->filePath(QFileInfo(from).fileName());
        if (!QFile::copy(from, letter.files.back())) return giveUp();
    }
    return letter;
}

}  // namespace sys
