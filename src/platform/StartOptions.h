#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/geometry.h"

// What is not set follows from the computer.
struct StartOptions {
    std::string folder{};  // for all that the app writes; empty: the user's own folders
    std::string edition = "archer", kind = "ios";
    std::optional<std::string> language{};
    ui::Size window{320, 480};      // the screen in points, as phones state it
    std::optional<double> scale{};  // pixels of the picture per canvas unit
    std::optional<std::int64_t> epoch{};
    std::optional<unsigned> seed{};
    bool debug = false;
    std::string services{};               // a file whose keys are laid over the build settings
    std::optional<std::string> device{};  // its identifier
    std::string zone = "UTC";             // of a test device: "Europe/Paris"
};

namespace platform {

// Starts the program. The result owns all that it has made.
using Program = std::function<std::shared_ptr<void>(const StartOptions&)>;

}  // namespace platform
