/*
 * Turns the addresses of the current calls into text with readable names, which each `Error` keeps
 * from the moment it is made.
 */
#include "base/Error.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <array>
#include <cstdlib>
#include <memory>

namespace {

// "program(_ZN4Loop3runEv+0x2a) [0x55…]" becomes "program(Loop::run()+0x2a) [0x55…]".
std::string readable(const std::string& line) {
    // Without a '(' `find` gives `npos`, and adding 1 wraps it to 0.
    const auto from = line.find('(') + 1;
    const auto to = line.find('+', from);
    if (from == 0 || to == std::string::npos) return line;
    return line.substr(0, from) + demangled(line.substr(from, to - from).c_str()) + line.substr(to);
}

}  // namespace

std::string demangled(const char* symbol) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr), &std::free);
    // Null when the symbol is no mangled C++ name; it then stays as it is.
    return name ? name.get() : symbol;
}

std::string stackTrace() {
    std::array<void*, 64> calls;
    const int count = backtrace(calls.data(), calls.size());
    const std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls.data(), count),
                                                             &std::free);
    std::string trace;
    // Starts at 1 to leave out `stackTrace` itself.
    for (int i = 1; lines && i < count; ++i) trace += readable(lines.get()[i]) + '\n';
    return trace;
}
