#include "platform/inside/sys/KnownMachine.h"

#include <QCryptographicHash>
#include <QLocale>
#include <QSysInfo>

#include "platform/StartOptions.h"
#include "platform/inside/painting/pictureFiles.h"

namespace sys {

KnownMachine::KnownMachine(DeviceFacts facts, std::function<Kept()> read)
    : facts_(std::move(facts)), read_(std::move(read)) {}

KnownMachine::Kept& KnownMachine::kept() const {
    if (!kept_) kept_ = read_ ? read_() : Kept();
    return *kept_;
}

std::optional<std::string> KnownMachine::secret(const std::string& name) const {
    const Secrets& secrets = kept().secrets;
    const auto known = secrets.find(name);
    return known == secrets.end() ? std::nullopt : std::optional(known->second);
}

void KnownMachine::keepSecret(const std::string& name, std::optional<std::string> value) {
    if (value == secret(name)) return;
    Kept& kept = this->kept();
    kept.secrets.erase(name);
    if (value) kept.secrets[name] = *value;
    if (kept.keep) kept.keep(name, value);
}

std::optional<std::array<int, 2>> KnownMachine::pictureSize(const File& file) const {
    return ui::pictureSize(file);
}
bool KnownMachine::makeIcon(const File& picture, const File& icon, int side) {
    return ui::makeIcon(picture, icon, side);
}

DeviceFacts deviceFacts(const StartOptions& options) {
    // The identifier of the machine itself is not to be given away.
    QCryptographicHash id(QCryptographicHash::Sha1);
    id.addData("archer ");
    id.addData(QSysInfo::machineUniqueId());

    const auto code = [](const QString& language) {
        return language == "C" ? "en" : language.left(2).toLower().toStdString();  // "C": none is set
    };
    const QStringList languages = QLocale::system().uiLanguages();
    return {.kind = options.kind,
            .id = options.device.value_or(
                QSysInfo::machineUniqueId().isEmpty() ? "" : id.result().toHex().toStdString()),
            .name = QSysInfo::machineHostName().toStdString(),
            .model = QSysInfo::currentCpuArchitecture().toStdString(),
            .build = QSysInfo::prettyProductName().toStdString(),
            .uiLanguage = options.language.value_or(languages.isEmpty() ? "" : code(languages.front())),
            .localeLanguage = options.language.value_or(code(QLocale::system().name())),
            .simulator = options.kind == "simulator"};
}

}  // namespace sys
