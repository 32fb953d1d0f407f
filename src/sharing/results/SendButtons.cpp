/*
 * Shows three buttons that post a result to Twitter or Facebook or mail it. A press looks up the
 * current result, and std::visit picks the function of utilsSocial that fits an end-set, a round
 * or an event.
 */
#include "sharing/results/SendButtons.h"

#include "XDCommon/buttons/XDButton.h"
#include "app/behindIndicator.h"
#include "model/people/XLogicUser.h"
#include "platform/sys.h"
#include "sharing/results/utilsSocial.h"

using namespace utilsSocial;

namespace {

constexpr double pixelDiameter = 300;  // of the face in the picture
constexpr double mailOpensMs = 100;    // how long a mail may take to open

// Joins several lambdas into one object, so that std::visit can choose by the type in the variant.
// A new alternative in Result without a lambda here doesn't compile.
template <class... Functions>
struct Overloaded : Functions... {
    using Functions::operator()...;
};

void mail(const SendButtons::Result& result, const Uuid& archerUUID) {
    const auto archer = XLogicUser::fetchIfExists(archerUUID);
    std::visit(
        Overloaded{[&](const Ptr<XLogicSet>& set) { emailEndSetSummary(set, archer, pixelDiameter); },
                   [&](const Ptr<XLogicRound>& round) { emailRoundSummary(round, archer, pixelDiameter); },
                   [&](const Ptr<XLogicEvent>& event) { emailEventSummary(event, archer, pixelDiameter); }},
        result);
}
void postToFacebook(Scope& scope, const SendButtons::Result& result) {
    std::visit(
        Overloaded{
            [&](const Ptr<XLogicSet>& set) { onFacebookPostEndSetSummary(scope, set, pixelDiameter); },
            [&](const Ptr<XLogicRound>& round) { onFacebookPostRoundSummary(scope, round, pixelDiameter); },
            [&](const Ptr<XLogicEvent>& event) { onFacebookPostEventSummary(scope, event, pixelDiameter); }},
        result);
}
void postToTwitter(Scope& scope, const SendButtons::Result& result) {
    std::visit(
        Overloaded{
            [&](const Ptr<XLogicSet>& set) { onTwitterPostEndSetSummary(scope, set, pixelDiameter); },
            [&](const Ptr<XLogicRound>& round) { onTwitterPostRoundSummary(scope, round, pixelDiameter); },
            [&](const Ptr<XLogicEvent>& event) { onTwitterPostEventSummary(scope, event, pixelDiameter); }},
        result);
}

}  // namespace

// Copies the function out of the options, because the buttons use it long after the constructor
// has ended.
SendButtons::SendButtons(const Options& options) {
    const auto result = *options.result;
    const auto add = [this](const char* name, int place, std::function<void()> action) {
        // The buttons stand at x = 0, 35 and 70. With an edge of 32 the last ends at 102, which is
        // `width`.
        appendItem(XDButton::getButton(name, std::move(action), {.size = edge}), {.x = place * step});
    };
    add("TWITTER", 0, [this, result] { postToTwitter(scope_, result()); });
    add("FACEBOOK", 1, [this, result] { postToFacebook(scope_, result()); });
    // The archer is fixed when the buttons are made, while the result is looked up at the press.
    // The empty callback at the end exists just to hold the busy indicator for 100 ms more.
    add("EMAIL", 2, [this, result, archer = *options.archer] {
        behindIndicator(scope_, [=, this] {
            mail(result(), archer);
            // So that a second tap opens no second mail.
            scope_.after(mailOpensMs, [indicator = sys::busy()] {});
        });
    });
}
