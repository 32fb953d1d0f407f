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

// A picture or a video, with its two files in the documents: the thing itself and a small square icon. It is
// valid while both are there. A lost icon is made again. A row whose picture is lost is purged where a call
// says so, but never one whose files are still on their way.
class XLogicMedia final : public XLogicSyncable {
public:
    using List = std::vector<Ptr<XLogicMedia>>;

    // For a picture that is missing, among the resources.
    static constexpr char unknownMediaFilenameUser[] = "unknownMedia/user.png";
    static constexpr char unknownMediaFilenameUnknown[] = "unknownMedia/unknown.png";

    // Unsaved, with its identifier: write its file, make its icon, set its sizes, and save it.
    static Ptr<XLogicMedia> createNewMediaPicture(const std::optional<Uuid>& archerUUID,
                                                  XEnumMediaSubjectType,
                                                  const std::optional<Uuid>& owningRecordUUID);

    // Valid ones, the oldest first.
    static List fetchAllMedia();
    static List fetchMediaForArcher(const Uuid& archerUUID);
    static List fetchMediaItemsForOwningObject(const Uuid& owningRecordUUID);  // purges

    // The newest first; all of them, or with `autoPurge` the valid ones.
    static List fetchImagesOwnedByUser(const Uuid& userUUID, bool autoPurge, std::optional<int> limit = {});

    // nullptr also when the newest is not valid; it purges that one.
    static Ptr<XLogicMedia> fetchNewestMediaItemForOwningObject(const std::optional<Uuid>& owningRecordUUID);
    static bool doesMediaExistForRecord(const Uuid& owningRecordUUID);  // valid or not
    static void deleteMediaForObjectUUID(const Uuid& owningRecordUUID);

    static File pictureFile(const Uuid&, Folder = Folder::Documents);
    // The record's own, or a temporary copy from the cloud.
    static std::optional<File> findImage(const Uuid&);

    // Without either it asks the cloud, if it can. `arrived` gets the copy, unless `asker` has ended by then.
    static std::optional<File> getOrRequestImage(const std::optional<Uuid>&, Scope& asker,
                                                 std::function<void(const File&)> arrived);

    // From before a backup is restored until all its pictures have come; the device remembers it.
    static void expectFiles(bool areOnTheirWay);

    // For the synchronisation.
    static Ptr<XLogicMedia> createOrUpdate(const Json& serverRecord);  // nullptr: refused; no change log
    static void prepMediaDAOForSerialization(Json& row);               // adds the picture, if it can travel
    static void deleteMediaFiles(const Uuid&);                         // once the transaction is on disk

    // Paints the file of a picture that the service sent without one. Whoever can draw puts it in.
    static inline std::function<void(const XLogicMedia&)> drawMissingPicture;

    const char* table() const override { return "media"; }
    void erase() override;  // with its files, also of one that was never saved

    File getPath() const;
    File getIconPath() const;
    std::string getFileName() const;
    std::string getIconFileName() const;
    bool isValid() const;
    bool saveImageIcon() const;  // from the picture's file; false: that is no picture

    std::string getCreatedDateString() const;
    std::string getSpecificationsString() const;
    bool canChangeSubject() const;

    std::optional<Uuid> archerUUID, owningRecordUUID;
    XEnumMediaType mediaTypeEnum = XEnumMediaType::PICTURE;
    XEnumCloudStateType cloudStateTypeEnum = XEnumCloudStateType::LOCAL_ONLY;
    XEnumMediaSubjectType mediaSubjectTypeEnum = XEnumMediaSubjectType::UNTAGGED;
    std::optional<std::string> cloudURL, cloudIconURL;
    int width = 0, height = 0;
    std::int64_t size = 0;  // of its file, in bytes
    std::int64_t created_at = 0;

protected:
    void columns(Columns&) override;
    void written(RowAction) override;

private:
    static List validOf(List);  // purges
    bool areFilesOnTheirWay() const;
    void storePicture(const std::optional<std::string>& serializedImage) const;
};
