/*
 * Checks how record objects are saved, read back, shared, undone and refused, using one class with
 * a column of each kind. The same columns method names the fields for saving and for reading, and
 * loaded runs once a row has been read, where it fetches a further record and so can recurse. Each
 * test starts with an empty bow table. A fetched row is shared in memory, so a test that needs it
 * read anew must first drop the shared object, or it would only get the old one back.
 */
#include "data/Record.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "ScratchDatabase.h"

using testing::ContainsRegex;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

enum class Hand { LEFT, RIGHT };
// The texts stand in the order of the enumerators. A column holds the text, so Hand::LEFT is
// stored as "LEFT", and "left" is refused.
constexpr auto enumData(Hand) {
    return EnumData{"XEnumHand", "db_hand_", "LEFT", "RIGHT"};
}

// A column of each kind.
class Bow : public Record {
public:
    const char* table() const override { return "bow"; }

    std::string name = "Recurve";
    int index = 0;
    std::int64_t bought = 0;
    std::optional<double> weight;
    bool isSample = false;
    Hand hand = Hand::RIGHT;
    std::optional<Uuid> spareUUID;
    Json options;
    std::optional<int> counted;
    Ptr<Bow> spare;

protected:
    void columns(Columns& column) override {
        column("name", name);
        column("index", index);
        // Written by the insert alone; a later save leaves the stored value as it is.
        column("bought", bought, Once);
        column("weight", weight);
        column("isSample", isSample);
        column("hand", hand);
        column("spareUUID", spareUUID);
        column("options", options);
        // Read from the row but left out of every save, so the table's own default stands.
        column("counted", counted, Never);
    }
    void loaded() override {
        // Lets a test make the reading of a chosen row fail after its columns have been filled in.
        if (name == "Broken") throw Error("broken");
        spare = fetch<Bow>(spareUUID);
    }
};

struct Records : ScratchDatabase {
    Records() {
        // The two defaults reveal what an insert leaves out: had the save written counted, or a
        // null for the unknown column, 5 and 'kept' would not appear. The name index is an SQL
        // keyword and has to be quoted.
        db().run(
            "CREATE TABLE bow (uuid PRIMARY KEY, name, \"index\", bought, weight, isSample, hand, spareUUID, "
            "options, counted DEFAULT 5, unnamed DEFAULT 'kept')");
    }
    static Ptr<Bow> saved() {
        auto bow = create<Bow>();
        bow->save();
        return bow;
    }
};

TEST_F(Records, ComeBackAsTheyWereSaved) {
    Bow bow;
    bow.name = "L'arc \"é\"";
    // More than 32 bits can hold, so a narrowing anywhere on the way would show.
    bow.bought = 5'000'000'000;
    bow.weight = 38.5;
    bow.hand = Hand::LEFT;
    bow.options = {{"ends", {1, 2}}};
    bow.save();
    // The null spareUUID is absent here because a row leaves out its null columns.
    EXPECT_EQ(db().row("bow", bow.uuid), Json({{"uuid", bow.uuid.text()},
                                               {"name", bow.name},
                                               {"index", 0},
                                               {"bought", bow.bought},
                                               {"weight", 38.5},
                                               {"isSample", 0},
                                               {"hand", "LEFT"},
                                               {"options", R"({"ends":[1,2]})"},
                                               {"counted", 5},
                                               {"unnamed", "kept"}}));
    bow.bought = 1;
    bow.counted = 1;
    bow.weight.reset();
    bow.isSample = true;
    bow.save();

    const auto back = fetch<Bow>(bow.uuid);
    EXPECT_EQ(std::tie(back->name, back->weight, back->isSample, back->hand, back->options),
              std::tie(bow.name, bow.weight, bow.isSample, bow.hand, bow.options));
    EXPECT_EQ(back->bought, 5'000'000'000) << "only the insert writes it";
    EXPECT_EQ(back->counted, 5) << "no save writes it";
}

TEST_F(Records, AreOneObjectARowWhileTheyAreShared) {
    const auto bow = saved();
    EXPECT_EQ(fetch<Bow>(bow->uuid), bow);
    // Loading makes separate objects unless sharing is asked for, as the next line shows.
    EXPECT_EQ(load<Bow>("1", {}, Sharing::Shared).at(0), bow);
    EXPECT_NE(load<Bow>("1").at(0), bow);
    EXPECT_EQ(fetch<Bow>(utilsUUID::getUUID()), nullptr);

    // Three ways to end the sharing: dropping one row, rolling back a transaction and opening the
    // file again.
    const std::function<void()> ends[] = {[&] { db().uncache("bow", bow->uuid); },
                                          [] { const Transaction abandoned; }, [this] { reopen(); }};
    for (const auto& end : ends) {
        // Keeps the old object alive during the comparison, so that a new one cannot turn up at
        // the same address.
        const auto before = fetch<Bow>(bow->uuid);
        end();
        EXPECT_NE(fetch<Bow>(bow->uuid), before);
    }
}

TEST_F(Records, FindEachOtherWhileTheyLoad) {
    const auto one = saved(), two = saved();
    one->spareUUID = two->uuid;
    two->spareUUID = one->uuid;
    one->save();
    two->save();
    db().uncacheAll();

    const auto back = fetch<Bow>(one->uuid);
    // Reading one fetches two, whose own loaded asks for one again. That inner fetch has to find
    // the object still being loaded, or the two would load each other without end.
    EXPECT_EQ(back->spare->spare, back);
    // Breaks the ring of pointers between the two records, which would otherwise keep each other
    // alive.
    back->spare = nullptr;
}

TEST_F(Records, AreNotSharedHalfLoaded) {
    const auto bow = saved(), spare = saved();
    bow->spareUUID = spare->uuid;
    bow->save();
    // Only the spare has no spareUUID, so it alone becomes Broken, and reading bow fails from
    // within its loaded.
    db().run("UPDATE bow SET name='Broken' WHERE spareUUID IS NULL");
    db().uncacheAll();
    // The second attempt matters: a half-loaded bow left behind by the first would be returned
    // without an error.
    for (int attempt : {1, 2}) EXPECT_THROW(fetch<Bow>(bow->uuid), Error) << attempt;
}

TEST_F(Records, CanBeSavedAgainAfterARollback) {
    const auto old = saved(), fresh = create<Bow>();
    {
        const Transaction abandoned;
        old->erase();
        fresh->save();
    }
    // The rollback has to reach the objects too. Otherwise old would still count as deleted and
    // refuse, and fresh would take its row for an existing one.
    old->save();
    fresh->save();
    EXPECT_EQ(load<Bow>("1").size(), 2u);

    old->erase();
    EXPECT_EQ(fetch<Bow>(old->uuid), nullptr);
    EXPECT_THAT([&] { old->save(); }, ThrowsMessage<Error>(HasSubstr("after it has been deleted")));
}

TEST_F(Records, FromTheServiceAreOnlyLookedAt) {
    const auto own = saved();
    Bow bow;
    bow.weight = 30;
    // Missing and null values count as well: weight goes from 30 to null, while name, which cannot
    // be null, reads Recurve. Numbers are converted if nothing is lost, unreadable options become
    // null, and unknown members are passed over.
    bow.fill({{"uuid", own->uuid.text()},
              {"name", nullptr},
              {"index", 3.0},
              {"bought", "12"},
              {"isSample", true},
              {"options", "{broken"},
              {"extra", 1}});
    EXPECT_EQ(std::tie(bow.name, bow.index, bow.bought, bow.weight, bow.isSample, bow.options),
              std::tuple("Recurve", 3, 12, std::nullopt, true, Json()));
    bow.save();
    bow.erase();
    // The row still exists and has 0, not the 3 that was filled in, so neither the save nor the
    // erase reached it.
    EXPECT_EQ(db().row("bow", own->uuid).at("index"), 0);
}

TEST_F(Records, RefuseWhatDoesNotFit) {
    // Among them are a fraction for an int, a number above the int limit of 2147483647 and one too
    // large for 64 bits. The error has to name table and column, such as bow.index.
    const std::pair<const char*, Json> misfits[] = {
        {"hand", "left"},   {"spareUUID", "../../x"}, {"spareUUID", 7},  {"index", 2.5},
        {"index", "three"}, {"index", 5'000'000'000}, {"bought", 1e300}, {"weight", Json::array({1})},
    };
    for (const auto& [column, value] : misfits) {
        const Json record = Json::object({{column, value}});
        EXPECT_THAT([&] { Bow().fill(record); },
                    ThrowsMessage<Error>(HasSubstr(std::string("bow.") + column)))
            << record;
    }
    EXPECT_THROW(Bow().fill(Json::array()), Error);
}

TEST_F(Records, NameTheColumnThatTheTableLacks) {
    db().run("ALTER TABLE bow DROP COLUMN name");
    // The question mark makes the quote before the name optional in the match.
    EXPECT_THAT([] { load<Bow>("1"); }, ThrowsMessage<Error>(ContainsRegex("no such column: \"?name")));
}

}  // namespace
