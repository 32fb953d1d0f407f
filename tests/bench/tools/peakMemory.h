/*
 * Measures the peak memory of some work: forget the old peak, do the work, then read the new one.
 */
#pragma once

#include <malloc.h>

#include <fstream>
#include <string>

// The peak falls back to the current size, so freed memory is returned to the system first.
inline void forgetPeakMemory() {
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;
}

inline double memoryMb(const std::string& kind) {  // "VmRSS:" now, "VmHWM:" at the peak
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word && word != kind;) {
    }
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
}
