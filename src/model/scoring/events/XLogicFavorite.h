#pragma once

#include "base/Scope.h"
#include "data/XLogicSyncable.h"
#include "model/scoring/RoundOptions.h"

class XLogicEvent;
class XLogicLocation;
class XLogicRound;
class XLogicRoundType;

// A round type with the options that the archer has chosen, to be shot again with one tap.
class XLogicFavorite final : public XLogicSyncable {
public:
    // Oldest first, without those that cannot be shot on this device.
    static std::vector<Ptr<XLogicFavorite>> fetchArchersFavorites(const Uuid& archer);

    // From a round. Asks the archer before it creates a second one with the same round type, and tells them
    // the result.
    static void createFavorite(Scope& asker, const XLogicRound&, const Uuid& archer);
    // From a round type, without location and event type. Does not ask, and has no limit. If the archer has
    // the same favourite already, returns that.
    static Ptr<XLogicFavorite> createFavoriteFromRoundType(const XLogicRoundType&, const RoundOptions&,
                                                           const Uuid& archer, XEnumCategoryType);

    // These store what they create.
    Ptr<XLogicEvent> createEvent(const Uuid& archer) const;
    Ptr<XLogicRound> createRound(XLogicEvent&) const;

    const char* table() const override { return "favorite"; }
    void save() override;

    std::string getDisplayString() const;    // its name, otherwise that of its round type
    Ptr<XLogicRoundType> roundType() const;  // nullptr: not on this device
    Ptr<XLogicLocation> location() const;    // nullptr: not on this device, or not chosen

    Uuid archerUUID, roundTypeUUID;
    std::optional<std::string> name;

    // The options with which it was created. Only the service can change them.
    RoundOptions roundOptions;
    XEnumCategoryType categoryType = XEnumCategoryType::TARGET;
    XEnumEventType eventType = XEnumEventType::PRACTICE;
    std::optional<Uuid> locationUUID;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    static Ptr<XLogicFavorite> store(const Uuid& archer, const Uuid& roundType, const Json& options);

    std::string options_;  // JSON with these four fields, and perhaps others of later versions
    std::string fault_;    // why it cannot be shot; empty: it can be
};
