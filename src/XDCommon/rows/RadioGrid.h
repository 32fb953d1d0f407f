#pragma once

#include "XDCommon/rows/XDRadioButton.h"

// Radios in columns of one width; at most one is on. Their places count from 0, row by row.
class RadioGrid final : public XD {
public:
    static constexpr double rowPitch = 34;
    struct Options {
        Required<double> maxWidth;
        std::vector<std::string> titles{};
        int columns = 2;
        double fontSize = 13;
        std::optional<int> chosen{};
        std::function<void(int place)> onChange{};  // a press on the radio that is on is no change
    };
    explicit RadioGrid(const Options&);

private:
    void choose(int place);

    std::vector<Ptr<XDRadioButton>> radios_;
    std::optional<int> chosen_;
    std::function<void(int)> onChange_;
};
