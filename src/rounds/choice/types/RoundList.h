#pragma once

#include <functional>

#include "XDCommon/XD.h"
#include "base/Uuid.h"

class XDPicker;
class XLogicRound;
class XLogicRoundType;

namespace rounds {

// Cards of round types, or of rounds to shoot again. The first tap on one shows its description, the second
// chooses it.
class RoundList final : public XD {
public:
    struct Options {
        ui::Size size;
        std::function<void(const Uuid&)> chosen;  // with the round type or round; the database is open
        std::optional<Uuid> selected{};           // selected at first, if it is listed
    };
    explicit RoundList(Options options) : options_(std::move(options)) {}

    // Each replaces the listed cards.
    void showRoundTypes(const std::vector<Ptr<XLogicRoundType>>&);
    void showRounds(const std::vector<Ptr<XLogicRound>>&);

    void chooseSelected();

private:
    template <class Card, class Shown>
    void show(const std::vector<Ptr<Shown>>&, const std::string& whenEmpty);

    Options options_;
    Ptr<XDPicker> cards_;
};

}  // namespace rounds
