/*
 * Shows a stored answer about one record and replaces it when it is too old. Enabling the box
 * draws what is stored and then checks its age, which leads to nothing, a request, or a timer that
 * checks again. A subclass supplies the request and the drawing through fetchData and
 * buildRendering. New data goes into the setting first and the view is then redrawn from there, so
 * old and new answers take the same path to the screen.
 */
#include "social/coach/XDCWidgetBox.h"

#include <algorithm>

#include "XDCommon/texts/XDTextTimeSince.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "data/sync/ServerLink.h"

namespace {

constexpr int retryMs = 5000;  // while the cloud service is unavailable
constexpr char dataKey[] = "lastestServerData", timeKey[] = "lastestServerDataTime";

}  // namespace

// Data that is missing or not an object becomes null, which the box treats as no answer yet, so a
// damaged entry leads to a new request.
social::LatestAnswer social::LatestAnswer::fromJson(const Json& stored) {
    Json data = member<Json>(stored, dataKey).value_or(nullptr);
    return {data.is_object() ? std::move(data) : Json(), member<std::int64_t>(stored, timeKey)};
}

Json social::LatestAnswer::toJson() const {
    Json stored = Json::object();
    if (!data.is_null()) stored[dataKey] = data;
    if (time) stored[timeKey] = *time;
    return stored;
}

XDCWidgetBox::XDCWidgetBox(const Options& options)
    : size_{options.maxWidth, options.maxHeight},
      autoRefreshSeconds_(options.autoRefreshSeconds),
      since_(options.since),
      latest_{appLocalPersistence::binPreference(options.recordUUID, options.cwidgetName)} {
    const auto background = add(options.style.box(size_));
    background->onTap([this](const ui::Tap& event) { return tap(event.count); });
    view_ = appendItem<XD>({});
    updated_ = appendItem<XDTextTimeSince>({.prefix = tr("updated"),
                                            .label = {.x = size_.w - 4,
                                                      .y = size_.h - 13,
                                                      .font = ItalicFontName,
                                                      .fontSize = smallestFontSize,
                                                      .align = ui::Align::Right,
                                                      .scalingToWidthX = size_.w - 8}});
    // Matches the initial isEnabled_ of false. setIsEnabled(false) on a new box returns early and
    // would not hide it.
    visible(false);
}

void XDCWidgetBox::setIsEnabled(bool isEnabled) {
    if (std::exchange(isEnabled_, isEnabled) == isEnabled) return;
    visible(isEnabled);
    if (!isEnabled) return;
    // Draws before asking, so the stored answer is on screen while a request runs.
    updateView();
    updateIfNecessary();
}

void XDCWidgetBox::updateIfNecessary() {
    // Drops a waiting retry first, so that calls from outside and from the timer don't add up to
    // several timers.
    scope_.cancel(retry_);
    if (!isEnabled_ || isBusy_) return;
    const auto known = latest_.get();
    const std::int64_t now = Clock::epoch();
    // The later of the two limits counts. With now = 10000, a refresh time of 3600 and since_ =
    // 8000, the limit is max(8000, 6400) = 8000: an answer from 9000 is kept, one from 7000 is
    // not.
    const bool isYoung = !known.data.is_null() && known.time &&
                         *known.time <= now &&  // a clock may be set back
                         *known.time >= std::max(since_, now - autoRefreshSeconds_);
    if (isYoung) return;
    if (server().isAvailable()) return fetchServerUpdate(false);
    retry_ = scope_.after(retryMs, [this] { updateIfNecessary(); });
}

bool XDCWidgetBox::tap(int count) {
    if (count == 2) fetchServerUpdate(true);
    return count == 2;
}

void XDCWidgetBox::fetchServerUpdate(bool isAskedFor) {
    const auto show = scope_.guard([this] {
        isBusy_ = false;
        busy_.lower();
        updateView();
    });
    // Not guarded, and with its own copy of latest_, so an answer that arrives after the box was
    // removed is still stored. Only the redrawing depends on the box.
    const auto keep = [show, latest = latest_](const Json& data) {
        latest.set({data, Clock::epoch()});
        show();
    };
    const auto fail = scope_.guard([show, isAskedFor] {
        if (isAskedFor) notices().transientWarning(tr("updateFromServerFailed"), 2000, true);
        show();
    });
    // The handlers have to run after fetchData returns: show clears isBusy_, and this assignment
    // would set it again.
    isBusy_ = fetchData({keep, fail});
    if (isBusy_ && isAskedFor) busy_.raise(*this, size_, 3).startSpinner();
}

void XDCWidgetBox::updateView() {
    const auto known = latest_.get();
    updated_->updateTime(known.time);
    view_->clear();
    if (!known.data.is_null()) return void(view_->appendItem(buildRendering(known.data), {.x = 4, .y = 2}));
    view_->appendItem<XDText>({.text = tr("cwidget_waiting"),
                               .x = size_.w / 2,
                               .y = size_.h / 2 - 8,
                               .font = BoldFontName,
                               .fontSize = 14,
                               .align = ui::Align::Centre,
                               .color = "RED_DARK",
                               .scalingToWidthX = size_.w - 10});
}
