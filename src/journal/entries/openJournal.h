#pragma once

#include <functional>

#include "app/routes/journal.h"
#include "base/Scope.h"

namespace journal {

struct JournalPopup {
    std::string title{};     // empty: "Journal"
    std::string subtitle{};  // what it is about
    std::function<void()> exitCallback{};
};
void openJournal(Scope& owner, const route::XDJournal&, const JournalPopup& = {});  // with a click

}  // namespace journal
