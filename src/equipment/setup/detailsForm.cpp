/*
 * Chooses the form for a set-up operation and passes on the options that concern it, with the
 * room's width as its maximum width.
 */
#include "equipment/setup/detailsForm.h"

#include "base/Error.h"
#include "equipment/setup/XDisplaySetupArcher.h"
#include "equipment/setup/XDisplaySetupCoach.h"
#include "equipment/setup/XDisplaySetupPreferences.h"
#include "sharing/backup/XDisplaySetupDropbox.h"

// The options for a person are filled before the switch because the archer and the coach share
// them.
Ptr<XD> equipment::detailsForm(const route::SceneSetupDetails& wanted, ui::Size room) {
    XDisplaySetupUser::Options person{.maxWidth = room.w,
                                      .userUUID = wanted.userUUID,
                                      .canEdit = wanted.canEdit,
                                      .subtitle = wanted.subtitle,
                                      .splaination = wanted.splaination};
    switch (*wanted.operation) {
        case route::SetupOperation::Archer:
            person.showPhone = wanted.showPhone;
            person.showDob = wanted.showDob;
            person.showPicture = wanted.showPicture;
            return std::make_shared<XDisplaySetupArcher>(person);
        case route::SetupOperation::Coach:
            // The picture and the required e-mail address are switched on by the coach's form
            // itself.
            return std::make_shared<XDisplaySetupCoach>(person);
        case route::SetupOperation::Preferences:
            // This form also needs the height, to decide whether it must scroll.
            return std::make_shared<XDisplaySetupPreferences>(XDisplaySetupPreferences::Options{
                .maxWidth = room.w, .maxHeight = room.h, .hideTitle = true});
        case route::SetupOperation::Dropbox:
            return std::make_shared<XDisplaySetupDropbox>(XDisplaySetupDropbox::Options{.maxWidth = room.w});
    }
    // Reached by a value that has no case above. Leaving out a default lets compilers warn when a
    // new operation is not handled.
    throw Error("Unsupported operation encountered: " + std::to_string(int(*wanted.operation)));
}
