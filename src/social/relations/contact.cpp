/*
 * Turns the phone number or mail address in a person's record into a call or a mail, after asking
 * the user. What fails the checks ends in a warning: an address before the question, a number that
 * cannot be dialled after it.
 */
#include "social/relations/contact.h"

#include <algorithm>

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "platform/sys.h"
#include "social/shownName.h"

namespace social {

namespace {

bool isDigit(char c) {
    return c >= '0' && c <= '9';
}

}  // namespace

// Codes with "*" and "#" can change the settings of a phone, so they are refused. "+44 (0)20" becomes
// "+4420".
std::optional<std::string> dialled(std::string phone) {
    if (phone.find_first_of("*#") != phone.npos) return {};
    constexpr std::string_view onlyAtHome = "(0)";
    const std::size_t at = phone.find(onlyAtHome);
    // Without a "+", find returns npos, which is not below the position, so "(0)20 123" keeps its
    // zero and becomes "020123".
    if (at != phone.npos && phone.find('+') < at) phone.erase(at, onlyAtHome.size());
    std::string number;
    for (const char c : phone)
        if (isDigit(c) || (c == '+' && number.empty())) number += c;
    // A lone "+" would otherwise pass as a number.
    if (std::ranges::none_of(number, isDigit)) return {};
    return number;
}

bool isMailAddress(const std::string& email) {
    const auto isPlain = [](char c) {
        return isDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
               std::string_view("@.!$'*+-/=^_`{|}~").find(c) != std::string_view::npos;
    };
    const std::size_t at = email.find('@');
    // An empty text fails because npos + 1 wraps to 0, which is not below its size. A text without
    // "@" passes both tests of the position and is refused only by the count.
    return std::ranges::all_of(email, isPlain) && !email.starts_with('-') && at > 0 &&
           at + 1 < email.size() && std::ranges::count(email, '@') == 1;
}

void offerCall(const XLogicUser& user) {
    if (!user.phone) return warningAlert(tr("user_phoneNotKnown"));
    // The number is copied, since the answer may come when the user record is gone.
    suggest(nav().showing(), tr("xdCardArcher_wantToCall", shownName(user)), [phone = *user.phone] {
        const auto number = dialled(phone);
        if (!number) return warningAlert(tr("user_phoneNotKnown"));
        sys::openOutside("tel:" + *number);
    });
}

void offerMail(const XLogicUser& user) {
    if (!user.email || !isMailAddress(*user.email)) return warningAlert(tr("user_emailNotKnown"));
    suggest(nav().showing(), tr("xdCardArcher_wantToEmail", shownName(user)),
            [email = *user.email] { sys::mail({.to = email}); });
}

}  // namespace social
