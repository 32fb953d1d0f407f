#pragma once

#include <optional>
#include <vector>

#include "XDCommon/XD.h"
#include "XDCommon/rows/XDRadioButton.h"
#include "base/Uuid.h"

namespace display {

// A framed list that scrolls, to choose one of several records from. A row may have a second line and a
// picture. Its origin is its top-left corner.
class RadioCards final : public XD {
public:
    struct Row {
        Uuid uuid;
        std::string title, subtitle{};
        ui::NodeRef picture{};  // of `pictureSize`, centred on its origin
    };
    struct Options {
        ui::Size size;
        std::vector<Row> rows;
        std::optional<Uuid> selected{};
    };
    static constexpr double pictureSize = 40;

    explicit RadioCards(const Options&);

    const std::optional<Uuid>& selected() const { return selected_; }

private:
    Ptr<XD> newCard(const Row&, double width);
    void select(const Uuid&);

    std::optional<Uuid> selected_;
    std::vector<std::pair<Uuid, Ptr<XDRadioButton>>> radios_;
};

}  // namespace display
