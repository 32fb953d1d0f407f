#pragma once

#include <functional>

#include "app/routes/journal.h"
#include "base/Scope.h"

namespace journal {

struct JournalPopup {
    std::string title{};     // empty: "Journal"
    std::string subtitle{};  // what the entries are about
    std::function<void()> exitCallback{};
};
void openJournal(Scope& owner, const route::XDJournal&, const JournalPopup& = {});  // plays a click

}  // namespace journal
