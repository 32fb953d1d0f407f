#pragma once

#include "XDCommon/popups/Modal.h"

class XLogicSet;

// Offers what to do after the last end of an end-set, or after the end that decides a match. It closes with
// the first choice.
class XDisplayEndOfEndSetOptions final : public Modal {
public:
    using Action = std::function<void()>;
    struct Options {
        Required<double> pixelDiameter;  // its width
        Required<Ptr<XLogicSet>> endSet;

        // An empty action gets no row.
        Action onNextEndSet{};  // offered only if the round has a next end-set to shoot
        Action onSummary{}, onAnalysis{};
        Action onReturnToRoundList{};  // runs after it has closed; the others run at once
    };
    explicit XDisplayEndOfEndSetOptions(const Options&);

    void doGoBack() override { close(); }

private:
    void addResult(const XLogicSet&);
    void addEndMessage(const XLogicSet&, bool isLast);
    void addChoice(std::string_view button, const std::string& caption, const std::string& detail, Action);
    void addCancel();
    void addPlate();

    bool close(Action afterwards = {});  // false: it is closing already
    void backgroundTapped() override { close(); }

    double width_, height_ = 0;
    Ptr<ui::Group> panel_, content_;  // the first has its origin in the middle, the second at the top left
    bool isClosing_ = false;
};
