#pragma once

#include <nlohmann/json.hpp>

#include "platform/test/Device.h"

// The whole app on a device, with its splash gone.
struct Started : test::Device {
    explicit Started(StartOptions options = {}) : Device(std::move(options)) {
        start();
        advance(1000);
    }
};
