/*
 * Checks bows, quivers, arrows, shafts and the setups that join a bow with a quiver, on a seeded
 * database with the change log on. The tests save records through the model, then compare the
 * objects with the stored rows, the log entries and the notices shown. Records are cached, so a
 * test that writes by SQL drops the cache before it reads through the model again. Failures are
 * provoked by a trigger that refuses one kind of write, which shows whether a change is undone
 * completely.
 */
#include "data/constants/databaseConstants.h"
#include "model/ModelTest.h"
#include "model/builtInName.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicUser.h"

using testing::AllOf, testing::Contains, testing::ElementsAre, testing::EndsWith, testing::HasSubstr,
    testing::IsEmpty, testing::Not, testing::StartsWith;

namespace {

using Entry = XEnumLogEntryType;

struct Equipments : ModelTest {
    Ptr<XLogicBow> newBow(std::string name, XEnumBowType type = XEnumBowType::RECURVE) const {
        const auto bow = XLogicBow::newFor(archer);
        bow->name = std::move(name);
        bow->bowTypeEnum = type;
        bow->save();
        return bow;
    }
    Ptr<XLogicQuiver> newQuiver(std::string name) const {
        const auto quiver = XLogicQuiver::newFor(archer);
        quiver->name = std::move(name);
        quiver->save();
        return quiver;
    }
    // A setup can't be saved without both parts, so each one gets a new quiver called "Arrows".
    // Left without a name, it is shown as "<bow> / Arrows".
    Ptr<XLogicEquipConfig> newSetup(const Ptr<XLogicBow>& bow, std::optional<std::string> name = {}) const {
        const auto setup = create<XLogicEquipConfig>();
        setup->bowUUID = bow->uuid;
        setup->quiverUUID = newQuiver("Arrows")->uuid;
        setup->name = std::move(name);
        setup->save();
        return setup;
    }
    static Lines shown(const auto& records) {
        Lines names;
        for (const auto& record : records) names.push_back(record->getDisplayString());
        return names;
    }
};

TEST(StarterEquipment, IsTranslatedUntilItIsRenamed) {
    const PlainRun run;
    // Texts are Spanish from here on, so a translated name can be told from the stored English
    // one.
    const UtilsTranslation texts("es");
    XLogicBow bow;
    bow.langKey = "db_bow_myRecurve";
    bow.name = "My Recurve Bow";
    EXPECT_EQ(bow.getDisplayString(), builtInName(bow.langKey, *bow.name));
    // A change of case is already a renaming: the translation applies only while the stored name
    // is exactly the built-in one.
    bow.name = "my recurve bow";
    EXPECT_EQ(bow.getDisplayString(), "my recurve bow");
}

TEST_F(Equipments, ANewQuiverHasAllItsArrowsOrNothingIsStored) {
    const int quivers = count("quiver");
    const auto quiver = XLogicQuiver::newFor(archer);
    // The refusal strikes after 19 arrows have been inserted, so quiver and arrows must share one
    // transaction for the count to stay the same.
    refuse("INSERT ON arrow WHEN NEW.number=20");
    EXPECT_THROW(quiver->save(), Error);
    EXPECT_EQ(count("quiver"), quivers);

    db().run("DROP TRIGGER refusal");
    quiver->save();
    // There are always 24 arrow rows, whatever `arrowCount` says; setting it to 18 below removes
    // none of them.
    EXPECT_THAT(entries(), Contains("insert arrow PENDING").Times(24));
    quiver->arrowCount = 18;
    quiver->save();

    // Without this the fetch could return the cached object and the loop would compare it with
    // itself.
    db().uncacheAll();
    for (const auto& seen : {quiver, fetch<XLogicQuiver>(quiver->uuid)}) {
        EXPECT_EQ(seen->arrowCount, 18);
        ASSERT_EQ(seen->arrows.size(), 24u);
        for (int number = 1; number <= 24; ++number) {
            // Arrows are numbered from 1 while the vector starts at 0. The first 12 are active,
            // and a number beyond 24 gives null.
            EXPECT_EQ(seen->arrow(number), seen->arrows[number - 1]);
            EXPECT_EQ(seen->arrow(number)->isActive, number <= 12);
        }
        EXPECT_EQ(seen->arrow(25), nullptr);
    }
}

TEST_F(Equipments, TheNextBowIsLikeTheLastOne) {
    const auto bow = newBow("Target", XEnumBowType::COMPOUND);
    bow->handednessTypeEnum = XEnumHandednessType::LEFT_HANDED;
    bow->save();
    // `newFor` takes type and handedness from the bow saved before, so both are set to values
    // other than a new bow's usual ones.
    const auto next = XLogicBow::newFor(archer);
    EXPECT_EQ(next->bowTypeEnum, XEnumBowType::COMPOUND);
    EXPECT_EQ(next->handednessTypeEnum, XEnumHandednessType::LEFT_HANDED);
}

TEST_F(Equipments, NamesAreCutAtAWholeCharacter) {
    // An "é" takes two bytes in UTF-8, so after 61 letters a cut at 64 bytes would fall inside the
    // second one.
    const std::string start(61, 'a'), name = "  " + start + "ééé";
    // The bow's name is trimmed first: 61 + 2 = 63 bytes fit, and another "é" would make 65.
    EXPECT_EQ(rowOf(*newBow(name))["name"], start + "é");
    // The quiver keeps the two leading blanks, so 2 + 61 = 63 bytes are used up before the first
    // "é", which no longer fits.
    EXPECT_EQ(rowOf(*newQuiver(name))["name"], "  " + start);
    // The composed name is cut as well: 63 bytes for the bow and one blank make 64, and nothing of
    // "/ Arrows" is left.
    EXPECT_EQ(newSetup(newBow(start + "é"))->getDisplayString(), start + "é ");
}

TEST_F(Equipments, ANameIsFreeUnlessAnotherRowHasIt) {
    for (const auto& [table, isValid] : {std::pair{"bow", &XLogicBow::isBowNameValid},
                                         {"quiver", &XLogicQuiver::isQuiverNameValid},
                                         {"equipConfig", &XLogicEquipConfig::isNameValid}}) {
        // The bearer is deleted and belongs to somebody else, and still its name counts as taken.
        const Uuid bearer = id(add(table, {{"name", "Old Oak"}, {"isDeleted", 1}, {"ownerUUID", newId()}}));
        EXPECT_EQ(isValid(" Young Oak\t", {}), "Young Oak") << table;
        EXPECT_EQ(isValid(" OLD oak ", {}), std::nullopt) << table;
        // Passing the row's own uuid exempts it, so a record can keep its name or change the case
        // of it.
        EXPECT_EQ(isValid("OLD oak", bearer), "OLD oak") << table;
        // A name that is empty after trimming is refused, even though no row has it.
        EXPECT_EQ(isValid(" \n", {}), std::nullopt) << table;
    }
}

TEST_F(Equipments, StarterEquipmentBlocksNoNameUntilItIsRenamed) {
    const Uuid starter = id(add("bow", {{"name", "My Recurve Bow"}, {"langKey", "db_bow_myRecurve"}}));
    EXPECT_EQ(XLogicBow::isBowNameValid("my recurve bow", {}), "my recurve bow");
    // Only the case differs from the built-in name, but that makes it the archer's own name, and
    // it now blocks others.
    db().run("UPDATE bow SET name='My recurve bow' WHERE uuid=:starter", {{"starter", starter}});
    EXPECT_EQ(XLogicBow::isBowNameValid("my recurve bow", {}), std::nullopt);
}

// What the app brought along is hidden once the archer has equipment of their own, unless it is used.
TEST_F(Equipments, StarterEquipmentWithANoteIsUsed) {
    const auto bow = newBow("My Recurve Bow");
    const auto setup = newSetup(bow);
    const auto quiver = setup->quiver();
    // A starter bow has no handedness yet. `newFor` may have copied one from the last bow, so it
    // is cleared before the language keys are set.
    bow->handednessTypeEnum = XEnumHandednessType::UNKNOWN;
    bow->langKey = "db_bow_myRecurve";
    quiver->langKey = "db_quiver_myMidsized";
    quiver->name = "My Midsized Arrows";
    EXPECT_TRUE(setup->isUnusedStarter() && bow->isUnusedStarter());
    // The note is attached to the setup, yet it makes the bow count as used too.
    XLogicLogEntry::newFor(archer, Entry::EQUIP_CONFIG_COMMENT, setup->uuid)->save();
    EXPECT_FALSE(setup->isUnusedStarter() || bow->isUnusedStarter());
}

TEST_F(Equipments, AQuiverKeepsItsNameEvenIfOthersHaveTheSame) {
    const auto first = newQuiver("Carbon"), second = newQuiver("Carbon");
    // The unchanged name passes although another quiver has it. With other capitals it is a new
    // name, which then collides with the first quiver.
    EXPECT_EQ(second->objectionTo("Carbon"), std::nullopt);
    EXPECT_EQ(second->objectionTo("carbon"), tr("sceneOverlayEditQuiverInvalidName"));
    EXPECT_NE(second->objectionTo(""), std::nullopt);

    const auto setup = newSetup(newBow("Ash"));
    // Confirming the composed name must not store it, or the setup would keep the old text when
    // its bow is renamed.
    setup->rename(setup->getDisplayString());
    EXPECT_EQ(setup->name, std::nullopt) << "it goes on being called after its bow and quiver";
}

TEST_F(Equipments, ListsLeaveOutDeletedOnesAndHaveCapitalsFirst) {
    const std::string owner = newId();
    for (const char* table : {"bow", "quiver", "equipConfig"})
        for (const std::string name : {"ash", "Yew", "Gone", "Elm"}) {
            Json row{{"name", name}, {"isDeleted", int(name == "Gone")}, {"ownerUUID", owner}};
            if (table == std::string("bow")) row["bowType"] = "LONGBOW";
            add(table, row);
        }
    // Capitals come before small letters in a comparison by bytes, so "ash" is last; "Gone" is
    // deleted and left out.
    const Lines sorted{"Elm", "Yew", "ash"};
    EXPECT_EQ(shown(XLogicBow::fetchActiveBowsOwnedBy(id(owner))), sorted);
    EXPECT_EQ(shown(XLogicQuiver::fetchActiveQuiversOwnedBy(id(owner))), sorted);
    EXPECT_EQ(shown(XLogicEquipConfig::fetchActiveEquipConfigsForArcher(id(owner))), sorted);
}

TEST_F(Equipments, ABowOfAnUnknownTypeIsLeftOutAndTheOthersWork) {
    const auto bow = newBow("Sound"), odd = newBow("Odd");
    const auto setup = newSetup(odd);
    // Only SQL can store a type that the enum doesn't know. The cache is dropped so that the row
    // is really read again.
    db().run("UPDATE bow SET bowType='SLING' WHERE name='Odd'");
    db().uncacheAll();

    EXPECT_THAT(shown(XLogicBow::fetchActiveBowsOwnedBy(archer)),
                AllOf(Contains("Sound"), Not(Contains("Odd"))));
    // The setup's bow can't be read, so it has neither a name to show nor anything to measure, but
    // nothing throws.
    EXPECT_EQ(setup->getDisplayString(), "");
    EXPECT_THAT(setup->fetchJournalingPossible(), IsEmpty());
    run.advance(0);
    // The bow has been asked for several times by now, and it is still reported just once.
    EXPECT_THAT(systemLog(), ElementsAre("WARN Unable to read bow.bowType of " + text(odd->uuid)));
}

TEST_F(Equipments, AQuiverOfAnUnknownShaftShootsMidsizeArrows) {
    db().run("DELETE FROM shaft");
    // Deleted shafts stay in the list and in use, because a quiver may still refer to one.
    const auto thick = add("shaft", {{"name", "Thick"}, {"diameter", 1.0}, {"isDeleted", 1}});
    add("shaft", {{"uuid", databaseConstants::shaftMidsizeUUID.text()}, {"name", "Mid"}, {"diameter", 0.70}});
    EXPECT_THAT(shown(XLogicShaft::fetchAllShafts()), ElementsAre("Thick :: 1 cm", "Mid :: 0.7 cm"));

    XLogicQuiver quiver;
    quiver.shaftUUID = id(thick);
    EXPECT_EQ(quiver.shaft()->diameter, 1);
    // No row has this uuid, so the quiver falls back to the midsize shaft with its 0.7.
    quiver.shaftUUID = utilsUUID::getUUID();
    EXPECT_EQ(quiver.shaft()->diameter, 0.7);
}

TEST_F(Equipments, TheCurrentAndTheLastOnesCannotBeDeleted) {
    const auto setup = newSetup(newBow("Current"));
    fetchCurrentUser()->setCurrentEquipConfig(*setup);
    const auto tryBoth = [&] {
        setup->bow()->deleteBow(appScope(), noteOutcome());
        setup->quiver()->deleteQuiver(appScope(), noteOutcome());
        return said();
    };
    // The refusal for a current item gives a notice but doesn't call the cleanup, so neither
    // "kept" nor "deleted" follows.
    EXPECT_THAT(tryBoth(), ElementsAre("info: " + tr("xlBow_deleteCurrentBow"),
                                       "info: " + tr("xlQuiver_deleteCurrentQuiver")));
    // Leaves one bow name and one quiver name undeleted. Being the last one is now the reason
    // given, ahead of being current, and this time the cleanup is called with false.
    db().run("UPDATE bow SET isDeleted=name<>'Current'; UPDATE quiver SET isDeleted=name<>'Arrows'");
    EXPECT_THAT(tryBoth(), ElementsAre("info: " + tr("xlBow_finalBow"), "kept",
                                       "info: " + tr("xlBow_finalQuiver"), "kept"));
}

TEST_F(Equipments, ABowIsDeletedOnYesAndItsSetupKeepsIt) {
    fetchCurrentUser();
    const auto bow = newBow("Spare");
    const auto setup = newSetup(bow);
    changeLog().purgeChangeLog();
    const auto answering = [&](int button) {
        bow->deleteBow(appScope(), noteOutcome());
        // Until the question is answered the cleanup must not have run, so the question is the
        // sole line.
        EXPECT_THAT(said(), ElementsAre(AllOf(StartsWith("question: "), HasSubstr("Spare"))));
        run.notices.answer(button);
        return said();
    };
    EXPECT_THAT(answering(2), ElementsAre("kept"));
    refuse("UPDATE ON bow");
    // 19 is SQLite's code for a violated constraint, which is how the trigger's refusal arrives.
    // The log stays empty because its entry is undone together with the update.
    EXPECT_THAT(answering(1), ElementsAre("info: Unable to execute delete bow.  Database error: 19", "kept"));
    EXPECT_THAT(entries(), IsEmpty());
    db().run("DROP TRIGGER refusal");
    EXPECT_THAT(answering(1), ElementsAre("deleted"));
    EXPECT_THAT(entries(), ElementsAre("update bow PENDING"));

    db().uncacheAll();
    // The setup still finds its deleted bow after the cache is dropped. Saving a new name shows up
    // in the setup and does not bring the bow back.
    setup->bow()->name = "Retired";
    setup->bow()->save();
    EXPECT_EQ(setup->getDisplayString(), "Retired / Arrows");
    EXPECT_EQ(rowOf(*bow)["isDeleted"], 1);
}

TEST_F(Equipments, ASetupIsDeletedWhollyOrNotAtAll) {
    const auto setup = newSetup(newBow("Bow"), "Indoor");
    changeLog().purgeChangeLog();
    refuse("UPDATE ON equipConfig");
    EXPECT_FALSE(setup->markDeleted());
    EXPECT_THAT(said(), ElementsAre(StartsWith("info: Unable to execute mark equipConfig as deleted.")));
    // The object must be reset along with the row; otherwise it would pass for deleted while the
    // database still has it.
    EXPECT_FALSE(setup->isDeleted || setup->isErased());
    EXPECT_THAT(entries(), IsEmpty());

    db().run("DROP TRIGGER refusal");
    EXPECT_TRUE(setup->markDeleted());
    EXPECT_THAT(entries(), ElementsAre("update equipConfig PENDING"));
    EXPECT_THAT(shown(XLogicEquipConfig::fetchActiveEquipConfigsForArcher(archer)), Not(Contains("Indoor")));
    // A deleted setup refuses to be saved, so a screen that still holds it can't write it back.
    EXPECT_THROW(setup->save(), Error);
}

TEST_F(Equipments, ASetupNeedsBowAndQuiverAndKeepsThem) {
    EXPECT_THROW(create<XLogicEquipConfig>()->save(), Error);
    const auto first = newBow("First");
    const auto setup = newSetup(first);
    // The assignment is accepted by the object, but saving keeps the bow the setup was first
    // stored with, so its journal goes on referring to the same equipment.
    setup->bowUUID = newBow("Second")->uuid;
    setup->save();
    EXPECT_EQ(rowOf(*setup)["bowUUID"], text(first->uuid));
    // A null column is left out of the row's JSON, so a missing name is tested by its key.
    EXPECT_FALSE(rowOf(*setup).contains("name"));
}

TEST_F(Equipments, TheTypeOfTheBowDecidesWhatIsMeasured) {
    const std::pair<XEnumBowType, std::string> cases[] = {
        {XEnumBowType::RECURVE, "EQUIP_CONFIG_METRIC RECURVE_BRACE RECURVE_TILLER NOCKHEIGHT DRAWWEIGHT "},
        {XEnumBowType::COMPOUND, "EQUIP_CONFIG_METRIC NOCKHEIGHT DRAWWEIGHT "},
        {XEnumBowType::LONGBOW, ""}};
    for (const auto& [type, measured] : cases) {
        std::string offered;
        for (const JournalKind& kind : newSetup(newBow("Bow", type))->fetchJournalingPossible()) {
            // Joins each kind with its measurements in order, so one string checks the choice and
            // the sequence. A longbow has no measurements, and then the metric kind is missing as
            // well.
            offered.append(stored(kind.logEntryTypeEnum)).append(" ");
            for (const Measurement* measurement : kind.subTypes)
                offered.append(measurement->type).append(" ");
        }
        EXPECT_EQ(offered, "EQUIP_CONFIG_COMMENT " + measured + "BOW_COMMENT QUIVER_COMMENT ");
    }
}

TEST_F(Equipments, ASetupShowsItsNewestMeasurement) {
    const auto setup = newSetup(newBow("Bow"));
    EXPECT_EQ(setup->fetchSettingString(*findMeasurement("DRAWWEIGHT")), std::nullopt);
    struct Case {
        const char* type;
        UnitType unit;
        int value;
        const char* text;
    };
    // English lengths are counted in 1/32 inch: -37 is 1 x 32 + 5, giving "-1 5/32", and 265 is 8
    // x 32 + 9. For -5 the whole part is 0 and the sign must still appear. Weights and metric
    // lengths are in tenths, so 405 is 40.5 and -12 is -1.2.
    for (const Case& c : {Case{"RECURVE_TILLER", UnitType::ENGLISH, -37, "-1 5/32 in"},
                          Case{"RECURVE_TILLER", UnitType::ENGLISH, -5, "-0 5/32 in"},
                          Case{"RECURVE_TILLER", UnitType::ENGLISH, 0, "0 0/32 in"},
                          Case{"NOCKHEIGHT", UnitType::METRIC, -12, "-1.2 cm"},
                          Case{"RECURVE_BRACE", UnitType::ENGLISH, 265, "8 9/32 in"},
                          Case{"DRAWWEIGHT", UnitType::ENGLISH, 405, "40.5 lb"}}) {
        const auto entry = XLogicLogEntry::newFor(archer, Entry::EQUIP_CONFIG_METRIC, setup->uuid);
        entry->subType = c.type;
        entry->unitType = c.unit;
        entry->intValue = c.value;
        entry->save();
        // The three tiller values follow one another for the same setup, so each must replace the
        // one before.
        EXPECT_EQ(setup->fetchSettingString(*findMeasurement(c.type)), c.text);
        EXPECT_THAT(entry->getMeasurementString(), EndsWith(std::string(": ") + c.text));
    }
    // Later entries of other types must not displace the nock height.
    EXPECT_EQ(setup->fetchSettingString(*findMeasurement("NOCKHEIGHT")), "-1.2 cm");
    // With a unit that can't be read the setup shows no value, whereas the entry itself falls back
    // to metric, turning 40.5 lb into 40.5 kg.
    db().run("UPDATE logEntry SET unitType='CUBITS'");
    db().uncacheAll();
    EXPECT_EQ(setup->fetchSettingString(*findMeasurement("NOCKHEIGHT")), std::nullopt);
    EXPECT_THAT(
        XLogicLogEntry::fetchMostRecentForObjectOfType(setup->uuid, Entry::EQUIP_CONFIG_METRIC, "DRAWWEIGHT")
            ->getMeasurementString(),
        EndsWith(": 40.5 kg"));
}

}  // namespace
