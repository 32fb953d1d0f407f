#pragma once

#include <functional>
#include <map>
#include <string>

#include "base/Machine.h"

struct StartOptions;

namespace sys {

// Keeps all answers in memory.
class KnownMachine final : public Machine {
public:
    using Secrets = std::map<std::string, std::string>;

    struct Kept {
        SecretStore store = SecretStore::None;
        Secrets secrets{};
        std::function<void(const std::string& name, const std::optional<std::string>&)> keep{};  // while open
    };
    KnownMachine(DeviceFacts, Kept);

    // To be called when the store has answered. Secrets that were kept meanwhile go there now.
    void take(Kept);

    const DeviceFacts& device() const override { return facts_; }
    SecretStore secretStore() const override { return kept_.store; }
    std::optional<std::string> secret(const std::string& name) const override;
    void keepSecret(const std::string& name, std::optional<std::string>) override;
    void loseKeyService() { kept_.store = SecretStore::None; }
    std::optional<std::array<int, 2>> pictureSize(const File&) const override;
    bool makeIcon(const File& picture, const File& icon, int side) override;

private:
    DeviceFacts facts_;
    Kept kept_;
    std::map<std::string, std::optional<std::string>> meanwhile_;
};

// Describes this computer, with the kind, the identifier and the language that the options ask for.
DeviceFacts deviceFacts(const StartOptions&);

}  // namespace sys
