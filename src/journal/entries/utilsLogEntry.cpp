/*
 * Opens the dialog that fits an entry and saves what the archer enters. The form from `kindOf`
 * chooses the dialog, which starts with the entry's present values. Each OK handler copies the
 * options, as it runs long after the opening call has returned, and ends in `store`. There the
 * current entry is found again, changed and saved in one transaction, and only then are others
 * told.
 */
#include "journal/entries/utilsLogEntry.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "journal/entries/ExerciseDialog.h"
#include "journal/entries/XDisplayBlockingDialogMeasurement.h"
#include "journal/entries/XDisplayBlockingDialogShotCounter.h"
#include "journal/entries/entryKinds.h"
#include "model/journal/XLogicMedia.h"

namespace utilsLogEntry {
namespace {

using journal::EntryKind;
using journal::kindOf;

// The picture at the opening of the dialog and the one at OK. Both are null for forms without
// pictures, so `store` then sees no change and erases nothing.
struct Pictures {
    Ptr<XLogicMedia> before{}, after{};
};

// Since the dialog opened, the entry may have become another object, or have been deleted.
void store(const Options& options, const std::string& comment, const Pictures& pictures,
           const std::function<void(XLogicLogEntry&)>& change = {}) {
    const Ptr<XLogicLogEntry>& shown = *options.entry;
    // A new entry has no row to fetch yet, so the object itself is saved. For a stored one, the
    // fetch gives the current object, or null if it was deleted.
    const auto entry = shown->isNew() ? shown : fetch<XLogicLogEntry>(shown->uuid);
    const bool hasOtherPicture = pictures.after != pictures.before;
    if (!entry) {
        // A picture chosen in the dialog would belong to no entry now, so it is erased. The
        // earlier picture is left alone.
        if (hasOtherPicture && pictures.after) pictures.after->erase();
        return refuse(tr("journal_entryIsGone"));
    }
    Transaction transaction;
    // Covers both removal and replacement. With picture A before and none after, A is erased; with
    // B after, A is erased and B stays; with A both times, nothing happens. It is inside the
    // transaction, so the erasure and the saved entry take effect together.
    if (hasOtherPicture && pictures.before) pictures.before->erase();
    entry->comment = comment;
    // Runs before `store` returns, which is why the callers' lambdas may capture by reference.
    if (change) change(*entry);
    entry->save();
    transaction.commit();
    // Follows the commit, so that whoever reacts to the signal or the callback finds the saved
    // data.
    if (entry->logEntryTypeEnum == XEnumLogEntryType::SHOTS) shotsTaken();
    // Passes the object that was saved, which may be another one than in `options.entry`.
    if (options.successCallback) options.successCallback(entry);
}

XDisplayBlockingDialogTextAndImage::Options commentAndPicture(const Options& options,
                                                              const std::string& name) {
    const XLogicLogEntry& entry = **options.entry;
    return {.title = tr("journal_editEntry", name),
            .comment = entry.comment.value_or(""),
            .media = entry.media(),
            .mediaSubjectTypeEnum = XEnumMediaSubjectType::LOG_ENTRY,
            .mediaOwnerUUID = entry.uuid,
            .maxLength = kindOf(entry.logEntryTypeEnum).maxTextLength,
            .callOnCancel = options.cancelCallback};
}

}  // namespace

void openBlocker(Scope& owner, const Options& options) {
    // Decides by form, not by type, so that types with the same form share a dialog.
    switch (kindOf((*options.entry)->logEntryTypeEnum).form) {
        case EntryKind::Note:
            return textBlockAndPictureBlocker(owner, options);
        case EntryKind::Measurement:
            return measurementBlocker(owner, options);
        case EntryKind::Exercise:
            return createExerciseBlocker(owner, options);
        case EntryKind::Shots:
            return createShotsBlocker(owner, options);
    }
}

void textBlockAndPictureBlocker(Scope& owner, const Options& options) {
    const XEnumLogEntryType type = (*options.entry)->logEntryTypeEnum;
    auto dialog = commentAndPicture(options, getDisplayString(type));
    // `before` is copied now, since `store` must compare the final picture with the one at the
    // start.
    dialog.callOnOk = [options, type, before = dialog.media](const std::string& comment,
                                                             const Ptr<XLogicMedia>& after) {
        const bool needsWords = type == XEnumLogEntryType::CHANGE;  // reports list a change by its comment
        // A picture alone is enough for a note, but not for a `CHANGE`. If both words and picture
        // are missing, any type is refused, and false is returned before anything is stored.
        if (comment.empty() && (needsWords || !after)) {
            refuse(tr("journal_writeSomething"), 0);
            return false;
        }
        store(options, comment, {before, after});
        return true;
    };
    nav().popup<XDisplayBlockingDialogTextAndImage>(owner, dialog);
}

// An entry with neither value nor units starts with the units used last. One with the value 413
// and no units starts as metric 413.
void measurementBlocker(Scope& owner, const Options& options) {
    const XLogicLogEntry& entry = **options.entry;
    const Measurement* const measurement = entry.fetchSubtypeDetails();
    // A subtype that only a later version of the app knows.
    if (!measurement) return textBlockAndPictureBlocker(owner, options);

    // As on its card, a value without units is metric.
    const UnitType units =
        entry.unitType.value_or(entry.intValue ? UnitType::METRIC : measurementUnits.get());
    // The title names the measurement itself, not the general type of the entry.
    const auto note = commentAndPicture(options, nameOf(*measurement));
    const auto ok = [options, before = note.media](const XDisplayBlockingDialogMeasurement& dialog) {
        // Units and count are written together, as the count means nothing without its units.
        store(options, dialog.getComment(), {before, dialog.getMedia()}, [&](XLogicLogEntry& measured) {
            measured.unitType = dialog.getMeasurement().unitType;
            measured.intValue = dialog.getMeasurement().unitCount;
        });
    };
    nav().popup<XDisplayBlockingDialogMeasurement>(
        owner, {.note = note,
                .measurement = measurement,
                .start = {units, entry.intValue.value_or(scaleOf(*measurement, units).start)},
                .callOnOk = ok});
}

void createExerciseBlocker(Scope& owner, const Options& options) {
    const XLogicLogEntry& entry = **options.entry;
    const auto ok = [options](const journal::ExerciseDialog::Exercise& done) {
        store(options, done.comment, {}, [&](XLogicLogEntry& exercise) {
            exercise.subType = stored(*done.kind);
            exercise.intValue = done.minutes;
        });
    };
    // An unknown subtype gives no kind to start with, and a missing number gives 0 minutes.
    nav().popup<journal::ExerciseDialog>(
        owner, {.start = {.kind = findEnum<LogEntryExerciseType>(entry.subType.value_or("")),
                          .minutes = entry.intValue.value_or(0),
                          .comment = entry.comment.value_or("")},
                .maxLength = kindOf(entry.logEntryTypeEnum).maxTextLength,
                .callOnOk = ok,
                .callOnCancel = options.cancelCallback});
}

void createShotsBlocker(Scope& owner, const Options& options) {
    const XLogicLogEntry& entry = **options.entry;
    const auto ok = [options](int shotCount, const std::string& comment) {
        // Only the count and the comment change. The subtype serves the title of the dialog and
        // stays as stored.
        store(options, comment, {}, [&](XLogicLogEntry& shots) { shots.intValue = shotCount; });
    };
    nav().popup<XDisplayBlockingDialogShotCounter>(
        owner, {.shotType = findEnum<LogEntryShotType>(entry.subType.value_or("")),
                .shotCount = entry.intValue.value_or(0),
                .comment = entry.comment.value_or(""),
                .maxLength = kindOf(entry.logEntryTypeEnum).maxTextLength,
                .callOnOk = ok,
                .callOnCancel = options.cancelCallback});
}

}  // namespace utilsLogEntry
