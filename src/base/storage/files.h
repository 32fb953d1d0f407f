#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class Folder { Resources, Documents, Temporary };

// A file by its path within a folder. An absolute path, or one that leaves the folder, is refused.
struct File {
    std::string path{};
    Folder in = Folder::Resources;
    bool operator==(const File&) const = default;
};

// For a missing file the answer is none or false; only `copyFile` throws. Writing and renaming replace the
// target in one step, so nobody ever reads half a file.
namespace utilsFile {
bool fileExists(const File&);
bool folderExists(const File&);
bool createFolder(const File&);  // its parent folder must exist
std::optional<std::int64_t> fileSize(const File&);
std::optional<std::int64_t> fileModifyDate(const File&);  // seconds since 1970

std::optional<std::string> readFile(const File&);
std::optional<std::vector<std::string>> readFileLines(const File&);
bool overwriteFile(const File&, std::string_view content);
std::optional<std::string> imageFileToString(const File&);     // as Base64
bool stringToImageFile(std::string_view base64, const File&);  // false: `errno` tells why

bool rename(const File&, const std::string& newPath);  // within its folder
bool copyFile(const File& from, const File& to);       // false: `errno` tells why
void fileRemove(const File&);
bool deleteVolume(const File& folder);  // with all that is in it
void touch(const File&);
void setModifyDate(const File&, std::int64_t);

std::vector<std::string> list(const File& folder);  // the names of its files and folders, sorted
bool staysInside(const std::string& path);          // relative, and never leads out of its folder
std::string path(const File&);  // the full path, for libraries that open files themselves; empty: refused
}  // namespace utilsFile
