#pragma once

#include <array>
#include <optional>
#include <string>

#include "base/Signal.h"
#include "base/storage/files.h"

struct DeviceFacts {
    std::string kind{}, id{}, name{}, model{}, build{};  // kind: "ios", "android"; id may be empty
    std::string uiLanguage{}, localeLanguage{};          // codes: "es"
    bool simulator = false;
};

// Whether secrets outlast the run.
enum class SecretStore {
    Asked,  // it has yet to answer, and may be waiting for a password
    Open,
    Locked,  // whoever was asked for the password did not give it
    None,
};

// What records and rules need to know of the machine, without a screen.
struct Machine {
    virtual const DeviceFacts& device() const = 0;
    virtual SecretStore secretStore() const = 0;
    bool keepsSecrets() const { return secretStore() == SecretStore::Open; }
    virtual std::optional<std::string> secret(const std::string& name) const = 0;  // as far as it is known
    virtual void keepSecret(const std::string& name, std::optional<std::string>) = 0;  // none removes
    virtual std::optional<std::array<int, 2>> pictureSize(const File&) const = 0;  // pixels, as shown upright
    virtual bool makeIcon(const File& picture, const File& icon, int side) = 0;    // fitted on black
    virtual ~Machine() = default;
};

Machine& machine();

inline Signal<> secretsRead;  // the store was `Asked`, and has answered
