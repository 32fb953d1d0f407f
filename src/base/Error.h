#pragma once

#include <stdexcept>
#include <string>

std::string stackTrace();

// An error of ours: thrown with what was tried and with which values.
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
    std::string trace = stackTrace();
};
