/*
 * Shows a person's record as rows driven by a table, in which an entry holds a row's label, when
 * it appears, how its value is shown and which method edits it. The constructor turns the wanted
 * entries into rows. Tapping a row opens the dialog of its entry, and the answer goes through
 * store, which changes the record, saves it and refreshes that row. Pictures take another path:
 * they are media records owned by the person, and replaced ones are erased when the form closes.
 * The record is not kept in the form but fetched by its UUID whenever it is needed.
 */
#include "equipment/setup/XDisplaySetupUser.h"

#include "XDCommon/buttons/XDButton.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/signals.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "journal/pictures/utilsMedia.h"
#include "model/people/XLogicUser.h"
#include "platform/sys.h"

namespace {

// Wraps the stored word so that the radio dialog can show and compare it like one of the enums.
struct Gender {
    std::string stored;

    std::string getDisplayString() const {  // the cloud service may send unknown words
        // A listed word is looked up under "gender_" plus the word. Any other is shown as it
        // stands, because there may be no text under such a key.
        return std::ranges::count(databaseConstants::archeryGenderList, stored) > 0 ? tr("gender_" + stored)
                                                                                    : stored;
    }
    bool operator==(const Gender&) const = default;
};

// What both picture sources share. The person owns the picture in every edition, but is also named
// as its archer in the Archer edition alone. The new media record is not passed on to taken, which
// has to fetch what it needs.
utilsMedia::NewPicture portraitOf(const Uuid& user, const std::function<void()>& taken) {
    return {.archerUUID = edition() == Edition::Archer ? std::optional(user) : std::nullopt,
            .subjectEnum = XEnumMediaSubjectType::PROFILE,
            .owningRecordUUID = user,
            .successCallback = [taken](const Ptr<XLogicMedia>&) { taken(); },
            .forceToSquare = true};
}

}  // namespace

// An entry of the table. The pointers to members of Options let one table serve forms with
// different options: a null isWanted means the row is shown in any case, and isRequiredHere makes
// a row required in some forms only.
struct XDisplaySetupUser::Detail {
    const char *id, *labelKey, *titleKey;
    bool Options::*isWanted = nullptr;  // none: always
    bool isRequired = false;
    bool Options::*isRequiredHere = nullptr;
    std::string (*shown)(const XLogicUser&);
    // Entries that name no editor are edited as text and must then fill in typed, whose field is
    // null otherwise.
    void (XDisplaySetupUser::*edit)(const Detail&) = &XDisplaySetupUser::editText;

    struct Typed {
        std::optional<std::string> XLogicUser::*field = nullptr;
        std::size_t maxLength = 0;
        ui::Keyboard keyboard = ui::Keyboard::Default;
        bool emptyOk = false;
        std::optional<std::string> (*objection)(const std::string&) = nullptr;
    } typed{};
};

// The order here is the order of the rows. The addresses of the entries serve as keys of entries_
// and are held by callbacks, which works because the array is static and never moves.
const XDisplaySetupUser::Detail XDisplaySetupUser::details[] = {
    {.id = "NAME",
     .labelKey = "name",
     .titleKey = "xdSetupArcher_YourName",
     .isRequired = true,
     .shown = [](const XLogicUser& user) { return user.name.value_or(""); },
     .typed = {.field = &XLogicUser::name, .maxLength = validate::maxLengthName}},
    {.id = "EMAIL",
     .labelKey = "email",
     .titleKey = "xdSetupArcher_YourEmail",
     .isRequiredHere = &Options::needsEmail,
     .shown = [](const XLogicUser& user) { return user.email.value_or(""); },
     .typed = {.field = &XLogicUser::email,
               .maxLength = validate::maxLengthEmail,
               .keyboard = ui::Keyboard::Email,
               .objection = utilsEdit::objectionToEmail}},
    {.id = "PHONE",
     .labelKey = "phoneNumber",
     .titleKey = "phoneNumber",
     .isWanted = &Options::showPhone,
     .shown = [](const XLogicUser& user) { return user.getPhoneString(); },
     .typed = {.field = &XLogicUser::phone,
               .maxLength = validate::maxLengthPhone,
               .keyboard = ui::Keyboard::Phone,
               .emptyOk = true}},
    {.id = "DATE_OF_BIRTH",
     .labelKey = "dateOfBirth",
     .titleKey = "dateOfBirth",
     .isWanted = &Options::showDob,
     .shown = [](const XLogicUser& user) { return user.getDateOfBirthString(); },
     .edit = &XDisplaySetupUser::editDateOfBirth},
    {.id = "SKILL_LEVEL",
     .labelKey = "xdSetupArcher_ArcheryLevel",
     .titleKey = "xdSetupArcher_ArcheryLevel",
     .isWanted = &Options::shotSkillLevel,
     .isRequired = true,
     .shown =
         [](const XLogicUser& user) { return user.skillLevel ? getDisplayString(*user.skillLevel) : ""; },
     .edit = &XDisplaySetupUser::editSkillLevel},
    {.id = "GENDER",
     .labelKey = "gender",
     .titleKey = "xdSetupArcher_Gender",
     .isWanted = &Options::showGender,
     .shown = [](const XLogicUser& user) { return Gender{user.gender.value_or("")}.getDisplayString(); },
     .edit = &XDisplaySetupUser::editGender},
};

// userUUID_ must be set before the rows are added, since addDetail fetches the person to show the
// values.
XDisplaySetupUser::XDisplaySetupUser(const Options& options)
    : SetupForm(options.maxWidth), userUUID_(*options.userUUID), canEdit_(options.canEdit) {
    addTitle(options.subtitle.value_or(tr("xdSetupArcher_Title")));
    addExplanation(options.splaination.value_or(tr("xdSetupArcher_Splaination")));
    // EMAIL has no isWanted, so it is shown in any case, but it is marked as required just where
    // needsEmail is set.
    for (const Detail& detail : details)
        if (!detail.isWanted || options.*detail.isWanted)
            addDetail(detail, detail.isRequired || (detail.isRequiredHere && options.*detail.isRequiredHere));
    if (options.showPicture) addPicture();
}

// The callers use the result without a check, so the UUID must belong to a stored person for as
// long as the form is in use.
Ptr<XLogicUser> XDisplaySetupUser::user() const {
    return XLogicUser::fetchUser(userUUID_);
}

// Returns its first argument, so that calls can be chained with && and stop at the first missing
// value.
bool XDisplaySetupUser::demand(bool isGiven, const std::string& request) {
    if (!isGiven) notices().transientWarning(request);
    return isGiven;
}

void XDisplaySetupUser::addDetail(const Detail& detail, bool isRequired) {
    const auto edit = [this, &detail] {
        // A read-only form keeps its rows, but a tap is refused before a dialog can open.
        if (!canEdit_) return refuse(tr("readOnly"), 500, false);
        (this->*detail.edit)(detail);
    };
    entries_[&detail] = addRow({.maxWidth = width_,
                                .id = detail.id,
                                .label = tr(detail.labelKey),
                                .value = detail.shown(*user()),
                                .isRequired = isRequired,
                                .edit = edit});
}

void XDisplaySetupUser::editText(const Detail& detail) {
    // store has already put the shown() text into the row. The second setText replaces it with the
    // text as typed.
    const auto take = [this, &detail](const std::string& text) {
        store(detail, [&](XLogicUser& person) { person.*detail.typed.field = text; });
        entries_[&detail]->setText(text);  // a deleted value is empty
    };
    utilsEdit::editField(scope_, {.value = (*user().*detail.typed.field).value_or(""),
                                  .title = tr(detail.titleKey),
                                  .maxLength = detail.typed.maxLength,
                                  .inputType = detail.typed.keyboard,
                                  .callback = take,
                                  .validate = detail.typed.objection,
                                  .emptyOk = detail.typed.emptyOk});
}

void XDisplaySetupUser::editDateOfBirth(const Detail& detail) {
    // At noon it is the same day in most time zones.
    const auto take = [this, &detail](const utilsDate::LocalTime& day) {
        // Noon at UTC+1 is 11:00 UTC, which is still 01:00 of the same day at UTC-10. Midnight
        // would already fall on the day before there.
        const auto noon = utilsDate::momentOf({day.year, day.month, day.day, 12});
        store(detail, [&](XLogicUser& person) { person.dateOfBirth = noon; });
    };
    const auto born = user()->dateOfBirth;
    nav().popup<XDisplayBlockingDialogDate>(
        scope_, {.title = tr(detail.titleKey),
                 .dateValue = born ? std::optional(utilsDate::localTime(*born)) : std::nullopt,
                 .minYear = 1920,
                 .callOnOk = take});
}

void XDisplaySetupUser::editSkillLevel(const Detail& detail) {
    // This value is required, so an empty answer is refused and not stored. The returned false
    // tells the dialog that the answer was not taken.
    const auto take = [this, &detail](const std::optional<XEnumSkillLevel>& level) {
        if (level)
            store(detail, [&](XLogicUser& person) { person.skillLevel = level; });
        else
            refuse();
        return level.has_value();
    };
    nav().popup<XDisplayBlockingDialogRadioChoice<XEnumSkillLevel>>(
        scope_, {.title = tr(detail.titleKey),
                 .choices = fetchAllEnums<XEnumSkillLevel>(),
                 .currentChoice = user()->skillLevel,
                 .callOnOk = take});
}

void XDisplaySetupUser::editGender(const Detail& detail) {
    const auto take = [this, &detail](const std::optional<Gender>& gender) {
        // Without a choice the stored word stays as it is; this dialog offers no way to clear it.
        if (gender) store(detail, [&](XLogicUser& person) { person.gender = gender->stored; });
    };
    XDisplayBlockingDialogRadioChoice<Gender>::Options dialog{
        .title = tr(detail.titleKey), .choices = {}, .callOnOk = take};
    for (const std::string_view word : databaseConstants::archeryGenderList)
        dialog.choices.push_back({std::string(word)});
    // A stored word outside the list is passed on as well, though it equals none of the choices.
    if (const auto word = user()->gender) dialog.currentChoice = Gender{*word};
    nav().popup<XDisplayBlockingDialogRadioChoice<Gender>>(scope_, dialog);
}

// Fetches the person when the answer arrives, not when the dialog opens, and saves after the
// change. The row is then read back from the changed record. It must exist in entries_, which
// holds here because an editor is started from its own row.
void XDisplaySetupUser::store(const Detail& detail, const std::function<void(XLogicUser&)>& change) {
    const auto person = user();
    change(*person);
    person->save();
    entries_[&detail]->setText(detail.shown(*person));
}

// The picture, its label and the buttons share one middle line. With filled_ at 200 the picture
// starts at 206, the middle is 231 and the buttons start at 213.
void XDisplaySetupUser::addPicture() {
    constexpr double side = 50, buttonSide = 36, gap = 4;
    const double top = filled_ + 6, middle = top + side / 2;
    addLabel(tr("picture"), middle);
    tile_ = appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = user()->getProfileMediaUUID(), .size = side}, {.x = valueLeft + 2, .y = top});
    if (!canEdit_) return;

    double x = valueLeft + side + 3 * gap;
    // act is copied into the inner callback because that runs long after this method has returned;
    // x is used by reference to move on from button to button.
    const auto addButton = [&](const char* button, void (XDisplaySetupUser::*act)()) {
        appendItem(XDButton::getButton(button, [this, act] { (this->*act)(); }, {.size = buttonSide}),
                   {.x = x, .y = middle - buttonSide / 2});
        x += buttonSide + gap;
    };
    // x advances only when a button is added, so a device without a camera or library gets no
    // hole. The first button stands at valueLeft + 62, the next at valueLeft + 102.
    if (sys::has(sys::Source::Library)) addButton("GALLERY", &XDisplaySetupUser::pictureFromGallery);
    if (sys::has(sys::Source::Camera)) addButton("CAMERA", &XDisplaySetupUser::pictureFromCamera);
    addButton("DELETE", &XDisplaySetupUser::deletePicture);
}

void XDisplaySetupUser::pictureFromGallery() {
    utilsMedia::newPictureFromGallery(scope_, portraitOf(userUUID_, [this] { pictureTaken(); }));
}

void XDisplaySetupUser::pictureFromCamera() {
    utilsMedia::newPictureFromCamera(scope_, portraitOf(userUUID_, [this] { pictureTaken(); }));
}

void XDisplaySetupUser::pictureTaken() {
    user()->save();  // the changed record tells others of the new picture
    showPicture();
}

void XDisplaySetupUser::deletePicture() {
    // The button is there even without a picture, so this case ends before the question is asked.
    if (!user()->getProfileMediaUUID()) return;
    confirm(scope_, tr("deletePicture"), [this] {
        user()->deleteProfileMedia();
        showPicture();
    });
}

// Asks for the current picture again, which after a deletion may be an older one or none.
void XDisplaySetupUser::showPicture() {
    tile_->updateImage(user()->getProfileMediaUUID());
}

// The old portrait is kept until the form closes, and comes back if the new one is deleted.
void XDisplaySetupUser::removed() {
    // tile_ is null if the form shows no picture. A read-only form must not erase anything, and a
    // closed database cannot be asked.
    if (!tile_ || !canEdit_ || !db().isOpen()) return;
    auto portraits = XLogicMedia::fetchMediaItemsForOwningObject(userUUID_);
    // The last item is taken as the current portrait and spared: of three, the first two are
    // erased. The check is needed because pop_back on an empty vector is undefined.
    if (!portraits.empty()) portraits.pop_back();
    for (const auto& replaced : portraits) replaced->erase();
}
