/*
 * Keeps rows of pictures and videos in step with the files that belong to them. Paths are not
 * stored but built from a row's type and uuid, so a uuid is enough to find or delete the files.
 * Loaded lists can then pass one of two checks: one only leaves rows out, the other also deletes
 * rows whose file is gone for good. Pictures from the service, whether in a synchronised record or
 * in answer to a request, take one path that tests them beside their destination before anything
 * is replaced.
 */
#include "model/journal/XLogicMedia.h"

#include <algorithm>
#include <cerrno>
#include <nlohmann/json.hpp>

#include "base/Machine.h"
#include "base/appConstants.h"
#include "base/edition.h"
#include "base/text/shownNumber.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/XLogicSyslog.h"
#include "data/keepDates.h"
#include "data/settings/Setting.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/ServerLink.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverTime.h"
#include "data/sync/utilsCloudState.h"
#include "model/inside/storable.h"

namespace {

using List = XLogicMedia::List;

constexpr int iconPixels = 180;  // shown at a size of 60 units, which can have three pixels each
constexpr std::int64_t mostPixels = 50'000'000;  // even a small file could need more memory
// While this is true, `validOf` deletes no row for a missing file.
const Setting<bool> filesAreExpected{"mediaFilesExpected", false};

// A file name is prefix, uuid and ending, such as "image", the uuid and ".jpg". Changing one of
// these parts would orphan the files that devices already have.
struct FileKind {
    const char *folder, *prefix, *ending;

    std::string name(const Uuid& uuid) const { return prefix + std::string(uuid.text()) + ending; }
    File file(const Uuid& uuid, Folder in = Folder::Documents) const {
        return {folder + ('/' + name(uuid)), in};
    }
};
struct FileKinds {
    FileKind main, icon;
};
// clang-format off
constexpr FileKinds
    pictures{{gMediaDirectoryPictures, "image", ".jpg"}, {gMediaDirectoryPictures, "icon", ".jpg"}},
    videos  {{gMediaDirectoryVideos,   "movie", ".mov"}, {gMediaDirectoryVideos,   "icon", ".jpg"}};
// clang-format on

const FileKinds& filesOf(XEnumMediaType type) {
    // Everything that is not a video is treated as a picture.
    return type == XEnumMediaType::VIDEO ? videos : pictures;
}

// The condition becomes part of the SQL text, so values belong in `params`. The rowid decides
// between rows of the same second, which keeps the order stable.
List oldestFirst(const std::string& where, Params params = {}) {
    return load<XLogicMedia>(where + " ORDER BY created_at, rowid", params, Sharing::Shared);
}

List newestFirst(const std::string& column, const std::optional<Uuid>& value, std::optional<int> limit) {
    // Without a limit -1 is bound, which SQLite takes as no limit.
    return load<XLogicMedia>(column + "=:value ORDER BY created_at DESC, rowid DESC LIMIT :limit",
                             {{"value", value}, {"limit", limit.value_or(-1)}}, Sharing::Shared);
}

// Faster than `validOf` for many: lists the folders once, and deletes no rows.
List validOfMany(List all) {
    // The lists must be sorted, because the names are looked up with a binary search.
    const auto pictureNames = utilsFile::list({pictures.main.folder, Folder::Documents});
    const auto videoNames = utilsFile::list({videos.main.folder, Folder::Documents});
    std::erase_if(all, [&](const Ptr<XLogicMedia>& media) {
        const auto& names = media->mediaTypeEnum == XEnumMediaType::VIDEO ? videoNames : pictureNames;
        const auto isThere = [&names](const std::string& name) {
            return std::ranges::binary_search(names, name);
        };
        // The order matters: an icon is only attempted if the main file is there, and only if none
        // exists yet.
        return !isThere(media->getFileName()) ||
               !(isThere(media->getIconFileName()) || media->saveImageIcon());
    });
    return all;
}

// Replaces the file only if the service has sent a real picture. false: `errno` tells whether it had no room.
bool receivePicture(const std::string& serializedImage, const File& file) {
    // Both side files lie in the folder of the destination, so the rename stays within one folder
    // and readers of the old file never meet a half-written one.
    const File received{file.path + ".part", file.in}, trial{file.path + ".trial", file.in};
    const auto isPicture = [&] {
        const auto size = machine().pictureSize(received);
        // Multiplied in 64 bits, since 50,000 x 50,000 would overflow an int. A picture of 8000 x
        // 6000 has 48 million pixels and passes, one of 10,000 x 6000 has 60 million and is
        // refused before it is decoded for the trial icon.
        return size && std::int64_t((*size)[0]) * (*size)[1] <= mostPixels &&
               machine().makeIcon(received, trial, iconPixels);  // which reads more than the header
    };
    // Cleared first, so that a refusal for size or content is not mistaken for an earlier full
    // disk.
    errno = 0;
    // The cheap tests come first, and the rename happens only after all others have passed. Until
    // then an existing picture is untouched.
    const bool isTaken = serializedImage.size() <= appConstants::maxImageSerializedSize &&
                         utilsFile::stringToImageFile(serializedImage, received) && isPicture() &&
                         utilsFile::rename(received, file.path);
    // Removing the side files can change `errno`, so the reason is kept across it. After a success
    // the received file has already been renamed, and only the trial icon is left to remove.
    const int reason = errno;
    for (const File& side : {received, trial}) utilsFile::fileRemove(side);
    errno = reason;
    return isTaken;
}

}  // namespace

Ptr<XLogicMedia> XLogicMedia::createNewMediaPicture(const std::optional<Uuid>& archerUUID,
                                                    XEnumMediaSubjectType subject,
                                                    const std::optional<Uuid>& owningRecordUUID) {
    const auto media = create<XLogicMedia>();
    // Set here rather than on saving, because the caller needs it for the paths of the files it
    // writes first.
    media->uuid = utilsUUID::getUUID();
    media->archerUUID = archerUUID;
    media->mediaSubjectTypeEnum = subject;
    media->owningRecordUUID = owningRecordUUID;
    return media;
}

List XLogicMedia::fetchAllMedia() {
    // Takes the check that deletes nothing, as does the list for an archer.
    return validOfMany(oldestFirst("1"));
}

List XLogicMedia::fetchMediaForArcher(const Uuid& archerUUID) {
    return validOfMany(oldestFirst("archerUUID=:archer", {{"archer", archerUUID}}));
}

List XLogicMedia::fetchMediaItemsForOwningObject(const Uuid& owningRecordUUID) {
    return validOf(oldestFirst("owningRecordUUID=:record", {{"record", owningRecordUUID}}));
}

List XLogicMedia::fetchImagesOwnedByUser(const Uuid& userUUID, bool autoPurge, std::optional<int> limit) {
    // The limit applies before the files are checked. With a limit of 5 and two invalid rows among
    // the newest five, three are returned, not the next older ones.
    List all = newestFirst("ownerUUID", userUUID, limit);
    // Unchecked rows are returned here, including those without a file. `awaitMissingPictures`
    // depends on that.
    if (!autoPurge) return all;
    all = validOf(std::move(all));
    std::erase_if(all, [](const Ptr<XLogicMedia>& media) { return !media->hasPicture(); });
    return all;
}

Ptr<XLogicMedia> XLogicMedia::fetchNewestMediaItemForOwningObject(
    const std::optional<Uuid>& owningRecordUUID) {
    return firstOf(validOf(newestFirst("owningRecordUUID", owningRecordUUID, 1)));
}

List XLogicMedia::validOf(List all) {
    List valid;
    for (auto& media : all) {
        // A row without its main file is left out in any case, and deleted unless the file may
        // still come. If only the icon is missing and cannot be made, the row is left out but
        // stays in the database.
        if (!utilsFile::fileExists(media->getPath())) {
            if (!media->areFilesOnTheirWay()) media->erase();
        } else if (media->isValid() || media->saveImageIcon()) {
            valid.push_back(std::move(media));
        }
    }
    return valid;
}

// Such rows must not be deleted: that would delete the picture in the service and on all other devices.
bool XLogicMedia::areFilesOnTheirWay() const {
    // A row with `serverUpdateSeconds` counts as known to the service, even if its cloud state
    // says otherwise.
    const bool isInTheCloud = cloudStateTypeEnum == XEnumCloudStateType::CLOUD_ONLY ||
                              db().row(table(), uuid).contains("serverUpdateSeconds");
    return isInTheCloud || isLocked() || filesAreExpected.get();
}

void XLogicMedia::expectFiles(bool areOnTheirWay) {
    filesAreExpected.set(areOnTheirWay);
}

bool XLogicMedia::doesMediaExistForRecord(const Uuid& owningRecordUUID) {
    // Looks at rows only, not at files.
    return doesQueryHaveResult("SELECT 1 FROM media WHERE owningRecordUUID=:record",
                               {{"record", owningRecordUUID}});
}

void XLogicMedia::deleteMediaForObjectUUID(const Uuid& owningRecordUUID) {
    deleteAssociatedMediaFiles(owningRecordUUID);
}

File XLogicMedia::pictureFile(const Uuid& uuid, Folder in) {
    return pictures.main.file(uuid, in);
}

std::optional<File> XLogicMedia::findImage(const Uuid& uuid) {
    // The documents take precedence over a temporary copy. Only the name of a picture is tried, so
    // the uuid of a video finds nothing.
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        if (const File file = pictureFile(uuid, in); utilsFile::fileExists(file)) return file;
    return {};
}

std::optional<File> XLogicMedia::getOrRequestImage(const std::optional<Uuid>& uuid, Scope& asker,
                                                   std::function<void(const File&)> arrived) {
    if (!uuid) return {};
    if (const auto file = findImage(*uuid)) return file;
    // Without the cloud or a connection nothing is requested, and `arrived` will not be called for
    // this attempt.
    if (!gCloudEnabled || !utilsCloudState::fetchIsDeviceConnectedAndAvailable()) return {};

    // Stored even if the asker no longer exists.
    const auto store = [copy = pictureFile(*uuid, Folder::Temporary),
                        tell = asker.guard(std::move(arrived))](const Json& reply) {
        // A reply without this member, or with something other than text in it, is dropped before
        // it is read.
        const Json::json_pointer picture("/image/serializedImage");
        if (!reply.contains(picture) || !reply[picture].is_string()) return;
        // The copy goes to the temporary folder, where the next `findImage` finds it. If it is
        // refused, the asker hears nothing and keeps its placeholder.
        if (!receivePicture(reply[picture].get<std::string>(), copy)) return;
        tell(copy);
    };
    const auto keepPlaceholder = [](const Json*) { return true; };  // without a message to the archer
    // The request belongs to the scope of the app, while `asker` guards only the callback.
    server().fetchImage(*uuid, {appScope(), {.ok = store, .failed = keepPlaceholder}});
    return {};
}

Ptr<XLogicMedia> XLogicMedia::createOrUpdate(const Json& serverRecord) {
    const auto received = storable<XLogicMedia>(serverRecord, {"ownerUUID", "mediaType"});
    if (!received) return nullptr;
    // A known uuid updates its row in place, so receiving a record twice makes no second row.
    auto media = fetch<XLogicMedia>(received->uuid);
    if (!media) media = create<XLogicMedia>();

    // The fields and the version of the service are stored together, so a row cannot have new
    // contents under an old version.
    Transaction transaction;
    media->takeFields(serverRecord);
    media->store(Origin::Service);
    media->setServerUpdateSeconds(received->serverUpdateSeconds);
    transaction.commit();

    // For a video no file is written or drawn here.
    if (media->mediaTypeEnum == XEnumMediaType::PICTURE)
        media->storePicture(member<std::string>(serverRecord, "serializedImage"));
    return media;
}

// A full disk undoes the whole batch, which the service then sends again. Any other failure would only come
// again, too.
void XLogicMedia::storePicture(const std::optional<std::string>& serializedImage) const {
    // If the new picture is refused, a file that is already there stays.
    if (serializedImage && !receivePicture(*serializedImage, getPath())) {
        if (errno == ENOSPC || errno == EDQUOT) throw data::DiskIsFull(tr("xlDatabase_diskFull"));
        XLogicSyslog::warning("Unable to take the picture that came for " + getPath().path);
    }
    // Something is drawn only if there is still no file at all. `hasPicture` can later tell it
    // from the real one by its size.
    if (!utilsFile::fileExists(getPath()) && drawMissingPicture) drawMissingPicture(*this);
    saveImageIcon();
}

// Any version that the service has of these rows is newer then.
void XLogicMedia::awaitMissingPictures() {
    keepDates([] {
        // Must not purge, because that could delete the very rows whose pictures are awaited.
        for (const auto& media : fetchImagesOwnedByUser(db().currentUserUUID, false))
            if (!media->hasPicture()) media->setServerUpdateSeconds(data::olderThanAnyVersion);
    });
}

void XLogicMedia::prepMediaDAOForSerialization(Json& row) {
    const File file = pictureFile(SqlValue::ofMember(row.at("uuid")).as<Uuid>());
    // A missing file counts as 0 bytes and so passes the limit below.
    const std::size_t bytes = utilsFile::fileSize(file).value_or(0);
    if (bytes > appConstants::maxImageFileSize)
        return XLogicSyslog::warning("Media item too large sending media without image: " + file.path +
                                     "  size: " + std::to_string(bytes));
    // As text, each started group of three bytes takes four characters: 10 bytes become 16. This
    // ensures that `receivePicture` does not refuse for its length what is sent here.
    static_assert((appConstants::maxImageFileSize + 2) / 3 * 4 <= appConstants::maxImageSerializedSize);

    // A file of 12,000 bytes in a row that says 80,000 is a drawing and is not sent, or it would
    // replace the real picture elsewhere. A row without a size is treated the same way.
    const bool isDrawn = std::int64_t(bytes) != member<std::int64_t>(row, "size");  // in its place
    if (auto text = !isDrawn ? utilsFile::imageFileToString(file) : std::nullopt)
        row["serializedImage"] = std::move(*text);
    else
        XLogicSyslog::warning("Media item without associated Image (image file not found): " + file.path);
}

void XLogicMedia::deleteMediaFiles(const Uuid& uuid) {
    Transaction transaction;
    // The files go only after the commit, since a rollback could bring back the row but not them.
    transaction.afterCommit([uuid] {
        // The uuid does not tell the type, so the names of both types are tried, and most of them
        // will not exist.
        for (const FileKind& kind : {pictures.main, pictures.icon, videos.main, videos.icon})
            utilsFile::fileRemove(kind.file(uuid));
    });
    transaction.commit();
}

void XLogicMedia::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("owningRecordUUID", owningRecordUUID, Once);
    column("mediaType", mediaTypeEnum, Once);
    column("cloudStateType", cloudStateTypeEnum);
    column("mediaSubjectType", mediaSubjectTypeEnum);
    column("cloudURL", cloudURL);
    column("cloudIconURL", cloudIconURL);
    column("width", width, Once);
    column("height", height, Once);
    column("size", size, Once);
    column("created_at", created_at, Never);
}

void XLogicMedia::written(RowAction action) {
    // Gives the object its date on insertion, without loading the row again. An update leaves it
    // as it is.
    if (action == RowAction::Insert) created_at = Clock::epoch();
}

void XLogicMedia::erase() {
    if (isReadOnly || uuid.isEmpty()) return;
    // Joins the row and its files: if deleting the row fails, the files stay as well.
    Transaction transaction;
    deleteMediaFiles(uuid);
    XLogicSyncable::erase();
    transaction.commit();
}

File XLogicMedia::getPath() const {
    // Depends on the type and the uuid, so changing either in memory makes the object point to
    // other files.
    return filesOf(mediaTypeEnum).main.file(uuid);
}

File XLogicMedia::getIconPath() const {
    return filesOf(mediaTypeEnum).icon.file(uuid);
}

std::string XLogicMedia::getFileName() const {
    return filesOf(mediaTypeEnum).main.name(uuid);
}

std::string XLogicMedia::getIconFileName() const {
    return filesOf(mediaTypeEnum).icon.name(uuid);
}

bool XLogicMedia::isValid() const {
    return utilsFile::fileExists(getPath()) && utilsFile::fileExists(getIconPath());
}

// What was drawn in place of a missing picture has another size.
bool XLogicMedia::hasPicture() const {
    // A missing file has no size, which differs from every number, even from a `size` of 0.
    return utilsFile::fileSize(getPath()) == size;
}

bool XLogicMedia::saveImageIcon() const {
    return machine().makeIcon(getPath(), getIconPath(), iconPixels);
}

std::string XLogicMedia::getCreatedDateString() const {
    return utilsDate::formatted(created_at, "%c");
}

std::string XLogicMedia::getSpecificationsString() const {
    return tr("pictureSpecifications", width, height, shownCount(std::int64_t(size)));
}

bool XLogicMedia::canChangeSubject() const {
    // False if the present subject is not itself one that can be set.
    return std::ranges::count(fetchSettableEnums<XEnumMediaSubjectType>(), mediaSubjectTypeEnum) > 0;
}
