#pragma once

#include <stdexcept>
#include <string>

std::string stackTrace();
std::string demangled(const char* symbol);  // its name in the source: "Loop::run()"

// A programming error. Its text says what was tried, and with which values.
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
    std::string trace = stackTrace();
};

// Trouble that the archer can mend, such as a full disk. The loop shows its text, and the app goes on.
// It is no `Error`: code that catches an `Error` to skip a faulty record must not swallow this.
struct Mishap : std::runtime_error {
    using runtime_error::runtime_error;
};
