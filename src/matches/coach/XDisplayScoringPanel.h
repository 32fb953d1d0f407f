#pragma once

#include "base/Uuid.h"
#include "data/RecordWatcher.h"
#include "display/panels/XDisplayPanelAbstract.h"
#include "platform/shapes.h"

class XDisplayScoringEnd;
class XLogicSet;

namespace matches {

enum class ArcherState { archerSelected, noArcherSelected };

}  // namespace matches

// Scores the end-set that a coach last sent to scoring for an archer. Without one, a line says what is
// missing.
class XDisplayScoringPanel final : public XDisplayPanelAbstract<matches::ArcherState> {
public:
    struct Options {
        Required<double> width, height;
        std::function<void()> doGoBack{};  // when the end-set is done, or no station of it was chosen
    };
    explicit XDisplayScoringPanel(const Options&);

    // Without `end` the panel stays at the end that it shows, or chooses one.
    void updatePanel(const std::optional<Uuid>& archerUUID, const std::optional<Uuid>& end = {});
    void suspend();  // hides its quick tabs, since it is out of sight
    void resume();
    void removed() override;

private:
    void updateForStateChange() override;
    void showEndSet(const Ptr<XLogicSet>&, const std::optional<Uuid>& end);  // nullptr: none
    void dropEndSet();
    void showCloudBadge();
    void moveTo(const Uuid& endSet);
    void refresh();

    const Options options_;
    std::optional<Uuid> archer_;
    Ptr<ui::Text> noArcher_, noEndSet_;
    Ptr<XDisplayScoringEnd> endScoring_;  // nullptr: nothing is scored
    ui::NodeRef cloudBadge_;              // nullptr: this device may change the event
    std::optional<RecordWatcher> watcher_;
    bool isResumed_ = false;
};
