/*
 * Loads an archer's reports into a picker of cards and looks after their order and counts.
 * initializeState() makes the host that the cards share, load() builds the cards and starts a
 * frame timer, and findUncounted() queues the cards with dirty counts in uncounted_. On each frame
 * countOneMore() may take one card from that queue and have it counted. Adding, moving and
 * deleting change the picker first and then call renumber(), which copies the picker's order to
 * the reports.
 */
#include "analysis/lists/XDAnalysisDataPicker.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "XDCommon/lists/XDPickerVertical.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

using analysis::ReportKind;

XDAnalysisDataPicker::XDAnalysisDataPicker(const Options& options) : options_(options) {}

void XDAnalysisDataPicker::initializeState(const Uuid& archer, const Ptr<reports::ReportManager>& manager,
                                           const std::optional<ReportKind::LatestChanges>& changes,
                                           const Selected& selected) {
    const auto moveUp = [this](Card& card) {
        if (picker_->moveItemUp(card)) moved(card);
    };
    const auto moveDown = [this](Card& card) {
        if (picker_->moveItemDown(card)) moved(card);
    };
    // The cards hold this same host, so the changes that findUncounted() stores in it later reach
    // cards that already exist.
    host_ = std::make_shared<Card::Host>(Card::Host{.kind = *options_.kind,
                                                    .manager = manager,
                                                    .archer = archer,
                                                    .erase = [this](Card& card) { erase(card); },
                                                    .moveUp = moveUp,
                                                    .moveDown = moveDown});
    // Must come before findUncounted(): it empties the queue and builds the picker whose cards are
    // then checked.
    load(selected);
    knowsChanges_ = changes.has_value();
    if (changes) findUncounted(*changes);
}

void XDAnalysisDataPicker::load(const Selected& selected) {
    const ReportKind& kind = **options_.kind;
    auto reports = kind.fetchAll(host_->archer);
    addReportOf(selected, reports);

    // Read after addReportOf(), which may have made the new report the last selected one. That
    // card is then selected and scrolled to below.
    const auto last = kind.lastSelected.get();
    XDPickerItem::List cards;
    Ptr<Card> lastSelected;
    uncounted_.clear();
    for (const auto& report : reports) {
        const auto card = cardOf(report);
        if (report->uuid == last) lastSelected = card;
        cards.push_back(card);
    }
    if (picker_) picker_->remove();
    // The callback may keep its reference to kind after this method ends, because kind is the
    // object that the options point to and not a local copy.
    picker_ =
        appendItem<XDPickerVertical>({.maxWidth = options_.maxWidth,
                                      .maxHeight = options_.maxHeight,
                                      .style = styles::pickerCards,
                                      .pickerList = std::move(cards),
                                      .onItemSelectCallback = [&kind](XDPickerItem& card) {
                                          notices().playSound("click");
                                          kind.lastSelected.set(dynamic_cast<Card&>(card).report()->uuid);
                                      }});
    if (lastSelected) {
        picker_->selectItem(*lastSelected);
        picker_->jumpToItem(*lastSelected);
    }
    if (offer_) std::exchange(offer_, nullptr)->remove();
    if (reports.empty()) offerInitialReports();
    // A reload can come while the earlier timer still runs. Without this, two timers would count
    // side by side.
    scope_.cancel(counting_);
    counting_ = scope_.eachFrame([this](double) { countOneMore(); });
}

void XDAnalysisDataPicker::findUncounted(const ReportKind::LatestChanges& changes) {
    // Stored before the loop, because latestChange() looks the times up in the host.
    host_->changes = changes;
    for (const auto& item : picker_->pickerList()) {
        const auto card = std::static_pointer_cast<Card>(item);
        card->report()->checkUpdateTime(card->latestChange());
        if (card->report()->areCountsDirty()) uncounted_.push_back(card);
    }
}

void XDAnalysisDataPicker::addReportOf(const Selected& selected, ReportKind::Reports& reports) const {
    // The round wins if both are given. Without a face group there is nothing to report on, and
    // the list stays as it is.
    const auto round = selected.round ? selected.round : selected.endSet ? selected.endSet->round() : nullptr;
    if (!round || !round->faceGroup) return;
    const char* const option = selected.round ? "selectedRound" : "selectedEndSet";
    const auto isOfOne = [&](const Ptr<XLogicReport>& report) { return report->options().contains(option); };
    // Searches from the end for an earlier report of the same sort, so that the new one replaces
    // it. A report about a round does not replace one about an end set.
    const auto old = std::find_if(reports.rbegin(), reports.rend(), isOfOne);
    if (old != reports.rend()) {
        (*old)->erase();
        // Turns the reverse iterator into a forward one to the same element. In A, B, C with old
        // at B, next(old) is at A, and its base() is B.
        reports.erase(std::next(old).base());
    }
    const auto report = XLogicReport::about(
        *round->faceGroup, host_->archer,
        tr(selected.round ? "appConstantsScopeSelectedRound" : "appConstantsScopeSelectedEndSet"));
    selected.round ? report->setSelectedRound(*round) : report->setSelectedEndSet(*selected.endSet);
    reports.push_back(report);
    options_.kind->lastSelected.set(report->uuid);
}

Ptr<XDPickerItemReport> XDAnalysisDataPicker::cardOf(const Ptr<XLogicReport>& report) const {
    return std::make_shared<Card>(report, options_.maxWidth - 10, host_);
}

void XDAnalysisDataPicker::countOneMore() {
    const auto isInView = [this](const auto& card) { return picker_->isItemInView(*card); };
    const auto isBare = [&](const auto& card) {
        return isInView(card) && card->state() != XDPickerItem::State::Rendered;
    };
    // Drawing goes first: as long as a card in view is not rendered, this frame counts nothing.
    if (!db().isOpen() || std::ranges::any_of(picker_->pickerList(), isBare)) return;
    // The flag is set before the answer arrives, so later frames do not ask again.
    if (!std::exchange(knowsChanges_, true)) {
        const auto take = [this](const ReportKind::LatestChanges& changes) { findUncounted(changes); };
        return options_.kind->fetchChanges({**host_->manager, scope_, host_->archer}, take);
    }
    // A queued card may have been deleted, or counted meanwhile through an action of the archer.
    // Either way it needs no count from here.
    std::erase_if(uncounted_, [](const Ptr<Card>& card) {
        return !card->myPicker() || !card->report()->areCountsDirty();
    });
    if (uncounted_.empty()) return scope_.cancel(counting_);
    const auto last = lastCounted_.lock();
    // A local manager counts one report at a time, so the next waits until the last is done or its
    // card has left the picker. With another manager, the next count may start while the last is
    // still on its way.
    if (last && last->myPicker() && last->isCounting() && host_->manager->isLocal()) return;
    // Cards in view go first, then the order of the queue. With A, B, C queued and only C in view,
    // C is counted first and A after it.
    auto next = std::ranges::find_if(uncounted_, isInView);
    if (next == uncounted_.end()) next = uncounted_.begin();
    // A copy of the pointer, because erasing the element makes the iterator invalid.
    const auto card = *next;
    uncounted_.erase(next);
    lastCounted_ = card;
    card->refreshReportCounts();
}

void XDAnalysisDataPicker::assertReport(const Ptr<XLogicReport>& report) {
    if (!picker_) return report->save();  // the next load finds it
    if (offer_) std::exchange(offer_, nullptr)->remove();
    const auto card = cardOf(report);
    // The new card goes to the top, and renumber() then moves the others down: reports at places 1
    // and 2 get 2 and 3. The count is started directly, without the queue.
    picker_->insertItem(card, 1);
    renumber();
    picker_->selectItem(*card);
    picker_->scrollToItem(*card);
    card->refreshReportCounts();
}

void XDAnalysisDataPicker::renumber() {
    // One transaction for all places, since a single move or deletion can change many of them.
    Transaction transaction;
    int place = 0;
    for (const auto& card : picker_->pickerList()) dynamic_cast<Card&>(*card).report()->setIndex(++place);
    transaction.commit();
}

void XDAnalysisDataPicker::moved(Card& card) {
    renumber();
    picker_->scrollToItem(card);
}

void XDAnalysisDataPicker::erase(Card& card) {
    // Keeps the report alive on its own, since the card may be gone once the picker has deleted
    // it.
    const auto report = card.report();
    picker_->deleteItem(card);
    report->erase();
    renumber();
}

void XDAnalysisDataPicker::suspend() {
    // Counting starts again only with the next load().
    scope_.cancel(counting_);
    if (picker_) picker_->suspend();
}

void XDAnalysisDataPicker::offerInitialReports() {
    const auto offer = std::make_shared<XD>();
    const auto text = offer->add(newSplaination({.text = tr("newAnalysis_noReports"),
                                                 .at = {options_.maxWidth / 2, 0, ui::Top},
                                                 .width = options_.maxWidth - 20,
                                                 .align = ui::Align::Centre}));
    const double height = text->size().h + 40;
    offer
        ->add(std::make_shared<XDisplayMenuButton>(
            MenuButton::Options{.buttonTitle = tr("newAnalysis_createInitialReports"),
                                .releaseAction = [this] { createInitialReports(); },
                                .size = MenuButton::isShort,
                                .backgroundColor = "BUTTON_BGCOLOR_GOLD"}))
        ->moveTo(options_.maxWidth / 2, height);
    offer_ = add(offer);
    // Leaves a third of the free height above the offer. With a maxHeight of 400 and a text 60
    // high, height is 100 and the offer starts at (400 - 100) / 3 = 100.
    offer->moveTo(0, (options_.maxHeight - height) / 3);
}

void XDAnalysisDataPicker::createInitialReports() {
    const auto create = [this](const ReportKind::LatestChanges& changes) {
        const auto reports = options_.kind->initialReports(host_->archer, changes);
        if (reports.empty()) return notices().transientWarning(tr("newAnalysis_cannotCreateDefaultReports"));
        // Each report is inserted at the top, so the last one ends up first: A, B are shown as B,
        // A. The first call also removes the offer.
        for (const auto& report : reports) assertReport(report);
    };
    const auto tell = [] { notices().transientWarning(tr("communication_unableToCommunicateWithDatabase")); };
    options_.kind->fetchChanges({**host_->manager, scope_, host_->archer, tell, true}, create);
}
