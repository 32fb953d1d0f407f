#include "data/settings/keys.h"

#include "SeededDatabase.h"
#include "data/sql/Transaction.h"

using data::setKeyText;

namespace {

struct Keys : SeededDatabase {
    static std::optional<std::string> column(const std::string& name, const char* key) {
        return db().first<std::string>("SELECT " + name + R"( FROM keyvalue WHERE "key"=:key)",
                                       {{"key", key}});
    }
};

TEST_F(Keys, WriteOneRowAndOnlyWhatDiffers) {
    keys::lastBowType.set(XEnumBowType::RECURVE);
    EXPECT_EQ(column("uuid", "lastBowType"), std::nullopt);

    keys::lastBowType.set(XEnumBowType::LONGBOW);
    const auto row = column("uuid", "lastBowType");
    keys::lastBowType.set(XEnumBowType::RECURVE);
    EXPECT_EQ(column("uuid", "lastBowType"), row);
    EXPECT_EQ(column("value", "lastBowType"), "RECURVE");

    refuse("UPDATE ON keyvalue");
    EXPECT_NO_THROW(keys::lastBowType.set(XEnumBowType::RECURVE));
}

TEST_F(Keys, ReadWhatEarlierVersionsWrote) {
    setKeyText("lastEndsInSet", "nil");
    setKeyText("doShowHits", "TRUE");
    setKeyText("dbVersion", "1.0");
    setKeyText("LastMatchOpponentStyle", "ELITE");
    EXPECT_EQ(keys::lastEndsInSet.get(), 10);
    EXPECT_FALSE(keys::doShowHits.get());
    EXPECT_EQ(keys::getDatabaseVersion(), 1);
    EXPECT_EQ(keys::lastMatchOpponentStyle.get(), XEnumMatchOpponentType::ELITE);

    setKeyText("dbVersion", "nil");
    EXPECT_THROW(keys::getDatabaseVersion(), Error);
}

TEST_F(Keys, AreTakenBackByARollback) {
    {
        const Transaction abandoned;
        keys::doShowHits.set(true);
        keys::setCloudMasterTableSyncStatus("shot", {{"syncState", "INSYNC"}});
        EXPECT_TRUE(keys::doShowHits.get());
        EXPECT_EQ(keys::getCloudMasterTableSyncStatus("shot"), Json({{"syncState", "INSYNC"}}));
    }
    EXPECT_FALSE(keys::doShowHits.get());
    EXPECT_EQ(keys::getCloudMasterTableSyncStatus("shot"),
              Json({{"syncState", "PENDING"}, {"lastRowIdSent", 0}}));
}

TEST_F(Keys, PassOverTheVirtualLocation) {
    const Uuid range = id(newId());
    for (const Uuid& location : {range, databaseConstants::locationVirtualUUID})
        keys::setLastLocationUUID(location);
    EXPECT_EQ(keys::getLastLocationUUID(), range);
}

}  // namespace
