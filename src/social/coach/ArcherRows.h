#pragma once

#include <set>

#include "XDCommon/lists/XDPickerVertical.h"
#include "base/Uuid.h"

namespace social {

// The archers that a coach can write to and score for, without those whose groups are all hidden.
std::vector<Uuid> fetchArchersInView(const Uuid& coach);

// Archers in rows, with their pictures, and perhaps with checkboxes that are checked at first.
class ArcherRows final : public XDPickerVertical {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        std::vector<Uuid> archers{};
        bool includeCheckbox = false;
        std::function<void(const Uuid& archer, bool isIncluded)> selectionChangeAction{};
        std::function<void(const Uuid& archer)> selectArcherAction{};  // at the second tap on a row
        std::string noArchers{};                                       // shown instead of an empty list
    };
    explicit ArcherRows(const Options&);

    std::vector<Uuid> included() const;  // the checked ones, in their order

private:
    static XDPicker::Options listOf(const Options&, ArcherRows*);

    std::vector<Uuid> archers_;
    std::set<Uuid> excluded_;
};

}  // namespace social
