/*
 * Builds the backup page as one column and keeps its buttons and texts in step with the account.
 * updateDropboxStatus is the centre: it forgets what was known, shows the status and, if
 * connected, asks first for the clock offset and then for the folder's listing, from which
 * metaListener works out deltaTime_. doBackup and doRestore choose their questions by listing_ and
 * deltaTime_, and hand their jobs a callback that leads back to updateDropboxStatus. In a build
 * without a service, the widgets for it are not created, and the update stops before it would use
 * them.
 */
#include "sharing/backup/XDisplaySetupDropbox.h"

#include <cstdlib>

#include "XDCommon/texts/standardTexts.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/queries.h"
#include "data/settings/keys.h"
#include "data/sync/utilsCloudState.h"
#include "sharing/backup/UtilsDropbox.h"
#include "sharing/backup/jobs.h"
#include "sharing/backup/mailDatabase.h"

namespace {

constexpr double edge = 10, buttonRow = 46, lineGap = 6;
constexpr ui::Color nextStep = "BUTTON_BGCOLOR_DGREEN";
constexpr std::int64_t sameDateSeconds = 10;  // a transfer may take so long

// Texts that say how the database here compares with the backup.
struct Comparison {
    const char *same, *localMoreRecent, *dropboxMoreRecent;

    // A positive deltaTime means that the database here is newer. 9 and -9 count as the same date,
    // 10 as newer here, -10 as a newer backup.
    std::string text(std::int64_t deltaTime) const {
        if (std::abs(deltaTime) < sameDateSeconds) return tr(same);
        return tr(deltaTime > 0 ? localMoreRecent : dropboxMoreRecent);
    }
};
// The texts follow the order of the fields: same, newer here, newer backup. The numbers in the
// keys do not follow it, so msg4 stands before msg3.
constexpr Comparison backupStatuses{"xdSetupDropbox_SameDate", "xdSetupDropbox_LocalMoreRecent",
                                    "xdSetupDropbox_DropboxMoreRecent"},
    backupQuestions{"xdSetupDropbox_msg2", "xdSetupDropbox_msg4", "xdSetupDropbox_msg3"},
    restoreQuestions{"xdSetupDropbox_RestoreMsg1", "xdSetupDropbox_RestoreMsg3",
                     "xdSetupDropbox_RestoreMsg2"};

void ask(Scope& owner, const std::string& question, const std::string& yes, std::function<void()> onYes) {
    // Buttons count from 1 in the order of their titles, so these values must match the list
    // passed below.
    enum { Yes = 1, Cancel };
    const auto answer = [onYes](int button) {
        if (button == Yes) onYes();
    };
    notices().ask(owner, tr("warning"), question, {yes, tr("cancel")}, answer, Cancel);
}

}  // namespace

XDisplaySetupDropbox::XDisplaySetupDropbox(const Options& options) : width_(*options.maxWidth) {
    column_ = appendItem<XDLayoutVertical>({.maxWidth = width_, .yItemGap = lineGap}, {.y = lineGap});
    UtilsDropbox::isSetUp() ? addService() : addWaysWithoutService();
    const auto undo = column_->appendItem<XD>({.box = {.fixedHeight = buttonRow}});
    oopsButton_ = addButton(*undo, "UNDO", "xdSetupDropbox_ButtonOops", &XDisplaySetupDropbox::doOops);
    // Has to follow the creation of the widgets, oopsButton_ included, because it sets their texts
    // and visibility.
    updateDropboxStatus();
    // Secrets that arrive later can turn a disconnected account into a connected one while the
    // page is open.
    secretsRead.connect(scope_, [this] { updateDropboxStatus(); });
}

void XDisplaySetupDropbox::addExplanation(const std::string& text) {
    column_->appendItem(
        newSplaination({.text = text, .at = {edge, 0, ui::TopLeft}, .width = width_ - 2 * edge}));
}

void XDisplaySetupDropbox::addWaysWithoutService() {
    addExplanation(tr("backup_byMail"));
    const auto row = column_->appendItem<XD>({.box = {.fixedHeight = buttonRow}});
    addButton(*row, "MAIL", "backup_mail", &XDisplaySetupDropbox::doMail)->updateBackgroundColor(nextStep);
    addExplanation(tr("backup_byHand"));
    addLine(*column_, BoldFontName)->setText(utilsFile::path({"", Folder::Documents}));
    if (utilsCloudState::hasService())
        addExplanation(tr("backup_folderInAccount", tr("sceneCloudAccountStatus_resyncFromCloud")));
}

void XDisplaySetupDropbox::addService() {
    column_->appendItem<XDText>({.text = tr("xdSetupDropbox_Title"),
                                 .x = width_ / 2,
                                 .font = BoldFontName,
                                 .fontSize = 18,
                                 .align = ui::Align::Centre,
                                 .color = "VERY_DARK_ORANGE",
                                 .scalingToWidthX = width_ - 2 * edge,
                                 .embossed = true});
    addExplanation(tr("xdSetupDropbox_Splaination"));
    status_ = addLine(*column_, BoldFontName);
    // Both buttons of this row are placed at its centre. They do not collide, because
    // updateDropboxStatus shows one only when disconnected and the other only when connected.
    loginRow_ = column_->appendItem<XD>({.box = {.fixedHeight = buttonRow}});
    connect_ = addButton(*loginRow_, "AUTHORIZE", "xdSetupDropbox_ButtonAuthorize",
                         &XDisplaySetupDropbox::connectDropbox);
    connect_->updateBackgroundColor(nextStep);
    disconnect_ = addButton(*loginRow_, "DEAUTHORIZE", "xdSetupDropbox_ButtonDeauthorize",
                            &XDisplaySetupDropbox::disconnectDropbox);
    message_ = addLine(*column_, ItalicFontName);
    addBackupGroup();
}

Ptr<XDText> XDisplaySetupDropbox::addLine(XDLayoutVertical& to, const std::string& font) {
    return to.appendItem<XDText>({.x = width_ / 2,
                                  .width = width_ - 2 * edge,
                                  .font = font,
                                  .fontSize = 13,
                                  .align = ui::Align::Centre});
}

XDisplaySetupDropbox::Button XDisplaySetupDropbox::addButton(XD& to, const char* name, const char* titleKey,
                                                             void (XDisplaySetupDropbox::*action)()) {
    // The position is the middle of a row of height buttonRow, so `to` should be such a row. Two
    // buttons in one row overlap until they are moved or hidden.
    const auto button =
        to.appendItem<XDisplayMenuButton>({.buttonTitle = tr(titleKey),
                                           .releaseAction = [this, action] { (this->*action)(); },
                                           .size = MenuButton::isShort,
                                           .fontSize = 18},
                                          {.x = width_ / 2, .y = buttonRow / 2});
    button->name = name;
    return button;
}

void XDisplaySetupDropbox::addBackupGroup() {
    backupGroup_ = column_->appendItem<XDLayoutVertical>({.maxWidth = width_, .yItemGap = lineGap});
    backupGroup_->appendItem<XDText>({.text = tr("xdSetupDropbox_BackupRestore"),
                                      .x = width_ / 2,
                                      .font = BoldFontName,
                                      .fontSize = 16,
                                      .align = ui::Align::Centre,
                                      .color = "DARK_ORANGE",
                                      .scalingToWidthX = width_ - 50});
    // Both buttons start in the middle; offerWhatIsPossible moves them apart.
    const auto buttons = backupGroup_->appendItem<XD>({.box = {.fixedHeight = buttonRow}});
    backupButton_ =
        addButton(*buttons, "BACKUP", "xdSetupDropbox_ButtonBackup", &XDisplaySetupDropbox::doBackup);
    restoreButton_ =
        addButton(*buttons, "RESTORE", "xdSetupDropbox_ButtonRestore", &XDisplaySetupDropbox::doRestore);
    backupStatus_ = addLine(*backupGroup_);
}

void XDisplaySetupDropbox::offerWhatIsPossible() {
    constexpr double half = 70;
    // An unknown difference counts as 0 here, so backing up stays the highlighted step. The limit
    // of -10 is the one at which Comparison begins to call the backup newer.
    const bool canRestore = deltaTime_.has_value(),
               isBackupNewer = deltaTime_.value_or(0) <= -sameDateSeconds;
    // With a width of 320, the buttons stand at 90 and 230 if a restore is possible; otherwise the
    // backup button stands alone at 160.
    backupButton_->moveTo(width_ / 2 - (canRestore ? half : 0), buttonRow / 2);
    backupButton_->updateBackgroundColor(isBackupNewer ? "WHITE" : nextStep);
    restoreButton_->moveTo(width_ / 2 + half, buttonRow / 2);
    restoreButton_->updateBackgroundColor(isBackupNewer ? nextStep : "WHITE");
    restoreButton_->visible(canRestore);
}

void XDisplaySetupDropbox::showMessage(const std::string& text) {
    message_->visible(!text.empty());
    message_->setText(text);
}

void XDisplaySetupDropbox::updateDropboxStatus() {
    // Comes before the check for a service, because a replaced database can be brought back
    // without one.
    oopsButton_->visible(utilsFile::fileExists(db().replaced));
    if (!UtilsDropbox::isSetUp()) return;
    using Status = UtilsDropbox::Status;
    const Status status = dropbox().getStatus();
    const auto textOf = [](Status status) {
        if (status == Status::connected) return tr("xdSetupDropbox_Authorized");
        return tr(status == Status::disconnected ? "xdSetupDropbox_NotAuth" : "xdSetupDropbox_InvalidState");
    };
    // Drops the requests of the previous update, so that a late reply cannot fill in facts about
    // an account that has since changed.
    refresh_.clear();
    listing_ = {};
    deltaTime_ = {};
    status_->setText(tr("labelAndValue", tr("xdSetupDropbox_CurrentStatus"), textOf(status)));
    const bool isAsked = machine().secretStore() == SecretStore::Asked;
    // While the store is Asked, tokens from an earlier login may still turn up, so no new login is
    // offered.
    connect_->visible(status == Status::disconnected && !isAsked);
    disconnect_->visible(status == Status::connected);
    // Stays hidden until the clock offset is known, since no dates can be compared before that.
    backupGroup_->visible(false);
    offerWhatIsPossible();
    backupStatus_->setText(tr("xdSetupDropbox_NoneSoFar"));

    if (isAsked) return showMessage(tr("keyRingAsks"));
    // Tells the archer that a login will not be remembered. The callback below takes the text
    // along, because the message about communicating replaces it in the meantime.
    const std::string forThisRun = machine().keepsSecrets() ? "" : tr("xdSetupDropbox_NoKeyService");
    if (status != Status::connected) return showMessage(forThisRun);
    showMessage(tr("xdSetupDropbox_Communicating") + " ...");
    // The offset is needed before the listing, whose dates are by the service's clock. The
    // callback is sure to matter only because the status was checked above: without a connection
    // it would not be called.
    dropbox().determineTimeDifference(refresh_, [this, forThisRun](std::optional<std::int64_t> offset) {
        showMessage(offset ? forThisRun : tr("xdSetupDropbox_NoComms"));
        if (!offset) return;
        backupGroup_->visible(true);
        updateMetaData(*offset);
    });
}

void XDisplaySetupDropbox::updateMetaData(std::int64_t clockOffset) {
    const auto compare = [this, clockOffset](const sys::Reply& reply) {
        // Goes through afterOpen instead of running within the reply, because metaListener reads
        // the database.
        refresh_.afterOpen(0, [=, this] { metaListener(reply, clockOffset); });
    };
    dropbox().getMeta(refresh_, backup::getDropboxDirpath(), compare);
}

void XDisplaySetupDropbox::metaListener(const sys::Reply& reply, std::int64_t clockOffset) {
    listing_ = backup::readListing(reply);
    // listing_ stays none after an unusable reply, which makes doBackup ask its question for the
    // unknown case.
    if (!listing_) return;
    // A listing without deltaTime_ is how doBackup recognises a first backup.
    if (!listing_->databaseModified) return backupStatus_->setText(tr("xdSetupDropbox_DBNotInDropbox"));
    // Subtracting the offset converts the local time to the service's clock. With a last change at
    // 5000, a device 60 seconds ahead and a backup of 4900, the result is 40: newer here. Without
    // shots, that becomes -40, which favours restoring.
    deltaTime_ = db().lastChange() - clockOffset - *listing_->databaseModified;
    // Without shots, there is nothing newer here.
    if (getShotCounts().total == 0) deltaTime_ = -std::abs(*deltaTime_);
    // A backup that was interrupted has the newest scores, but may lack pictures.
    const bool hasSameDate = std::abs(*deltaTime_) < sameDateSeconds;
    // Exactly 10 is the smallest value that counts as newer here, so the archer is led to back up
    // again and complete the pictures.
    if (hasSameDate && backup::lacksPictures(listing_->uploadedImageNames)) deltaTime_ = sameDateSeconds;
    offerWhatIsPossible();
    backupStatus_->setText(backupStatuses.text(*deltaTime_));
}

void XDisplaySetupDropbox::connectDropbox() {
    dropbox().connect(scope_.guard(refreshing()));
}

void XDisplaySetupDropbox::disconnectDropbox() {
    dropbox().disconnect();
    updateDropboxStatus();
}

std::function<void()> XDisplaySetupDropbox::refreshing() {
    // The guard ties the callback to this page, because a job or a login can end after the page
    // has been closed.
    return scope_.guard(std::function<void()>([this] { updateDropboxStatus(); }));
}

// While it is unknown whether there is a backup, the question warns: a new phone could replace the one that
// it should get.
void XDisplaySetupDropbox::doBackup() {
    // There are three cases: no listing means unknown, a listing without a difference means no
    // backup yet, and a difference selects the question that compares the dates.
    const bool isFirst = listing_ && !deltaTime_;
    const std::string question = deltaTime_
                                     ? backupQuestions.text(*deltaTime_)
                                     : tr(isFirst ? "xdSetupDropbox_msg1" : "xdSetupDropbox_msgUnknown");
    ask(scope_, question, tr(isFirst ? "xdSetupDropbox_Backup" : "xdSetupDropbox_Overwrite"),
        [this] { backup::backUp(listing_.value_or(backup::Listing{}).uploadedImageNames, refreshing()); });
}

void XDisplaySetupDropbox::doRestore() {
    if (!deltaTime_) return notices().transientWarning(tr("xdSetupDropbox_NoBackAvailable"), 2000, true);
    ask(scope_, restoreQuestions.text(*deltaTime_), tr("xdSetupDropbox_Overwrite"), [this] {
        // A device that is disconnected from the cloud restores after one question. Otherwise a
        // second one follows, and the job also gets the current user's UUID under the database
        // version key, read here before the restore starts.
        if (utilsCloudState::isDeviceDisconnected()) return backup::restore({}, refreshing());
        confirm(scope_, tr("xdSetupDropbox_CloudConnectedWarning"), [this] {
            backup::restore({{keys::getDatabaseVersion(), db().currentUserUUID}}, refreshing());
        });
    });
}

void XDisplaySetupDropbox::doMail() {
    backup::mailDatabase(scope_, backup::mailToOneself());
}

void XDisplaySetupDropbox::doOops() {
    // This is the file whose existence makes the button visible. Its date appears in the question,
    // so that the archer can tell which state would come back.
    const auto date = utilsFile::fileModifyDate(db().replaced);
    if (!date) return notices().transientWarning(tr("xdSetupDropbox_NoLocalAvailable"), 2000, true);
    ask(scope_, tr("xdSetupDropbox_RestoreLocalWarning", utilsDate::formatted(*date, "%c")), tr("restore"),
        [this] { backup::undoRestore(refreshing()); });
}
