#pragma once

#include "base/Scope.h"
#include "data/XLogicSyncable.h"
#include "model/scoring/RoundOptions.h"

class XLogicEvent;
class XLogicLocation;
class XLogicRound;
class XLogicRoundType;

// A round type with all that the archer has set for it, kept to be shot again with one tap.
class XLogicFavorite final : public XLogicSyncable {
public:
    // In the order in which they were stored. One that this device cannot shoot is left out.
    static std::vector<Ptr<XLogicFavorite>> fetchArchersFavorites(const Uuid& archer);

    // From a round as it is set up. The archer is told how it went, and asked before a second one is made of
    // the same round type.
    static void createFavorite(Scope& asker, const XLogicRound&, const Uuid& archer);
    // Without a question or a limit, and without a place and a kind of event. If the archer has one that
    // makes the same round, it is given in place of a new one.
    static Ptr<XLogicFavorite> createFavoriteFromRoundType(const XLogicRoundType&, const RoundOptions&,
                                                           const Uuid& archer, XEnumCategoryType);

    // Stored ones.
    Ptr<XLogicEvent> createEvent(const Uuid& archer) const;
    Ptr<XLogicRound> createRound(XLogicEvent&) const;

    const char* table() const override { return "favorite"; }
    void save() override;

    std::string getDisplayString() const;    // its name, or that of its round type
    Ptr<XLogicRoundType> roundType() const;  // nullptr: not on this device
    Ptr<XLogicLocation> location() const;    // nullptr: likewise, or none was chosen

    Uuid archerUUID, roundTypeUUID;
    std::optional<std::string> name;

    // What it was made with. Only the service changes that.
    RoundOptions roundOptions;
    XEnumCategoryType categoryType = XEnumCategoryType::TARGET;
    XEnumEventType eventType = XEnumEventType::PRACTICE;
    std::optional<Uuid> locationUUID;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    static Ptr<XLogicFavorite> store(const Uuid& archer, const Uuid& roundType, const Json& options);

    std::string options_;  // the document behind those four fields, which other versions may know more of
    std::string fault_;    // why it cannot be shot; empty: it can
};
