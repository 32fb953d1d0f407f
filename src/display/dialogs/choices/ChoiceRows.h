#pragma once

#include <vector>

#include "XDCommon/XD.h"
#include "platform/widgets.h"

// Radios or check boxes with their labels, one below the other. Its origin is its top-left corner.
class ChoiceRows final : public XD {
public:
    static constexpr double pitch = 35;
    struct Row {
        std::string label;
        bool isOn;
    };
    struct Look {
        double width, fontSize = 14;
    };
    ChoiceRows(const std::vector<Row>&, bool areRadios, Look);

    bool isOn(std::size_t row) const { return switches_.at(row)->on(); }
    std::optional<double> topOfFirstOn() const;
    void setAll(bool isOn);

private:
    std::vector<Ptr<ui::Switch>> switches_;
};
