/*
 * Keeps the person's UUID instead of the record, and ties each shown row to its entry in a fixed
 * table, so that an answer reaches the right field and the right row. Derived forms build their
 * isValid on user and demand.
 */
#pragma once

#include <map>

#include "base/Uuid.h"
#include "equipment/setup/SetupForm.h"

class XDisplayUserProfileMedia;
class XLogicUser;

// A person's details. Each change is saved when its dialog closes.
class XDisplaySetupUser : public equipment::SetupForm {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Uuid> userUUID;
        bool canEdit = true;
        std::optional<std::string> subtitle{}, splaination{};  // none: the texts for an archer
        bool showPhone = false, showDob = false, shotSkillLevel = false, showGender = false;
        bool showPicture = false;
        // Marks the row as required; the check itself is left to the derived form.
        bool needsEmail = false;
    };
    explicit XDisplaySetupUser(const Options&);

    void removed() override;

protected:
    Ptr<XLogicUser> user() const;
    static bool demand(bool isGiven, const std::string& request);  // shows the request if it is not

private:
    // Defined in the source file, which must complete it before the table is used.
    struct Detail;
    static const Detail details[];

    void addDetail(const Detail&, bool isRequired);
    void editText(const Detail&);
    void editDateOfBirth(const Detail&);
    void editSkillLevel(const Detail&);
    void editGender(const Detail&);
    void store(const Detail&, const std::function<void(XLogicUser&)>& change);

    void addPicture();
    void pictureFromGallery();
    void pictureFromCamera();
    void pictureTaken();
    void deletePicture();
    void showPicture();

    Uuid userUUID_;
    bool canEdit_;
    std::map<const Detail*, Ptr<XDisplayMockTextEntry>> entries_;
    // Null unless showPicture was set.
    Ptr<XDisplayUserProfileMedia> tile_;
};
