#pragma once

#include <array>
#include <optional>
#include <string>

#include "base/Signal.h"
#include "base/storage/files.h"

struct DeviceFacts {
    std::string kind{}, id{}, name{}, model{}, build{};  // kind: "ios", "android"; id may be empty
    std::string earlierId{};                     // which earlier versions took for `id`; empty: the same
    std::string uiLanguage{}, localeLanguage{};  // codes: "es"
    bool simulator = false;
};

// The key service of the system, where passwords and keys outlast the run.
enum class SecretStore {
    Asked,  // it has not answered yet, and may be asking for its password
    Open,
    Locked,  // its password was not given
    None,    // there is no such service
};

// What records and rules need to know about the machine. `platform` implements it.
struct Machine {
    virtual const DeviceFacts& device() const = 0;
    virtual SecretStore secretStore() const = 0;
    bool keepsSecrets() const { return secretStore() == SecretStore::Open; }
    virtual std::optional<std::string> secret(const std::string& name) const = 0;  // none also while `Asked`
    virtual void keepSecret(const std::string& name, std::optional<std::string>) = 0;  // none: removes it
    virtual std::optional<std::array<int, 2>> pictureSize(const File&) const = 0;      // pixels, once upright
    virtual bool makeIcon(const File& picture, const File& icon, int side) = 0;        // with black margins
    virtual ~Machine() = default;
};

Machine& machine();

inline Signal<> secretsRead;  // the key service has answered
