/*
 * Puts small counters on the menu's buttons and keeps them up to date. A table ties each counter
 * to a button's name, an image, a corner and a function that counts for a user. Wrapping a button
 * builds the views of its rows and remembers them; an update asks their functions again. Buttons
 * have to be wrapped before the badges start to follow changes, or theirs stay uncounted until the
 * next change that matters.
 */
#include "menu/CountBadges.h"

#include "XDCommon/buttons/XDButton.h"
#include "base/edition.h"
#include "data/signals.h"
#include "model/matches/XLogicNotification.h"
#include "model/people/XLogicMessage.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "model/people/conversations.h"

namespace menu {

struct CountBadges::Kind {
    std::string_view button;
    const char* name;
    std::string_view image;
    bool isAtTop;  // top right; false: bottom left
    int (*count)(const Uuid& user);
};

namespace {

constexpr std::string_view speechBubble = "icons/message.png", countBubble = "qelIcons/countBubble.png";

// Reports the size it was given, whatever is added to it, so a badge that sticks out doesn't push
// the neighbours of its button away.
struct Place final : XD {
    explicit Place(ui::Size size) : size_(size) {}
    ui::Size measure() const override { return size_; }

private:
    const ui::Size size_;
};

// The sender is a template argument because the table holds plain function pointers, which can't
// capture one.
template <XEnumUserType sender>
int unreadFrom(const Uuid& user) {
    return unreadMessageFromUsersOfType(user, sender);
}
int requestsToCoach(const Uuid& user) {
    return XLogicRelation::pendingRelationRequests(user, XEnumRelationType::ARCHER_COACH);
}
int requestsOfArchers(const Uuid& user) {  // to a friend, or to their coach
    return edition() == Edition::Coach
               ? requestsToCoach(user)
               : XLogicRelation::pendingRelationRequests(user, XEnumRelationType::ARCHER_ARCHER);
}

}  // namespace

// clang-format off
const CountBadges::Kind CountBadges::kinds[] = {
    {"COACH",   "COACH_MESSAGES",  speechBubble, true,   unreadFrom<XEnumUserType::COACH>},
    {"COACH",   "COACH_REQUESTS",  countBubble,  false, requestsToCoach},
    {"ARCHERS", "ARCHER_MESSAGES", speechBubble, true,   unreadFrom<XEnumUserType::ARCHER>},
    {"ARCHERS", "FRIEND_REQUESTS", countBubble,  false, requestsOfArchers},
    {"NOTIFICATIONS", "INVITATIONS", countBubble,  true, XLogicNotification::unreadNotificationCount},
};
// clang-format on

Ptr<XD> CountBadges::on(const Ptr<XDButton>& button, std::string_view name, double edge) {
    constexpr double size = 30, inset = 7;
    const auto place = std::make_shared<Place>(button->measure());
    place->appendItem(button);
    // The loop goes on after a match, as a button can have two badges: "COACH" gets messages at
    // the top right and requests at the bottom left. A name without a row gets none.
    for (const Kind& kind : kinds) {
        if (kind.button != name) continue;
        // With an edge of 50 this is 50 - 30 / 2 = 35.
        const double lowest = edge - size / 2;  // above the caption
        const auto view = place->add(
            ui::group({.x = kind.isAtTop ? edge - inset : inset, .y = kind.isAtTop ? inset : lowest}));
        view->name = kind.name;
        view->overlapsOnPurpose = true;
        view->set(ui::Prop::Alpha, .85);
        view->add(ui::image({.file = {std::string(kind.image)}, .size = ui::Size{size, size}}))
            ->set(ui::Prop::Alpha, .7);
        const double y = kind.image == speechBubble ? -2 : 0;  // it has its point below
        const auto count =
            view->add(ui::text({.at = {0, y}, .font = BoldFontName, .fontSize = 10, .color = "BLACK"}));
        badges_.push_back({&kind, view, count});
    }
    return place;
}

void CountBadges::follow(Scope& scope) {
    update();
    // Forgets a timer of an earlier call. If that one never fired, the test below would ignore
    // every change from now on.
    update_ = Timer::None;
    recordChanged.connect(scope, [this, &scope](const RecordChange& change) {
        if (update_ != Timer::None ||
            !change.is<XLogicMessage, XLogicRelation, XLogicUser, XLogicNotification>())
            return;
        // While this timer is pending further changes are dropped, which loses nothing: the
        // recount reads the database afresh. It clears the timer first, so that the next change
        // can start another.
        update_ = scope.afterOpen(0, [this] {
            update_ = Timer::None;
            update();
        });
    });
}

void CountBadges::update() const {
    for (const Badge& badge : badges_) {
        const int count = badge.kind->count(db().currentUserUUID);
        badge.view->visible(count > 0);
        badge.count->text(std::to_string(count));
    }
}

}  // namespace menu
