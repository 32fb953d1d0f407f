/*
 * Turns a stored favourite into the lines, icons and watermark of a card, and offers to rename or
 * delete it. The card keeps only the uuid and fetches the record whenever it needs it, so each use
 * has to cope with a favourite that is gone. Settings exist at two levels, for the whole round and
 * for each of its sets, and the helpers below merge them into one line per set. A new name is
 * saved here, while deletion is handed to the owner of the list through deleteCallback_.
 */
#include "events/favourites/XDPickerItemFavorite.h"

#include <algorithm>

#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/buttons/XDisplayCategoryIcon.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/items/faceImages.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

using Line = CardContent::Line;

// Shared by heightFor() and setLines(), which must agree, or the lines would not fit the card's
// height.
constexpr std::size_t mostSetLines = 4;

// At least one line is counted, because a practice session gets one whatever sets it has. One set
// gives 54 + 14 = 68, three give 96, and four or more give 110.
double heightFor(const XLogicRoundType& type) {
    return 54 + 14. * double(std::clamp<std::size_t>(type.roundSets.size(), 1, mostSetLines));
}

Line setLine(const std::string& text, bool timer, bool numbered, bool metrics) {
    Line line{text, 12, ItalicFontName, "VERY_DARK_ORANGE"};
    if (timer) line.icons.push_back({"icons/clock.png", tr("iconsTimer")});
    if (numbered) line.icons.push_back({"qelIcons/numberHash.png", tr("iconsNumbered")});
    if (metrics) line.icons.push_back({"qelIcons/shotMetrics.png", tr("xdPickerItemRound_metricsInUse")});
    return line;
}

// A set without an entry of its own gets default options.
SetOptions chosenFor(const XLogicRoundSet& set, const RoundOptions& options) {
    const auto entry = options.endSetOptions.find(set.uuid);
    return entry == options.endSetOptions.end() ? SetOptions{} : entry->second;
}

std::vector<Line> setLines(const XLogicRoundType& type, const RoundOptions& options) {
    if (type.isPracticeSession())
        return {setLine(displayStringOf(XLogicDistance::fetchDistanceIfExists(options.distanceUUID)),
                        options.useTimer, options.numberedArrows, options.useShotMetrics)};
    std::vector<Line> lines;
    for (const auto& set : type.roundSets) {
        // The last line is given up for "more" only if there are too many sets. Four sets fill all
        // four lines; six show the first three and then "more".
        if (lines.size() + 1 == mostSetLines && type.roundSets.size() > mostSetLines) {
            lines.push_back(setLine(tr("more"), false, false, false));
            break;
        }
        // A value chosen for the set wins over that of the round, even if it is false: with the
        // round's timer on and the set's timer set to false, there is no clock. Shots per end and
        // face are taken from the set alone.
        const SetOptions chosen = chosenFor(*set, options);
        lines.push_back(
            setLine(set->getDisplayString(chosen.shotsPerEnd, XLogicFace::fetchFaceIfExists(chosen.faceUUID)),
                    chosen.timerEnabled.value_or(options.useTimer),
                    chosen.numberedArrows.value_or(options.numberedArrows),
                    chosen.shotMetrics.value_or(options.useShotMetrics)));
    }
    return lines;
}

// The face for the watermark, or nullptr if the round has several sets, as these may use different
// faces. The check of the size also ensures that front() has something to return.
Ptr<XLogicFace> onlyFaceOf(const XLogicRoundType& type, const RoundOptions& options) {
    if (type.isPracticeSession()) return XLogicFace::fetchFaceIfExists(options.faceUUID);
    if (type.roundSets.size() != 1) return nullptr;
    return XLogicFace::fetchFaceIfExists(chosenFor(*type.roundSets.front(), options).faceUUID);
}

}  // namespace

// The favourite must have a round type here, because its number of sets fixes the height of the
// card.
XDPickerItemFavorite::XDPickerItemFavorite(const Options& options)
    : ContentCard({.maxWidth = options.maxWidth,
                   .maxHeight = heightFor(*options.favorite->roundType()),
                   .style = styles::grayCard,
                   .styleWarning = styles::grayCardWarning}),
      uuid(options.favorite->uuid),
      showEventData_(options.showEventData),
      deleteCallback_(*options.deleteCallback) {}

Ptr<XLogicFavorite> XDPickerItemFavorite::favorite() const {
    return fetch<XLogicFavorite>(uuid);
}

std::string XDPickerItemFavorite::preTitle() const {
    const auto shown = favorite();
    return shown ? shown->getDisplayString() : "";
}

CardContent XDPickerItemFavorite::content() {
    const auto shown = favorite();
    const auto type = shown ? shown->roundType() : nullptr;
    // Without the favourite or its round type the card stays empty.
    if (!type) return {};
    const RoundOptions& options = shown->roundOptions;

    CardContent content{.heading = {{shown->getDisplayString(), 16, BoldFontName}}};
    if (const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(options.scoringStyleUUID))
        content.lines.push_back({style->getDisplayString()});
    std::ranges::move(setLines(*type, options), std::back_inserter(content.lines));
    // The place is left out both when event data is not wanted and when the favourite has no
    // location.
    if (const auto place = showEventData_ ? shown->location() : nullptr)
        content.lines.push_back({"@ " + place->getDisplayString()});

    const auto category = XDisplayCategoryIcon::iconOf({.categoryType = shown->categoryType});
    content.icons.push_back({category.iconPath, category.tapString});
    if (options.useInsideOut)
        content.icons.push_back({"icons/scoringInsideOut.png", tr("xdCustomRoundReview_ScoreInsideOut")});
    if (showEventData_ && shown->eventType == XEnumEventType::COMPETITION)
        content.icons.push_back({"icons/medal.png", tr("iconsCompetition")});

    // Used for the size on the card and for fetching the image, so that the two match.
    constexpr double edge = 56;
    if (const auto face = onlyFaceOf(*type, options))
        content.watermarks = {{std::string(face->uuid.text()),
                               {edge, edge},
                               [face] { return fetchFaceImage(*face, edge); },
                               .12}};
    return content;
}

// Adds the buttons to the selection group. Both work on this card, so renaming and deleting are
// offered only from a selected one.
void XDPickerItemFavorite::_assertionsForSelected() {
    popHint(tr("favorite_tapAgain"));
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "cardFavorite",
         .height = 44,
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { onEditName(); }}, {"DELETE", [this] { deleteFavorite(); }}}});
}

void XDPickerItemFavorite::onEditName() {
    // Runs when the archer has entered a name, by which time the favourite may have been deleted;
    // hence the new fetch. The card is refreshed after saving, so that it shows the new name.
    const auto store = [this](const std::string& name) {
        const auto renamed = favorite();
        if (!renamed) return;
        renamed->name = name;
        renamed->save();
        refresh();
    };
    // Without a name of its own, the favourite's display string is offered as a mere proposal.
    if (const auto shown = favorite())
        utilsEdit::editName(scope_, {.value = shown->getDisplayString(),
                                     .title = tr("xdCardFavorite_favoriteName"),
                                     .isProposal = !shown->name,
                                     .callback = store});
}

// Only asks and passes on the answer. The owner of the list erases the record and removes the
// card, as it also has to look after its submit button.
void XDPickerItemFavorite::deleteFavorite() {
    confirm(scope_, tr("sceneFavoritesRemoveConfirm"),
            thenBehindIndicator(scope_, [this] { deleteCallback_(*this); }));
}
