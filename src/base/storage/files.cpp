/*
 * Reads, writes, copies, dates and deletes files that are named by a folder and a relative path.
 * `path` turns such a name into a full path, or into an empty one if it refuses the name;
 * `pathToWrite` also refuses resources and empty names. An empty path then fails in the system
 * call or is caught before it. Contents pass through `readWhole` and `replaceWhole`. Failures are
 * explained by `errno`, so it has to survive until it is logged or the caller reads it.
 */
#include "base/storage/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "base/Error.h"
#include "base/inside/RunInside.h"
#include "base/inside/wholeFile.h"
#include "base/log.h"
#include "base/text/utilsBase64.h"

namespace fs = std::filesystem;

namespace {

const std::string& folderOf(const File& file) {
    const RunOptions& folders = Run::Inside::get().options;
    switch (file.in) {
        case Folder::Documents:
            return folders.documents;
        case Folder::Temporary:
            return folders.temporary;
        case Folder::Resources:
            break;
    }
    return folders.resources;
}

// Empty for resources: they are shipped with the app, and only read.
std::string pathToWrite(const File& file) {
    // An empty name would mean the folder itself, which must not be replaced or deleted. `errno`
    // is set by hand because no system call has failed here, yet callers report it through
    // `reason`.
    if (file.in != Folder::Resources && !file.path.empty()) return utilsFile::path(file);
    errno = EACCES;
    return "";
}

std::string reason() {
    return std::strerror(errno);
}

std::optional<struct stat> statusOf(const File& file) {
    struct stat status;
    // `stat` follows symbolic links, so a link to a regular file counts as one; folders and
    // devices do not.
    if (stat(utilsFile::path(file).c_str(), &status) != 0 || !S_ISREG(status.st_mode)) return {};
    return status;
}

bool copyBytes(const std::string& from, const std::string& to) {
    std::ifstream source(from, std::ios::binary);
    std::ofstream target(to, std::ios::binary);
    if (!target) {
        logit("writeFileName open error!");
        return false;
    }
    std::array<char, 1 << 16> part;
    // The last block is usually short: `read` then sets the fail bit, but `gcount` still tells how
    // many bytes came. So the loop goes by the count, not by the state of the stream: 70000 bytes
    // come as 65536 and 4464.
    while (source.read(part.data(), part.size()), source.gcount() > 0)
        target.write(part.data(), source.gcount());
    // Closing flushes the buffer, so a full disk may show only now. The checks of `target` have to
    // come after it.
    target.close();
    if (source.bad()) logit("read error!");
    if (target.fail()) logit("write error!");
    return !source.bad() && !target.fail();
}

}  // namespace

namespace utilsFile {

bool staysInside(const std::string& name) {
    const fs::path path = name;
    // Whole parts of the path are compared: "a/../b" is refused, "a..b" is not. A zero byte would
    // cut the name short in the C functions.
    return !path.is_absolute() && std::find(path.begin(), path.end(), "..") == path.end() &&
           name.find('\0') == std::string::npos;
}

// Some names come from the service, so none may lead out of its folder.
std::string path(const File& file) {
    const std::string& folder = folderOf(file);
    // The check has to come before joining, since `/` drops the folder when its right side is an
    // absolute path.
    if (staysInside(file.path) && !folder.empty()) return (fs::path(folder) / file.path).string();
    errno = EACCES;
    return "";
}

bool fileExists(const File& file) {
    return statusOf(file) && access(path(file).c_str(), R_OK) == 0;
}

bool folderExists(const File& file) {
    std::error_code ignored;
    return fs::is_directory(path(file), ignored);
}

bool createFolder(const File& file) {
    // A folder that is there already counts as success. The umask of the process narrows the mode
    // 0777.
    return folderExists(file) || mkdir(pathToWrite(file).c_str(), 0777) == 0;
}

std::optional<std::int64_t> fileSize(const File& file) {
    const auto status = statusOf(file);
    return status ? std::optional<std::int64_t>(status->st_size) : std::nullopt;
}

std::optional<std::int64_t> fileModifyDate(const File& file) {
    const auto status = statusOf(file);
    return status ? std::optional<std::int64_t>(status->st_mtime) : std::nullopt;
}

std::optional<std::string> readFile(const File& file) {
    auto content = readWhole(path(file));
    if (!content) logAlways("Reason open failed: " + file.path + ": " + reason());
    return content;
}

std::optional<std::vector<std::string>> readFileLines(const File& file) {
    const auto content = readFile(file);
    if (!content) return {};
    std::vector<std::string> lines;
    for (std::size_t from = 0; from < content->size();) {
        // After the last line break `find` gives `npos`, which `min` turns into the end of the
        // text. "a\n\nb" gives "a", "" and "b"; a line break at the very end adds no empty line,
        // and a "\r" stays in its line.
        const std::size_t end = std::min(content->find('\n', from), content->size());
        lines.push_back(content->substr(from, end - from));
        from = end + 1;
    }
    return lines;
}

bool overwriteFile(const File& file, std::string_view content) {
    const std::string target = pathToWrite(file);
    return !target.empty() && replaceWhole(target, content);
}

std::optional<std::string> imageFileToString(const File& file) {
    const auto content = readWhole(path(file));
    if (content) return utilsBase64::enc(*content);
    logit("Unable to open file: " + file.path + ": " + reason());
    return {};
}

bool stringToImageFile(std::string_view base64, const File& file) {
    if (overwriteFile(file, utilsBase64::dec(base64))) return true;
    // Logging may change `errno`, which the caller reads after a false.
    const int cause = errno;
    logit("Unable to open file: " + file.path + ": " + reason());
    errno = cause;
    return false;
}

bool rename(const File& file, const std::string& newPath) {
    const std::string from = pathToWrite(file), to = pathToWrite({newPath, file.in});
    if (!from.empty() && !to.empty() && std::rename(from.c_str(), to.c_str()) == 0) return true;
    logAlways("file not renamed: " + file.path + " to " + newPath + ": " + reason());
    return false;
}

bool copyFile(const File& from, const File& to) {
    if (!fileExists(from)) throw Error("Attempting to copy file that does not exist: " + from.path);
    const std::string source = path(from), target = pathToWrite(to);
    // `copyBytes` writes to the path that `replaceWhole` hands it, not to the target itself.
    const bool isCopied = !target.empty() && replaceWhole(target, [&](const std::string& fresh) {
        return copyBytes(source, fresh);
    });
    const int cause = errno;
    logit(std::string("CopyFile complete results: ") + (isCopied ? "true" : "false"));
    errno = cause;
    return isCopied;
}

void fileRemove(const File& file) {
    // `std::remove` would delete an empty folder too, so anything but a regular file is passed
    // over.
    if (statusOf(file)) std::remove(pathToWrite(file).c_str());
}

bool deleteVolume(const File& folder) {
    const std::string path = pathToWrite(folder);
    // `remove_all` reports no error for a missing folder and would also delete a plain file; both
    // give false here.
    if (path.empty() || !folderExists(folder)) return false;
    std::error_code failed;
    fs::remove_all(path, failed);
    if (failed) logAlways("Error removing directory: " + path + ":" + failed.message());
    return !failed;
}

void touch(const File& file) {
    if (statusOf(file)) utimensat(AT_FDCWD, pathToWrite(file).c_str(), nullptr, 0);
}

void setModifyDate(const File& file, std::int64_t date) {
    // The first entry is the access time, which `UTIME_OMIT` leaves as it is; the second is the
    // modification time.
    const timespec times[] = {{.tv_sec = 0, .tv_nsec = UTIME_OMIT}, {.tv_sec = date, .tv_nsec = 0}};
    if (statusOf(file)) utimensat(AT_FDCWD, pathToWrite(file).c_str(), times, 0);
}

std::vector<std::string> list(const File& folder) {
    std::vector<std::string> names;
    std::error_code ignored;
    // With the error code, a folder that cannot be opened gives an empty list instead of an
    // exception. The system returns entries in no fixed order, hence the sort.
    for (const auto& entry : fs::directory_iterator(path(folder), ignored))
        names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

}  // namespace utilsFile
