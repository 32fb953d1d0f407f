/*
 * Leads a new archer through five pages and turns the answers into records. The nested wizard
 * makes the forms and lets the archer go forward only from a valid one; it keeps the bow and
 * quiver forms within reach of the scene. The closing page's button calls the scene's finalize,
 * which reads those two forms, saves quiver, bow and setup, makes the setup current and goes back.
 * The pages are made anew at each opening and dropped after hiding.
 */
#include "equipment/setup/SceneSetupInitial.h"

#include "app/Form.h"
#include "app/routes/menu.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "data/sync/utilsCloudState.h"
#include "display/panels/Wizard.h"
#include "equipment/setup/XDisplaySetupArcher.h"
#include "equipment/setup/XDisplaySetupBow.h"
#include "equipment/setup/XDisplaySetupFinalize.h"
#include "equipment/setup/XDisplaySetupPreferences.h"
#include "equipment/setup/XDisplaySetupQuiver.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/people/XLogicUser.h"

class SceneSetupInitial::Pages final : public Wizard {
public:
    Pages(ui::Size room, std::function<void()> finalize)
        : Wizard({.width = room.w, .arrowInset = 10, .pageTop = pageTop, .fadeMs = 250}),
          width_(room.w),
          pageHeight_(room.h - pageTop),
          finalize_(std::move(finalize)) {
        // Shown from the constructor's body, when the fields are set and calls to makePage reach
        // this class; from the base class's constructor they would not.
        showPage(ArcherPage);
    }

    Ptr<XDisplaySetupBow> bow;
    Ptr<XDisplaySetupQuiver> quiver;

private:
    static constexpr double pageTop = 16;
    enum { ArcherPage, BowPage, QuiverPage, PreferencesPage, ClosingPage, count };

    int pageCount() const override { return count; }
    // Each form is also kept by page number, since willTurn needs it as a SetupForm to ask whether
    // it is valid.
    Ptr<XD> makePage(int page) override { return forms_[page] = makeForm(page); }

    Ptr<equipment::SetupForm> makeForm(int page) {
        switch (page) {
            case ArcherPage:  // the phone number and age are only for friends and coaches
                return make<XDisplaySetupArcher>({.maxWidth = width_,
                                                  .userUUID = fetchCurrentUser()->uuid,
                                                  .showPhone = utilsCloudState::hasService(),
                                                  .showDob = utilsCloudState::hasService(),
                                                  .showPicture = true});
            case BowPage:
                // The assignment also keeps the typed pointer that finalize reads. It is null
                // until this page has been made, and the same holds for the quiver.
                return bow = make<XDisplaySetupBow>({.maxWidth = width_});
            case QuiverPage:
                return quiver = make<XDisplaySetupQuiver>({.maxWidth = width_});
            case PreferencesPage:
                return make<XDisplaySetupPreferences>({.maxWidth = width_, .maxHeight = pageHeight_});
            default:
                return make<XDisplaySetupFinalize>(
                    {.maxWidth = width_, .splainationText = farewell(), .finalizeCallback = finalize_});
        }
    }

    static std::string farewell() {  // a coach's menu has no equipment
        return tr(keyFor("xdSetupFinalize_Splaination", "xdSetupFinalize_SplainationCoach"));
    }

    // Only going forward is checked: from page 1 to 2 the bow form must be valid, while from 2 to
    // 1 the archer may go back with values missing. Returning false keeps the page. finalize
    // relies on this check.
    bool willTurn(int from, int to) override {
        if (to > from && !forms_[from]->isValid()) {
            refuse();
            return false;
        }
        notices().playSound(to > from ? "forwardButton" : SoundName("backButton"));
        return true;
    }

    template <class Form>
    static Ptr<Form> make(const typename Form::Options& options) {
        // Options can't be deduced from a braced list, so callers name the form and can then write
        // the options in place.
        return std::make_shared<Form>(options);
    }

    double width_, pageHeight_;
    std::function<void()> finalize_;
    Ptr<equipment::SetupForm> forms_[count];
};

SceneSetupInitial::SceneSetupInitial()
    : PaperScene({.title = tr("setup"), .homeCallback = [this] { app::leave(*view, goHome); }}) {}

void SceneSetupInitial::goHome() {
    notices().playSound("click");
    nav().go(route::SceneMenu{});
}

void SceneSetupInitial::open(const Route&) {
    constexpr double top = 64;
    // With a scene height of 600 the wizard gets 536, and a page 520 after its own 16 at the top.
    const ui::Size room{width, height - top};
    pages_ = page->appendItem(std::make_shared<Pages>(room, [this] { finalize(); }), {.y = top});
}

void SceneSetupInitial::didHide() {
    // The pointer is cleared before the removal, so hiding twice does no harm.
    if (pages_) std::exchange(pages_, nullptr)->remove();
}

// Only adds records, so an archer who has used the app before loses nothing.
void SceneSetupInitial::finalize() {
    if (!hasEntered()) return;
    const auto archer = fetchCurrentUser();

    // Quiver and bow are saved before the setup, which refers to them by UUID.
    const auto quiver = XLogicQuiver::newFor(archer->uuid);
    quiver->name = pages_->quiver->quiverName();
    quiver->shaftUUID = pages_->quiver->currentShaft()->uuid;
    quiver->save();

    const auto bow = XLogicBow::newFor(archer->uuid);
    bow->name = pages_->bow->bowName();
    // Both values must be present, as value() throws on an empty optional.
    bow->bowTypeEnum = pages_->bow->currentBowType().value();
    bow->handednessTypeEnum = pages_->bow->currentHandednessType().value();
    bow->save();

    const auto setup = create<XLogicEquipConfig>();
    setup->bowUUID = bow->uuid;
    setup->quiverUUID = quiver->uuid;
    setup->save();
    archer->setCurrentEquipConfig(*setup);

    // Set only after all records are saved, so leaving earlier doesn't count as complete.
    sharedSettings::setupComplete.set(true);
    doGoBack();
}
