/*
 * Sends lines to the function in the options of the run, or to the standard error output if there
 * is no run or no such function.
 */
#include "base/log.h"

#include <cstdio>

#include "base/inside/RunInside.h"

void logAlways(std::string_view text) {
    const Run::Inside* run = Run::Inside::orNone();
    if (run && run->options.log) return run->options.log(text);
    const std::string line = std::string(text) + '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

void logOnce(const std::string& text) {
    // Without a run nothing remembers the text, so it is logged each time.
    Run::Inside* run = Run::Inside::orNone();
    if (!run || run->toldOnce.insert(text).second) logAlways(text);
}

void logit(std::string_view text) {
    if (debugEnabled()) logAlways(text);
}

bool debugEnabled() {
    const Run::Inside* run = Run::Inside::orNone();
    return run && run->options.debug;
}
