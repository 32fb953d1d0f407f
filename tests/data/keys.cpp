/*
 * Checks the settings that are kept as text in the table keyvalue: when a row is written, how odd
 * old texts are read, and that settings follow the transaction around them. The last test covers
 * the default dates of the scope, which depend on the clock and the time zone.
 */
#include "data/settings/keys.h"
#include "data/settings/sharedSettings.h"

#include <ctime>

#include "SeededDatabase.h"
#include "base/time/utilsDate.h"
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
    // RECURVE is what the key gives without a row, so nothing is stored. Once a row exists, going
    // back to RECURVE updates it and keeps its uuid.
    keys::lastBowType.set(XEnumBowType::RECURVE);
    EXPECT_EQ(column("uuid", "lastBowType"), std::nullopt);

    keys::lastBowType.set(XEnumBowType::LONGBOW);
    const auto row = column("uuid", "lastBowType");
    keys::lastBowType.set(XEnumBowType::RECURVE);
    EXPECT_EQ(column("uuid", "lastBowType"), row);
    EXPECT_EQ(column("value", "lastBowType"), "RECURVE");

    // With updates refused, setting the same value again passes only if it writes nothing.
    refuse("UPDATE ON keyvalue");
    EXPECT_NO_THROW(keys::lastBowType.set(XEnumBowType::RECURVE));
}

TEST_F(Keys, ReadWhatEarlierVersionsWrote) {
    setKeyText("lastEndsInSet", "nil");
    setKeyText("doShowHits", "TRUE");
    setKeyText("dbVersion", "1.0");
    setKeyText("LastMatchOpponentStyle", "ELITE");
    // "nil" counts as not set and gives the default 10, whereas for the database version, further
    // down, it is an error. "TRUE" in capitals does not read as true.
    EXPECT_EQ(keys::lastEndsInSet.get(), 10);
    EXPECT_FALSE(sharedSettings::doShowHits.get());
    EXPECT_EQ(keys::getDatabaseVersion(), 1);
    EXPECT_EQ(keys::lastMatchOpponentStyle.get(), XEnumMatchOpponentType::ELITE);

    setKeyText("dbVersion", "nil");
    EXPECT_THROW(keys::getDatabaseVersion(), Error);
}

TEST_F(Keys, AreUndoneByARollback) {
    {
        // Never committed, so the end of the block rolls it back. Inside it the new values can
        // already be read.
        const Transaction abandoned;
        sharedSettings::doShowHits.set(true);
        keys::setCloudMasterTableSyncStatus("shot", {{"syncState", "INSYNC"}});
        EXPECT_TRUE(sharedSettings::doShowHits.get());
        EXPECT_EQ(keys::getCloudMasterTableSyncStatus("shot"), Json({{"syncState", "INSYNC"}}));
    }
    EXPECT_FALSE(sharedSettings::doShowHits.get());
    EXPECT_EQ(keys::getCloudMasterTableSyncStatus("shot"),
              Json({{"syncState", "PENDING"}, {"lastRowIdSent", 0}}));
}

TEST_F(Keys, IgnoreTheVirtualLocationAndAnEarlierPullTime) {
    const Uuid range = id(newId());
    // The virtual location is set last and must not replace the range.
    for (const Uuid& location : {range, databaseConstants::locationVirtualUUID})
        keys::setLastLocationUUID(location);
    EXPECT_EQ(keys::getLastLocationUUID(), range);

    for (const double time : {1'700'000'000'123., 100.}) keys::setLatestPullTimeIfGreater(time);
    EXPECT_EQ(keys::latestPullTime.get(), 1'700'000'000'123.);
}

TEST(ScopeDates, BeginAsTheLastMonthAndStayOnceChosen) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    const auto at = [](const std::string& utc) { return utilsDate::parseGmtTime(utc + ".000Z"); };
    DatabaseRun run({.epoch = at("2023-03-31T10:00:00")});
    // One month before 31 March is 31 February, which runs over to 3 March. Midnight there is
    // 23:00 UTC on the day before, in winter time; the end, 23:59:59 on 31 March, is already in
    // summer time and so two hours ahead of UTC.
    EXPECT_EQ(keys::getLastScopeStartDate(), at("2023-03-02T23:00:00")) << "31 February, in winter time";
    const auto tonight = keys::getLastScopeEndDate();
    EXPECT_EQ(tonight, at("2023-03-31T21:59:59"));

    keys::setLastScopeEndDate(tonight);
    // A day later the default would have moved on, but the stored end stays.
    run.advance(24 * 3600e3);
    EXPECT_EQ(keys::getLastScopeEndDate(), tonight);
}

}  // namespace
