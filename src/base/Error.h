#pragma once

#include <stdexcept>
#include <string>

std::string stackTrace();
std::string demangled(const char* symbol);  // as the source calls it: "Loop::run()"

// An error of ours: thrown with what was tried and with which values.
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
    std::string trace = stackTrace();
};

// What the archer can mend, said in the archer's words: a full disk. The loop shows it, and the app goes on.
// It is no `Error`, so that whoever passes over a faulty record does not pass over this.
struct Mishap : std::runtime_error {
    using runtime_error::runtime_error;
};
