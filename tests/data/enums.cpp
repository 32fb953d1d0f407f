/*
 * Checks the app's enums and measurements: the words they are stored as, the lists offered for
 * choosing and the factors for conversion. Stored words do not depend on the language, but the
 * order of some lists does, so those tests first set up a run and a translation.
 */
#include "data/enums.h"

#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "data/constants/journalSubtypes.h"
#include "support/PlainRun.h"

using testing::ElementsAre;
using testing::ThrowsMessage;

namespace {

TEST(Enums, AreStoredByTheirNames) {
    EXPECT_EQ(stored(XEnumLogEntryType::TEXT), "TEXT");
    EXPECT_EQ(stored(XEnumLogEntryType::ROUND_TYPE), "ROUND_TYPE");  // the first after a line break
    EXPECT_EQ(fetchEnum<XEnumLogEntryType>("EQUIP_CONFIG_METRIC"), XEnumLogEntryType::EQUIP_CONFIG_METRIC);
    EXPECT_EQ(fetchEnum<XEnumNotificationType>("MATCH_INVITE"), XEnumNotificationType::MATCH_INVITE);
    EXPECT_THAT([] { fetchEnum<XEnumLanguageType>("EN"); },
                ThrowsMessage<Error>("enum not in list of available values for XEnumLanguageType: EN"));
}

TEST(Enums, SomeAreOfferedInTheOrderOfTheirTexts) {
    using enum XEnumMatchOpponentType;
    using Hand = XEnumHandednessType;
    PlainRun run;
    {
        UtilsTranslation texts("en");
        // MANUAL comes between ADVANCED and BEGINNER, so the list is sorted by the displayed texts
        // and not by the names of the values.
        EXPECT_THAT(fetchAllEnums<XEnumMatchOpponentType>(),
                    ElementsAre(ADVANCED, MANUAL, BEGINNER, ELITE, INTERMEDIATE));
        EXPECT_THAT(fetchSettableEnums<XEnumMatchOpponentType>(),
                    ElementsAre(MANUAL, BEGINNER, INTERMEDIATE, ADVANCED, ELITE));
        EXPECT_THAT(fetchAllEnums<XEnumEventType>(),
                    ElementsAre(XEnumEventType::PRACTICE, XEnumEventType::COMPETITION));
        EXPECT_THAT(fetchChoosableEnums<Hand>(), ElementsAre(Hand::LEFT_HANDED, Hand::RIGHT_HANDED));
    }
    // The English texts went out of scope with the block above. In Spanish the right hand comes
    // first, as D sorts before Z.
    UtilsTranslation texts("es");  // "Diestro", "Zurdo"
    EXPECT_THAT(fetchChoosableEnums<Hand>(), ElementsAre(Hand::RIGHT_HANDED, Hand::LEFT_HANDED));
}

TEST(Enums, UnscoredShotsHaveANameAndAWatermarkButNoButton) {
    PlainRun run;
    UtilsTranslation texts("en");
    EXPECT_EQ(getDisplayString(XEnumLogEntryType::SHOTS), "Unscored shots");
    EXPECT_EQ(getWaterMarkImagePath(XEnumLogEntryType::SHOTS), "qelIcons/unscoredShots.png");
    EXPECT_THAT([] { toButtonName(XEnumLogEntryType::SHOTS); },
                ThrowsMessage<Error>("We do not understand the given enum: SHOTS"));
}

TEST(Measurements, ConvertByDividing) {
    // The English value is in 32nds of an inch: 8 inches are 256 of them, or 203.2 millimetres.
    // The factor is thus about 1.26 and divides, despite what its name suggests.
    EXPECT_NEAR(8 * 32 / findMeasurement("RECURVE_BRACE")->metricUnitsPerEnglish, 203.2, 0.01);
    EXPECT_NEAR(200 / findMeasurement("DRAWWEIGHT")->englishUnitsPerMetric, 440.9, 0.05);
    // The two factors are written down separately, so each pair must be reciprocal, or a value
    // would drift when converted there and back.
    for (const Measurement& m : databaseConstants::enumLogEntrySubTypes)
        EXPECT_NEAR(m.metricUnitsPerEnglish * m.englishUnitsPerMetric, 1, 1e-5) << m.type;
    EXPECT_EQ(findMeasurement("blankBale"), nullptr);
}

}  // namespace
