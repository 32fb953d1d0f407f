#pragma once

#include <array>
#include <optional>
#include <string>

#include "base/storage/files.h"

struct DeviceFacts {
    std::string kind{}, id{}, name{}, model{}, build{};  // kind: "ios", "android"; id may be empty
    std::string uiLanguage{}, localeLanguage{};          // codes: "es"
    bool simulator = false;
};

// What records and rules need to know of the machine, without a screen.
struct Machine {
    virtual const DeviceFacts& device() const = 0;
    virtual std::optional<std::string> secret(const std::string& name) const = 0;
    virtual void keepSecret(const std::string& name, std::optional<std::string>) = 0;  // none removes
    virtual bool keepsSecrets() const = 0;  // false: without a key service they last as long as the run
    virtual std::optional<std::array<int, 2>> pictureSize(const File&) const = 0;  // pixels, as shown upright
    virtual bool makeIcon(const File& picture, const File& icon, int side) = 0;    // fitted on black
    virtual ~Machine() = default;
};

Machine& machine();
