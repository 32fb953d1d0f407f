#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Scope.h"
#include "base/storage/files.h"
#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A picture or a video, with two files in the documents: itself and a small square icon. It is valid if both
// exist. A missing icon is made again. Functions marked with "purges" also delete rows whose picture is
// missing, unless it may still arrive.
class XLogicMedia final : public XLogicSyncable {
public:
    using List = std::vector<Ptr<XLogicMedia>>;

    // Resources that are shown in place of a missing picture.
    static constexpr char unknownMediaFilenameUser[] = "unknownMedia/user.png";
    static constexpr char unknownMediaFilenameUnknown[] = "unknownMedia/unknown.png";

    // Unsaved. The caller writes its file, makes its icon, sets its sizes and saves it.
    static Ptr<XLogicMedia> createNewMediaPicture(const std::optional<Uuid>& archerUUID,
                                                  XEnumMediaSubjectType,
                                                  const std::optional<Uuid>& owningRecordUUID);

    // Only valid ones, oldest first.
    static List fetchAllMedia();
    static List fetchMediaForArcher(const Uuid& archerUUID);
    static List fetchMediaItemsForOwningObject(const Uuid& owningRecordUUID);  // purges

    // Newest first; with `autoPurge` only valid ones whose picture is here, and it purges.
    static List fetchImagesOwnedByUser(const Uuid& userUUID, bool autoPurge, std::optional<int> limit = {});

    // nullptr also if the newest is not valid; purges.
    static Ptr<XLogicMedia> fetchNewestMediaItemForOwningObject(const std::optional<Uuid>& owningRecordUUID);
    static bool doesMediaExistForRecord(const Uuid& owningRecordUUID);  // valid or not
    static void deleteMediaForObjectUUID(const Uuid& owningRecordUUID);

    static File pictureFile(const Uuid&, Folder = Folder::Documents);
    // Its file in the documents, or a temporary copy from the cloud service.
    static std::optional<File> findImage(const Uuid&);

    // If there is neither, requests a copy from the service, and passes it to `arrived` unless `asker` has
    // ended.
    static std::optional<File> getOrRequestImage(const std::optional<Uuid>&, Scope& asker,
                                                 std::function<void(const File&)> arrived);

    // Set to true before a backup is restored, and to false when all its pictures have arrived. Survives a
    // restart.
    static void expectFiles(bool areOnTheirWay);

    // For the synchronisation.
    static Ptr<XLogicMedia> createOrUpdate(const Json& serverRecord);  // nullptr: refused
    static void prepMediaDAOForSerialization(Json& row);  // adds the picture unless missing or too large
    static void deleteMediaFiles(const Uuid&);            // after the transaction is on disk
    static void awaitMissingPictures();  // the next synchronisation fetches all that the service has

    // Paints a file for a picture that the service sent without one. A module that can draw sets it.
    static inline std::function<void(const XLogicMedia&)> drawMissingPicture;

    const char* table() const override { return "media"; }
    void erase() override;  // with its files, even if it was never saved

    File getPath() const;
    File getIconPath() const;
    std::string getFileName() const;
    std::string getIconFileName() const;
    bool isValid() const;
    bool hasPicture() const;     // not only what was drawn in place of a missing one
    bool saveImageIcon() const;  // made from its file; false: that is no picture

    std::string getCreatedDateString() const;
    std::string getSpecificationsString() const;
    bool canChangeSubject() const;

    std::optional<Uuid> archerUUID, owningRecordUUID;
    XEnumMediaType mediaTypeEnum = XEnumMediaType::PICTURE;
    XEnumCloudStateType cloudStateTypeEnum = XEnumCloudStateType::LOCAL_ONLY;
    XEnumMediaSubjectType mediaSubjectTypeEnum = XEnumMediaSubjectType::UNTAGGED;
    std::optional<std::string> cloudURL, cloudIconURL;
    int width = 0, height = 0;
    std::int64_t size = 0;  // bytes
    std::int64_t created_at = 0;

protected:
    void columns(Columns&) override;
    void written(RowAction) override;

private:
    static List validOf(List);  // purges
    bool areFilesOnTheirWay() const;
    void storePicture(const std::optional<std::string>& serializedImage) const;
};
