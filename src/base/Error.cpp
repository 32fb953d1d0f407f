#include "base/Error.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <array>
#include <cstdlib>
#include <memory>

namespace {

using Freed = std::unique_ptr<char, decltype(&std::free)>;

// "program(_ZN4Loop3runEv+0x2a) [0x55…]" becomes "program(Loop::run()+0x2a) [0x55…]".
std::string readable(const std::string& line) {
    const auto from = line.find('(') + 1;
    const auto to = line.find('+', from);
    if (from == 0 || to == std::string::npos) return line;
    int status = 0;
    const Freed name(abi::__cxa_demangle(line.substr(from, to - from).c_str(), nullptr, nullptr, &status),
                     &std::free);
    return name ? line.substr(0, from) + name.get() + line.substr(to) : line;
}

}  // namespace

std::string stackTrace() {
    std::array<void*, 64> calls;
    const int count = backtrace(calls.data(), calls.size());
    const std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls.data(), count),
                                                             &std::free);
    std::string trace;
    for (int i = 1; lines && i < count; ++i) trace += readable(lines.get()[i]) + '\n';
    return trace;
}
