#pragma once

#include <functional>
#include <map>
#include <string>

#include "base/Machine.h"

struct StartOptions;

namespace sys {

// Answers from memory.
class KnownMachine final : public Machine {
public:
    using Secrets = std::map<std::string, std::string>;
    using Keep = std::function<void(const std::string& name, const std::optional<std::string>&)>;

    struct Kept {
        Secrets secrets{};
        Keep keep{};  // writes each change of a secret; without it secrets last as long as the run
    };

    // `read` is asked when the first secret is: it may take long.
    explicit KnownMachine(DeviceFacts, std::function<Kept()> read = {});

    const DeviceFacts& device() const override { return facts_; }
    std::optional<std::string> secret(const std::string& name) const override;
    void keepSecret(const std::string& name, std::optional<std::string>) override;
    bool keepsSecrets() const override { return bool(kept().keep); }
    void loseKeyService() { kept().keep = nullptr; }
    std::optional<std::array<int, 2>> pictureSize(const File&) const override;
    bool makeIcon(const File& picture, const File& icon, int side) override;

private:
    Kept& kept() const;

    DeviceFacts facts_;
    std::function<Kept()> read_;
    mutable std::optional<Kept> kept_;
};

// Of this computer, with the kind, the identifier and the language that the options ask for.
DeviceFacts deviceFacts(const StartOptions&);

}  // namespace sys
