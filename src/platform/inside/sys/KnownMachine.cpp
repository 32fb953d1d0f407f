/*
 * Keeps the program's secrets in memory in front of a store that may answer late, and describes
 * the computer. Until the store has answered, changes apply in memory and are also noted in
 * `meanwhile_`; `take` then swaps in the store's secrets and replays the notes over them, so the
 * newer value wins. Reading a secret looks in memory alone.
 */
#include "platform/inside/sys/KnownMachine.h"

#include <QCryptographicHash>
#include <QDir>
#include <QLocale>
#include <QSysInfo>

#include "platform/StartOptions.h"
#include "platform/inside/painting/pictureFiles.h"

namespace sys {

KnownMachine::KnownMachine(DeviceFacts facts, Kept kept) : facts_(std::move(facts)), kept_(std::move(kept)) {}

void KnownMachine::take(Kept kept) {
    kept_ = std::move(kept);
    // `kept_` is already the new one, so `keepSecret` compares with what the store holds and
    // passes on just the differences. `secretsRead` comes after the replay, when the secrets are
    // merged.
    for (const auto& [name, value] : std::exchange(meanwhile_, {})) keepSecret(name, value);
    secretsRead();
}

std::optional<std::string> KnownMachine::secret(const std::string& name) const {
    const auto known = kept_.secrets.find(name);
    return known == kept_.secrets.end() ? std::nullopt : std::optional(known->second);
}

void KnownMachine::keepSecret(const std::string& name, std::optional<std::string> value) {
    // Noted before the comparison: removing a secret that is unknown here must still remove the
    // one that the store may turn out to hold.
    if (kept_.store == SecretStore::Asked) meanwhile_[name] = value;
    if (value == secret(name)) return;
    kept_.secrets.erase(name);
    if (value) kept_.secrets[name] = *value;
    if (keepsSecrets()) kept_.keep(name, value);
}

std::optional<std::array<int, 2>> KnownMachine::pictureSize(const File& file) const {
    return ui::pictureSize(file);
}
bool KnownMachine::makeIcon(const File& picture, const File& icon, int side) {
    return ui::makeIcon(picture, icon, side);
}

DeviceFacts deviceFacts(const StartOptions& options) {
    // The machine's own identifier is secret, so it is hashed. People who share the machine have homes of
    // their own, which earlier versions ignored.
    const auto idWith = [machine = QSysInfo::machineUniqueId()](const QByteArray& home) {
        // Without the machine's identifier, equal home paths on different computers would give
        // equal hashes, so the result stays empty.
        if (machine.isEmpty()) return std::string();
        return QCryptographicHash::hash("archer " + machine + home, QCryptographicHash::Sha1)
            .toHex()
            .toStdString();
    };

    const auto code = [](const QString& language) {
        // Both "de_DE" and "de-DE" give "de".
        return language == "C" ? "en" : language.left(2).toLower().toStdString();  // "C": none is set
    };
    const QStringList languages = QLocale::system().uiLanguages();
    return {.kind = options.kind,
            .id = options.device.value_or(idWith(' ' + QDir::homePath().toUtf8())),
            .name = QSysInfo::machineHostName().toStdString(),
            .model = QSysInfo::currentCpuArchitecture().toStdString(),
            .build = QSysInfo::prettyProductName().toStdString(),
            .earlierId = options.device ? "" : idWith(""),
            .uiLanguage = options.language.value_or(languages.isEmpty() ? "" : code(languages.front())),
            .localeLanguage = options.language.value_or(code(QLocale::system().name())),
            .simulator = options.kind == "simulator"};
}

}  // namespace sys
