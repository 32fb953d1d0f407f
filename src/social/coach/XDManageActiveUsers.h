#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "data/settings/Setting.h"

class XDPickerHorizontal;
class XDPickerItem;
class XDPickerItemUserProfile;
class XDisplayArcherSelectSlidePanel;

inline const Setting<std::optional<Uuid>> lastArcherSelectedForScoring{"lastArcherSelectedForScoring"};

// The archers whom a coach is scoring. A tap chooses one, and others can be added and removed.
class XDManageActiveUsers final : public XD {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> coachUUID;
        std::optional<Uuid> currentArcherUUID{};
        std::vector<Uuid> activeArcherUUIDs{};
        // Called without one when the current archer is removed.
        std::function<void(const std::optional<Uuid>&)> userSelectedCallback{};
        std::function<void(const Uuid&)> userReselectedCallback{};
        Required<std::function<void(const std::vector<Uuid>&)>> activeListChanged;
    };
    explicit XDManageActiveUsers(const Options&);

    void addArcher(const Uuid&);  // one that is in the list already is only shown
    bool handleBackKeyReleased() override;

private:
    void addTile(const Uuid& archer);
    void selected(XDPickerItem&);
    void removePickerItem(XDPickerItemUserProfile&);
    void removeArcher(const Uuid& archer);

    Options options_;
    bool isInitialLoad_ = true;
    Ptr<XDPickerHorizontal> tiles_;
    Ptr<XDisplayArcherSelectSlidePanel> panel_;
};
