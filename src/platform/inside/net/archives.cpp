/*
 * Packs one regular file into a new zip archive, and unpacks an archive into a folder that must
 * not exist yet. Unpacking goes into a folder with the suffix ".unfinished", renamed after the
 * last entry, so the target appears complete or not at all. One budget of bytes is passed by
 * reference from entry to entry, so the limit holds for their sum.
 */
#include "platform/inside/net/parts.h"

#include <sys/stat.h>
#include <zip.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <memory>

#include "base/storage/files.h"

namespace fs = std::filesystem;

namespace {

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using Entry = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

// Null on failure. Destroying the result discards pending changes, so an archive is written only
// by an explicit zip_close.
Archive open(const std::string& path, int how) {
    return {zip_open(path.c_str(), how, nullptr), zip_discard};
}

bool isFolder(const fs::path& name) {  // folders are made with their files
    return !name.has_filename();
}

// Only archives made on Unix tell the kind of an entry.
bool isRegular(zip_t* archive, zip_uint64_t index) {
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    if (zip_file_get_external_attributes(archive, index, 0, &system, &attributes)) return false;
    // The upper 16 bits are the Unix mode: 0x81A4 is octal 100644, a regular file, while a
    // symbolic link has other type bits and is refused.
    const mode_t kind = (attributes >> 16) & S_IFMT;
    return system != ZIP_OPSYS_UNIX || !kind || kind == S_IFREG;
}

// False: damaged, too large or the disk is full. `room` shrinks by what was written.
bool unpack(zip_t* archive, zip_uint64_t index, const fs::path& target, std::uint64_t& room) {
    const Entry entry(zip_fopen_index(archive, index, 0), zip_fclose);
    std::error_code error;
    fs::create_directories(target.parent_path(), error);
    // Nothing is overwritten: a second entry of the same name fails the whole archive.
    if (!entry || error || fs::exists(target, error)) return false;
    std::ofstream file(target, std::ios::binary);
    std::array<char, 65536> block;
    zip_int64_t size;
    while ((size = zip_fread(entry.get(), block.data(), block.size())) > 0) {
        // Checked before the write, by the bytes really unpacked and not by the size that the
        // entry states.
        if (std::uint64_t(size) > room || !file.write(block.data(), size)) return false;
        room -= size;
    }
    file.close();
    // A size of 0 is the regular end, -1 an error. Closing flushes the rest, so a full disk may
    // show only now.
    return !size && file;
}

std::optional<std::vector<std::string>> unpackAll(const std::string& path, const fs::path& folder,
                                                  std::uint64_t room) {
    const Archive archive = open(path, ZIP_RDONLY);
    if (!archive) return {};
    std::vector<std::string> names;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        const char* name = zip_get_name(archive.get(), i, 0);
        if (!name) return {};
        // Skipped entries are no failure, but they are missing from the names returned.
        if (!utilsFile::staysInside(name) || isFolder(name) || !isRegular(archive.get(), i)) continue;
        if (!unpack(archive.get(), i, folder / name, room)) return {};
        names.emplace_back(name);
    }
    return names;
}

}  // namespace

bool net::zipFile(const std::string& source, const std::string& path) {
    std::error_code error;
    if (!fs::is_regular_file(source, error)) return false;
    Archive archive = open(path, ZIP_CREATE | ZIP_TRUNCATE);
    if (!archive) return false;
    zip_source_t* content = zip_source_file(archive.get(), source.c_str(), 0, -1);
    const std::string name = fs::path(source).filename().string();
    if (!content) return false;
    if (zip_file_add(archive.get(), name.c_str(), content, ZIP_FL_ENC_UTF_8) < 0) {
        // The archive takes over the source only if adding it succeeds.
        zip_source_free(content);
        return false;
    }
    if (zip_close(archive.get())) return false;  // writes a file beside the target, then renames it
    // A successful close has freed the handle, so the deleter must not run. After a failed one it
    // still has to.
    archive.release();
    return true;
}

std::optional<std::vector<std::string>> net::unzipInto(const std::string& folder, const std::string& archive,
                                                       std::uint64_t limit) {
    const fs::path unfinished = folder + ".unfinished";
    std::error_code error;
    if (folder.empty() || fs::exists(folder, error)) return {};
    fs::remove_all(unfinished, error);  // left by a run that was killed
    if (!fs::create_directory(unfinished, error)) return {};
    auto names = unpackAll(archive, unfinished, limit);
    if (names) fs::rename(unfinished, folder, error);
    if (names && !error) return names;
    fs::remove_all(unfinished, error);
    return {};
}
