#pragma once

#include "XDCommon/XD.h"
#include "rounds/choice/chooseRound.h"

// The content of the pop-up that asks for a new round: a row of buttons, and below it the layer of the chosen
// one. A layer is built when it first shows, and then kept.
class XDBlockingSelectRoundType : public XD {
public:
    bool handleBackKeyReleased() override;  // passes it on to the visible layer

protected:
    struct ChoiceButton {
        std::string buttonName, caption;
        std::function<Ptr<XD>()> layerBuilder;
        bool isPresent = true;
    };
    struct CategoryChoice {
        std::string title;
        std::vector<Uuid> categories;
        bool isPresent = true;
    };

    XDBlockingSelectRoundType(rounds::RoundQuestion, ui::Size room);
    void addChoices(const std::string& className, std::vector<ChoiceButton>);  // may be called only once

    Ptr<XD> buildPracticeLayer();
    Ptr<XD> buildRoundLayer(std::vector<CategoryChoice>, const std::string& positionKey);
    Ptr<XD> buildSingleList(const std::vector<Uuid>& categories);
    Ptr<XD> buildCloneLayer(XEnumCategoryType);

    // For a wizard, which calls `HandOver` with the round type that it has stored.
    using HandOver = std::function<void(const Uuid& roundTypeUUID, const RoundOptions&)>;
    Ptr<XD> buildCustomLayer(const std::function<Ptr<XD>(ui::Size room, HandOver)>& makeWizard);

private:
    struct Layer {
        std::function<Ptr<XD>()> builder;
        Ptr<XD> display{};
    };
    void showLayer(int position);  // from 1
    // With an OK button if `ok` is given.
    Ptr<XD> framed(const Ptr<XD>& content, std::function<void()> ok = {});
    ui::Size contentSize() const;
    bool allowsAgain(const XLogicRoundType&) const;

    void handleRoundTypeSelected(const Uuid& card, const Uuid& roundTypeUUID,
                                 std::optional<RoundOptions> earlier);
    void handleRoundSelected(const Uuid& roundUUID);
    void handOver(const Uuid& roundTypeUUID, const RoundOptions&);

    rounds::RoundQuestion question_;
    ui::Size room_;
    double layerTop_ = 0;
    std::vector<Layer> layers_;
};
