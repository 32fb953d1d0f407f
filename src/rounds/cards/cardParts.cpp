/*
 * Small factories that give the cards a common look: each returns a line, icon or part for the
 * caller to place, and addLock() alone changes a content that is passed in.
 */
#include "rounds/cards/cardParts.h"

#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/scoreLine.h"
#include "rounds/cards/cardTexts.h"

namespace cardParts {

CardContent::Line title(const std::string& text, double fontSize) {
    return {text, fontSize, BoldFontName, "VERY_DARK_ORANGE"};
}

// The hits setting is read while the line is built, so a later change shows only when the content
// is built again.
CardContent::Line score(const Totals& totals, double fontSize) {
    return {scoreLine(totals, sharedSettings::doShowHits.get()), fontSize, BoldFontName, "DARK_ORANGE"};
}

CardContent::Icon picture() {
    return {"icons/camera.png", tr("iconsHasPicture")};
}

CardContent::Icon completion(bool isComplete, const std::string& help) {
    return {isComplete ? "icons/checkmarkFilled.png" : "icons/checkmarkEmpty.png", help};
}

CardContent::Icon chat(int unreadCount) {
    return {"icons/message.png", tr("matchHasChatMessages"), unreadCount};
}

CardContent::Icon lock(const std::string& reason) {
    return {"icons/lock.png", reason};
}

// No event and an event without a reason both end as nullopt, and then no icon is added.
void addLock(CardContent& content, const Ptr<XLogicEvent>& event) {
    if (const auto reason = event ? event->whyLocked() : std::nullopt) content.icons.push_back(lock(*reason));
}

CardContent::Part wideWatermark(const std::string& image) {
    return CardContent::image(image, {210, 35}, .35);
}

}  // namespace cardParts
