/*
 * Reads and replaces whole files. A replacement is written beside the old file, flushed to the
 * disk and only then renamed over it, so the old content stays until the new one is complete.
 */
#include "base/inside/wholeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <fstream>

namespace {

bool flushToDisk(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return false;
    const bool isFlushed = fsync(file) == 0;
    close(file);
    return isFlushed;
}

}  // namespace

std::optional<std::string> readWhole(const std::string& path) {
    std::error_code failed;
    const auto size = std::filesystem::file_size(path, failed);
    errno = failed.value();
    std::ifstream file;
    if (!failed) file.open(path, std::ios::binary);
    // An empty file gives an empty string; only a failure gives none.
    if (!file.is_open()) return {};
    std::string content(size, '\0');
    file.read(content.data(), std::streamsize(size));
    // The file may have become shorter since its size was taken. Such a short read sets `fail` but
    // not `bad`, so it still counts as a success.
    content.resize(std::size_t(file.gcount()));
    return file.bad() ? std::nullopt : std::optional(std::move(content));
}

bool replaceWhole(const std::string& path, const std::function<bool(const std::string&)>& fill) {
    const std::string fresh = path + ".new";
    if (fill(fresh) && flushToDisk(fresh) && std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    // `remove` may change `errno`, which has to tell the caller why the replacement failed.
    const int reason = errno;
    std::remove(fresh.c_str());
    errno = reason;
    return false;
}

bool replaceWhole(const std::string& path, std::string_view content) {
    return replaceWhole(path, [content](const std::string& fresh) {
        std::ofstream file(fresh, std::ios::binary);
        file.write(content.data(), std::streamsize(content.size()));
        // Buffered bytes may be written only now, so a full disk can show as late as this; `fail`
        // is asked afterwards.
        file.close();
        return !file.fail();
    });
}
