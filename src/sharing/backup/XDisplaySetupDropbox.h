#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "sharing/backup/Listing.h"

// Connects a file-hosting account, backs up there, restores, and undoes a restore. Without such a service, it
// explains other ways to keep copies.
class XDisplaySetupDropbox final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
    };
    explicit XDisplaySetupDropbox(const Options&);

private:
    using Button = Ptr<XDisplayMenuButton>;
    void addExplanation(const std::string&);
    void addService();
    void addWaysWithoutService();
    void addBackupGroup();
    Button addButton(XD& to, const char* name, const char* titleKey, void (XDisplaySetupDropbox::*)());
    Ptr<XDText> addLine(XDLayoutVertical& to, const std::string& font = {});

    void updateDropboxStatus();
    void updateMetaData(std::int64_t clockOffset);
    void metaListener(const sys::Reply&, std::int64_t clockOffset);
    void offerWhatIsPossible();
    void showMessage(const std::string&);

    void connectDropbox();
    void disconnectDropbox();
    void doMail();
    void doBackup();
    void doRestore();
    void doOops();
    std::function<void()> refreshing();  // a callback that updates the page after a job

    const double width_;
    Ptr<XDLayoutVertical> column_, backupGroup_;
    Ptr<XD> loginRow_;
    Ptr<XDText> status_, message_, backupStatus_;
    Button connect_, disconnect_, backupButton_, restoreButton_, oopsButton_;

    std::optional<backup::Listing> listing_;  // none: unknown yet
    std::optional<std::int64_t> deltaTime_;   // by how many seconds the database is newer than the backup
    Scope refresh_;                           // owns the requests of the last update
};
