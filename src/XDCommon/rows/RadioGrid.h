#pragma once

#include "XDCommon/rows/XDRadioButton.h"

// Radios of which at most one is on, side by side in columns of one width. Places count from 0, row by row.
class RadioGrid final : public XD {
public:
    static constexpr double rowPitch = 34;
    struct Options {
        Required<double> maxWidth;
        std::vector<std::string> titles{};
        int columns = 2;
        double fontSize = 13;
        std::optional<int> chosen{};
        std::function<void(int place)> onChange{};  // not for a press on the one that is on
    };
    explicit RadioGrid(const Options&);

private:
    void choose(int place);

    std::vector<Ptr<XDRadioButton>> radios_;
    std::optional<int> chosen_;
    std::function<void(int)> onChange_;
};
