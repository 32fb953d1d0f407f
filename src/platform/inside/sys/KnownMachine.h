#pragma once

#include <functional>
#include <map>
#include <string>

#include "base/Machine.h"

struct StartOptions;

namespace sys {

// Answers from memory: facts and secrets are read before the program starts.
class KnownMachine final : public Machine {
public:
    using Secrets = std::map<std::string, std::string>;
    using Keep = std::function<void(const std::string& name, const std::optional<std::string>&)>;

    // `keep` writes each change of a secret; without it secrets last as long as the run.
    explicit KnownMachine(DeviceFacts, Secrets = {}, Keep = {});

    const DeviceFacts& device() const override { return facts_; }
    std::optional<std::string> secret(const std::string& name) const override;
    void keepSecret(const std::string& name, std::optional<std::string>) override;
    bool keepsSecrets() const override { return bool(keep_); }
    void loseKeyService() { keep_ = nullptr; }
    std::optional<std::array<int, 2>> pictureSize(const File&) const override;
    bool makeIcon(const File& picture, const File& icon, int side) override;

private:
    DeviceFacts facts_;
    Secrets secrets_;
    Keep keep_;
};

// Of this computer, with the kind, the identifier and the language that the options ask for.
DeviceFacts deviceFacts(const StartOptions&);

}  // namespace sys
