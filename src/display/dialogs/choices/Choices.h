#pragma once

#include <algorithm>
#include <optional>

#include "data/enumeration.h"
#include "display/dialogs/choices/ChoiceRows.h"

namespace display {

// The values that choice rows stand for: those of an enumeration, records, or anything else that can be
// compared and has a `getDisplayString`.
template <class Choice>
class Choices {
public:
    Choices(std::vector<Choice> all, const std::optional<Choice>& current)
        : all_(std::move(all)), areRadios_(true) {
        if (current) preset_.push_back(*current);
    }
    Choices(std::vector<Choice> all, std::vector<Choice> ticked)
        : all_(std::move(all)), preset_(std::move(ticked)), areRadios_(false) {}

    Ptr<ChoiceRows> makeRows(ChoiceRows::Look look) {
        std::vector<ChoiceRows::Row> rows;
        for (const Choice& choice : all_)
            rows.push_back({labelOf(choice), std::ranges::count(preset_, choice) > 0});
        return rows_ = std::make_shared<ChoiceRows>(rows, areRadios_, look);
    }

    std::vector<Choice> several() const {  // in the order of the rows
        std::vector<Choice> chosen;
        for (std::size_t row = 0; row < all_.size(); ++row)
            if (rows_->isOn(row)) chosen.push_back(all_[row]);
        return chosen;
    }
    std::optional<Choice> one() const {  // the preset one if no row is on
        for (const std::vector<Choice>& candidates : {several(), preset_})
            if (!candidates.empty()) return candidates.front();
        return {};
    }

private:
    static std::string labelOf(const Choice& choice) {
        if constexpr (requires { choice->getDisplayString(); })
            return choice->getDisplayString();
        else if constexpr (requires { choice.getDisplayString(); })
            return choice.getDisplayString();
        else
            return getDisplayString(choice);
    }

    std::vector<Choice> all_, preset_;
    bool areRadios_;
    Ptr<ChoiceRows> rows_;
};

}  // namespace display
