/*
 * Runs the pop-up from its row of buttons to the answer. A subclass passes its buttons to
 * addChoices, which keeps one lazy builder per button in layers_ and shows the layer used last.
 * The layers report a round type, a round, or a type with finished options. Picked types and most
 * rounds go through handleRoundTypeSelected, which closes the pop-up and opens the options
 * overlay; practice and wizards go straight to handOver. The layers take their size from
 * layerTop_, so the row of buttons has to be measured before a layer is built.
 */
#include "rounds/choice/types/XDBlockingSelectRoundType.h"

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/buttons/XDMultiButton.h"
#include "XDCommon/popups/XDBlocking.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "data/settings/Setting.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "rounds/choice/options/OverlayRoundTypeOptions.h"
#include "rounds/choice/options/XDConfigPracticeRound.h"
#include "rounds/choice/types/CategoryColumn.h"
#include "rounds/choice/types/RoundList.h"

using databaseConstants::genericRoundTypeUUID;
using rounds::CategoryColumn;
using rounds::RoundList;
using rounds::RoundQuestion;

namespace {

constexpr double inset = 10, padding = 8, okRoom = 48;

// The most used first, then by their names in the language of the app.
std::vector<Ptr<XLogicRoundType>> fetchRoundTypes(const std::vector<Uuid>& categories) {
    auto types = XLogicRoundType::fetchRoundTypesGivenCategories(categories);
    std::ranges::stable_sort(types, {}, [](const Ptr<XLogicRoundType>& type) {
        // Negating the count turns the ascending sort round: 7 uses sort as -7, before 2 uses as
        // -2. The name decides between equal counts.
        return std::pair(-type->useCount, type->getDisplayString());
    });
    return types;
}

}  // namespace

XDBlockingSelectRoundType::XDBlockingSelectRoundType(RoundQuestion question, ui::Size room)
    : question_(std::move(question)), room_(room) {}

void XDBlockingSelectRoundType::addChoices(const std::string& className, std::vector<ChoiceButton> choices) {
    // Each subclass passes its own name, so the target, field and 3D pop-ups each remember their
    // own last button.
    const Setting<int> lastChoice{{className + "_currentState", "currentChoiceIndex"}, 1};
    std::vector<XDMultiButton::Button> buttons;
    for (ChoiceButton& choice : choices) {
        if (!choice.isPresent) continue;
        layers_.push_back({std::move(choice.layerBuilder)});
        // The size is read after the push, so the first button gets position 1. Absent choices
        // were skipped, so positions count the buttons that are present.
        const auto pressed = [this, lastChoice, position = int(layers_.size())] {
            lastChoice.set(position);
            notices().playSound("click");
            showLayer(position);
        };
        buttons.push_back({.buttonName = choice.buttonName, .callback = pressed, .caption = choice.caption});
    }
    int position = lastChoice.get();
    // The stored position may come from a pop-up with more buttons: a 5 with three layers becomes
    // 1. At least one choice must be present, as showLayer reads layers_[position - 1] unchecked.
    if (position < 1 || position > std::ssize(layers_)) position = 1;

    const auto row = appendItem<XDMultiButton>({.buttons = buttons,
                                                .buttonSize = 50,
                                                .frameStyle = styles::transparent,
                                                .isRadio = true,
                                                .choiceIndex = position});
    row->moveTo((room_.w - row->measure().w) / 2, 0);
    // Must be set before showLayer, since the builders size their content by it.
    layerTop_ = row->measure().h + 6;
    showLayer(position);
}

void XDBlockingSelectRoundType::showLayer(int position) {
    Layer& chosen = layers_[position - 1];
    // Built on first use and then kept, so a layer still has its state when the user comes back to
    // it.
    if (!chosen.display) chosen.display = appendItem(chosen.builder(), {.x = inset, .y = layerTop_});
    for (const Layer& layer : layers_)
        if (layer.display) layer.display->visible(&layer == &chosen);
}

bool XDBlockingSelectRoundType::handleBackKeyReleased() {
    // showLayer leaves one layer visible, so the first visible one found is the one to ask.
    for (const Layer& layer : layers_)
        if (layer.display && layer.display->visible()) return layer.display->handleBackKeyReleased();
    return false;
}

Ptr<XD> XDBlockingSelectRoundType::buildPracticeLayer() {
    const auto type = XLogicRoundType::fetchRoundType(genericRoundTypeUUID);
    const auto panel = std::make_shared<XDConfigPracticeRound>(XDConfigPracticeRound::Options{
        .maxWidth = contentSize().w, .offer = rounds::offerOnScreen(*type, question_.roundOptionLimits)});
    // The button's action refers to the panel without owning it; the layer holds both, which keeps
    // the reference valid. The options are read when OK is pressed, not now.
    return framed(panel, [this, &panel = *panel] { handOver(genericRoundTypeUUID, panel.getOptions()); });
}

Ptr<XD> XDBlockingSelectRoundType::buildRoundLayer(std::vector<CategoryChoice> choices,
                                                   const std::string& positionKey) {
    constexpr double columnWidth = 76, gap = 2;
    // Removed before the titles are gathered, so that a position means the same entry in choices
    // and in the column.
    std::erase_if(choices, [](const CategoryChoice& choice) { return !choice.isPresent; });
    std::vector<std::string> titles;
    for (const CategoryChoice& choice : choices) titles.push_back(choice.title);
    const Setting<int> lastPosition{positionKey, 1};
    // A stored 9 with seven categories left becomes 7. The clamp needs at least one category to
    // remain.
    const int current = std::clamp(lastPosition.get(), 1, int(choices.size()));

    const auto content = std::make_shared<XD>();
    const auto list = content->appendItem<RoundList>(
        {.size = {contentSize().w - columnWidth - gap, contentSize().h},
         .chosen = [this](const Uuid& type) { handleRoundTypeSelected(type, type, std::nullopt); },
         .selected = question_.selected},
        {.x = columnWidth + gap});
    // Filled before the column is added, with the category that the column marks as current.
    list->showRoundTypes(fetchRoundTypes(choices[current - 1].categories));

    // Copies choices, because the column calls this long after the function has returned.
    const auto changed = [this, &list = *list, choices, lastPosition](int position) {
        lastPosition.set(position);
        list.showRoundTypes(fetchRoundTypes(choices[position - 1].categories));
    };
    content->appendItem<CategoryColumn>(
        {.size = {columnWidth, contentSize().h}, .titles = titles, .position = current, .changed = changed});
    return framed(content, [&list = *list] { list.chooseSelected(); });
}

Ptr<XD> XDBlockingSelectRoundType::buildSingleList(const std::vector<Uuid>& categories) {
    const auto chosen = [this](const Uuid& type) {
        // Unlike the catalogue, which passes no earlier options, this opens the overlay with those
        // remembered for the type.
        handleRoundTypeSelected(type, type, rememberedOptions(type));
    };
    const auto list = std::make_shared<RoundList>(
        RoundList::Options{.size = contentSize(), .chosen = chosen, .selected = question_.selected});
    list->showRoundTypes(fetchRoundTypes(categories));
    return framed(list, [&list = *list] { list.chooseSelected(); });
}

Ptr<XD> XDBlockingSelectRoundType::buildCloneLayer(XEnumCategoryType category) {
    auto rounds = XLogicRound::fetchMostRecentInstancesOfRoundTypes(question_.archerUUID, 10, category);
    // Filtered after the fetch, so fewer than ten rounds may be listed even if the archer has shot
    // more.
    std::erase_if(rounds, [this](const Ptr<XLogicRound>& round) { return !allowsAgain(*round->roundType); });

    const auto chosen = [this](const Uuid& round) { handleRoundSelected(round); };
    const auto list = std::make_shared<RoundList>(
        RoundList::Options{.size = contentSize(), .chosen = chosen, .selected = question_.selected});
    list->showRounds(rounds);
    return framed(list, [&list = *list] { list.chooseSelected(); });
}

Ptr<XD> XDBlockingSelectRoundType::buildCustomLayer(
    const std::function<Ptr<XD>(ui::Size, HandOver)>& makeWizard) {
    // A wizard gets no OK button, so it takes over that strip, less the padding at the bottom. In
    // a room 500 high with layerTop_ 60, the usual content is 384 high and a wizard gets 424,
    // which is the layer's 440 less 8 above and 8 below.
    const ui::Size room{contentSize().w, contentSize().h + okRoom - padding};
    return framed(
        makeWizard(room, [this](const Uuid& type, const RoundOptions& options) { handOver(type, options); }));
}

Ptr<XD> XDBlockingSelectRoundType::framed(const Ptr<XD>& content, std::function<void()> ok) {
    const ui::Size size{room_.w - 2 * inset, room_.h - layerTop_};
    const auto layer = std::make_shared<XD>();
    layer->add(styles::titleBox.box(size));
    layer->appendItem(content, {.x = padding, .y = padding});
    if (!ok) return layer;
    const auto button =
        layer->appendItem<XDMenuButton>({.buttonTitle = tr("ok"),
                                         .releaseAction = [this, ok] { scope_.afterOpen(0, ok); },
                                         .size = MenuButton::isMini,
                                         .backgroundColor = "BUTTON_BGCOLOR_DGREEN"});
    // Centres the button in the strip of okRoom at the bottom: one 30 high starts 39 above the
    // edge, with 9 free on either side.
    button->moveTo((size.w - button->measure().w) / 2, size.h - (okRoom + button->measure().h) / 2);
    return layer;
}

ui::Size XDBlockingSelectRoundType::contentSize() const {
    // Must agree with framed: the inset lies outside the box and the padding inside it, so a room
    // 320 wide leaves 284.
    return {room_.w - 2 * (inset + padding), room_.h - layerTop_ - padding - okRoom};
}

// Applies the limits of the question to rounds already shot, so that a kind which may not be
// chosen anew cannot come in as a copy. Kinds without a limit pass.
bool XDBlockingSelectRoundType::allowsAgain(const XLogicRoundType& type) const {
    if (type.isWAMatchPlay()) return question_.allowElimination;
    if (type.isCustomTargetRound()) return question_.allowCustom;
    return !type.isPracticeSession() || question_.allowPractice;
}

// Closing the pop-up destroys this object, so what is needed afterwards is copied first.
void XDBlockingSelectRoundType::handleRoundTypeSelected(const Uuid& card, const Uuid& roundTypeUUID,
                                                        std::optional<RoundOptions> earlier) {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(roundTypeUUID);
    // The type may have gone since the list was filled, and one without a face group is refused as
    // well.
    if (!type || !type->faceGroup()) return refuse();
    const auto answered = [callback = *question_.callback, askAgain = question_.askAgain, card,
                           roundTypeUUID](const std::optional<RoundOptions>& options) {
        // Without options the question is asked again with the card that was tapped, which for a
        // repeated round is the round and not its type.
        options ? callback(roundTypeUUID, *options) : askAgain(card);
    };
    const route::OverlayRoundTypeOptions options{.roundType = roundTypeUUID,
                                                 .roundOptions = std::move(earlier),
                                                 .roundOptionLimits = question_.roundOptionLimits,
                                                 .callback = answered};
    closePopup(*this);
    nav().overlay(nav().showing(), options);
}

// A practice session has no sets to adjust, so no options are asked for.
void XDBlockingSelectRoundType::handleRoundSelected(const Uuid& roundUUID) {
    const auto round = XLogicRound::fetchRoundIfExists(roundUUID);
    if (!round) return refuse();
    const RoundOptions options = round->extractOptionList();
    // The round's own options go along as the starting values of the overlay.
    if (!round->roundType->isPracticeSession())
        return handleRoundTypeSelected(roundUUID, round->roundTypeUUID, options);
    // No overlay follows that could fill in a missing target, so such a session is refused here.
    if (!hasPracticeTarget(options)) return refuse();
    handOver(genericRoundTypeUUID, options);
}

void XDBlockingSelectRoundType::handOver(const Uuid& roundTypeUUID, const RoundOptions& options) {
    // Holds copies, as both arguments are references and may belong to a layer that goes with the
    // pop-up.
    const auto answered = [callback = *question_.callback, roundTypeUUID, options] {
        callback(roundTypeUUID, options);
    };
    closePopup(*this);
    answered();
}
