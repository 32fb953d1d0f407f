/*
 * Ends a wizard: a row shows the name and description held in the draft, and pressing it asks for
 * new ones. The button below takes one of two ways, through a dialog that collects options for
 * shooting or straight on with default ones. Both ways meet in finish(), which adds the draft's
 * scoring style and hands the options to the caller. The draft is held by reference, so it must
 * outlive the page.
 */
#include "rounds/custom/XDisplayCustomRoundReview.h"

#include "XDCommon/texts/standardTexts.h"
#include "app/Navigation.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/targets/XLogicScoringStyle.h"
#include "rounds/choice/options/XDWidgetImmediateRoundOptions.h"
#include "rounds/custom/askForRoundName.h"

using rounds::Offer, rounds::RoundName;

namespace {

class HowToShoot final : public XDisplayBlockingDialog {
public:
    struct Options {
        Offer offer;
        bool allowInsideOut;
        std::function<void(const RoundOptions&)> callOnOk;
    };
    // The base class gets this lambda before chosen_ is constructed. That works because chosen_ is
    // read when the lambda runs, not when it is made. The caller's callback is copied, since
    // `options` need not live as long as the dialog.
    explicit HowToShoot(const Options& options)
        : XDisplayBlockingDialog({.title = tr("xdCustomRoundReview_immediateOptions"),
                                  .boxHeight = 195,
                                  .showCancelButton = true,
                                  .callOnOk = [this, ok = options.callOnOk] { ok(chosen_); }}) {
        const auto content = std::make_shared<XD>();
        const auto question = content->add(
            newSplaination({.text = tr("xdCustomRoundReview_Splaination"), .width = innerWidth()}));
        // The options start 12 below the question, whatever height its text takes: a question 40
        // high puts them at 52.
        content->appendItem<XDWidgetImmediateRoundOptions>({.roundOptions = chosen_,
                                                            .allowInsideOut = options.allowInsideOut,
                                                            .allowNumberedArrows = options.offer.numbered,
                                                            .allowShotMetrics = options.offer.metrics,
                                                            .allowTimer = options.offer.timer},
                                                           {.y = question->size().h + 12});
        assertContentGroup(content);
    }

private:
    RoundOptions chosen_;
};

}  // namespace

XDisplayCustomRoundReview::XDisplayCustomRoundReview(const Options& options)
    : WizardPage(options.maxWidth, tr("xdCustomRoundReview_Title")), options_(options) {
    // The row must exist before updateTextFields(), which writes into it.
    name_ = addRow({tr("xdCustomRoundStart_RoundName"), "NAME", [this] { handleUpdateName(); }});
    updateTextFields();

    const auto end = appendItem<XD>({.box = {.fixedHeight = 60}});
    // finish({}) leaves the options at their defaults, apart from the scoring style.
    const auto pressed = [this] { options_.asksHowToShoot ? askHowToShoot() : finish({}); };
    end->appendItem<XDisplayMenuButton>({.buttonTitle = tr("finish"),
                                         .releaseAction = pressed,
                                         .size = XDisplayMenuButton::isShort,
                                         .backgroundColor = "BUTTON_BGCOLOR_DGREEN"},
                                        {.x = options.maxWidth / 2, .y = 36});
}

void XDisplayCustomRoundReview::updateTextFields() {
    name_->setData1Text(options_.draft.name.name);
    name_->setData2Text(options_.draft.name.description);
}

void XDisplayCustomRoundReview::handleUpdateName() {
    // An accepted name is no longer a proposal, so the flag is cleared with it and the next
    // question does not pass it as one.
    const auto accepted = [this](const RoundName& name) {
        options_.draft.name = name;
        options_.draft.isNameProposed = false;
        updateTextFields();
    };
    // No roundType is given, since the draft is not a stored type. A stored round type with the
    // entered name therefore blocks it, unless the draft already has that name.
    rounds::askForRoundName(scope_, {.title = tr("xdCustomRoundStart_RoundNamePopup"),
                                     .now = options_.draft.name,
                                     .isProposal = options_.draft.isNameProposed,
                                     .accepted = accepted});
}

void XDisplayCustomRoundReview::askHowToShoot() {
    // The scoring style is looked up at the press, so the dialog follows what the draft holds by
    // then.
    nav().popup<HowToShoot>(scope_, {.offer = options_.offer,
                                     .allowInsideOut = options_.draft.scoringStyle()->canInsideOut,
                                     .callOnOk = [this](const RoundOptions& chosen) { finish(chosen); }});
}

void XDisplayCustomRoundReview::finish(RoundOptions options) {
    options.scoringStyleUUID = options_.draft.scoringStyleUUID;
    // The lambda holds its own copies of the callback and the options, so it needs nothing from
    // this page when it runs.
    scope_.afterOpen(0, [finished = options_.finished, options] { finished(options); });
}
