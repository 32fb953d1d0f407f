/*
 * Checks how a scoring style translates between labels, scores, distances from the centre and
 * columns of the score card. The style, the face and the category of the round together decide
 * which labels are offered, and the later tests feed such labels back into the conversions to see
 * that they agree. Styles and faces come from the database that the fixture opens, while rounds
 * are made in memory.
 */
#include "model/targets/XLogicScoringStyle.h"

#include <gmock/gmock.h>

#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "support/DatabaseRun.h"

using namespace databaseConstants;
using testing::ElementsAre;

namespace {

struct ScoringStyles : testing::Test {
    static auto style(const Uuid& id) { return XLogicScoringStyle::fetchScoringStyle(id); }
    static auto faceOfType(std::string_view type) {
        return XLogicFace::fetchFace(
            *db().first<Uuid>("SELECT uuid FROM face WHERE type=:type", {{"type", type}}));
    }
    // The round is never stored and has nothing set but its category, which is enough to work out
    // the values of a card.
    static auto roundIn(const Uuid& category) {
        const auto round = std::make_shared<XLogicRoundType>();
        round->roundCategoryUUID = category;
        return round;
    }

    DatabaseRun run;
};

}  // namespace

// The X ring reaches 0.5 and the arrow adds 0.125, so touching ends at 0.625 and lying within at
// 0.375. At exactly 0.375 the ten-ring style says 10 while the five-ring style still says X. Only
// the top score can turn into an X: a 9 at distance 0 stays a 9, and so does a 10 in a style
// without X.
TEST_F(ScoringStyles, AnXMustTouchItsRingOrInsideOutLieWithinIt) {
    struct Case {
        Uuid style;
        // Empty stands for an arrow without a score and gives an empty label, unlike 0, which
        // gives M.
        std::optional<int> score;
        double distance;
        bool insideOut;
        const char* label;
    };
    // clang-format off
    const Case cases[] = {
        {scoreStyleZeroToTenXUUID,    10, 0.625, false, "X"},
        {scoreStyleZeroToTenXUUID,    10, 0.626, false, "10"},
        {scoreStyleZeroToTenXUUID,    10, 0.375, true,  "10"},
        {scoreStyleZeroToTenXUUID,    10, 0.374, true,  "X"},
        {scoreStyleZeroToFiveXUUID,   5,  0.375, true,  "X"},
        {scoreStyleZero345XUUID,      5,  0.376, true,  "5"},
        {scoreStyleZeroToTenXUUID,    9,  0,     false, "9"},
        {scoreStyleZeroToInner10UUID, 10, 0,     false, "10"},
        {scoreStyleZeroToTenXUUID,    0,  0,     false, "M"},
        {scoreStyleZeroToTenXUUID,    {}, 0,     false, ""},
    };
    // clang-format on
    for (const Case& c : cases)
        EXPECT_EQ(style(c.style)->fetchArrowScoreString(c.score, c.distance, 0.125, c.insideOut), c.label)
            << "case " << &c - cases;
}

// The face can cut off the low rings: the same style offers 1 to 10 on one face and 5 to 10 on the
// 6 ring face. The category can cut further: the same NFAS style and face give seven values in one
// round and only 16, 20 and 24 in another.
TEST_F(ScoringStyles, TheCardOffersWhatTheFaceAndTheRoundCanScore) {
    struct Case {
        Uuid style, category;
        // The expected card ends in a blank because each label is joined with one after it.
        const char *faceType, *card;
    };
    // clang-format off
    const Case cases[] = {
        {scoreStyleZeroToTenXUUID,    roundCategoryIndoor,        "Fita 3 Ring",          "- M 1 2 3 4 5 6 7 8 9 10 X "},
        {scoreStyleZeroToTenXUUID,    roundCategoryIndoor,        "Fita 6 Ring",          "- M 5 6 7 8 9 10 X "},
        {scoreStyleZeroToElevenUUID,  roundCategoryIndoor,        "Fita Vegas 3-Spot",    "- M 6 7 8 9 10 11 "},
        {scoreStyleImperialUUID,      roundCategoryImperial,      "Fita Vertical 3-Spot", "- M 5 7 9 "},
        {scoreStyleZeroToFiveXUUID,   roundCategoryIndoor,        "Fita 5 Ring",          "- M 3 4 5 X "},
        {scoringStyleNFAS_UUID,       roundCategoryHidden,        "3D NFAS",              "- M 16 20 24 "},
        {scoringStyleNFAS_UUID,       roundCategoryOneTime3D,     "3D NFAS",              "- M 4 8 10 14 16 20 24 "},
        {scoringStyleNFAS_UUID,       roundCategoryNFASField,     "NFAS Field",           "- M 4 8 10 14 16 20 24 "},
        {scoringStyleAnimalIfaa_UUID, roundCategoryNfaaAnimalCub, "IFAA Animal",          "- M 10 12 14 16 18 20 "},
        {scoringStyleAnimalNfaa_UUID, roundCategoryCustom3D,      "NFAA Animal",          "- M 18 20 21 "},
    };
    // clang-format on
    for (const Case& c : cases) {
        std::string card;
        for (const auto& label :
             style(c.style)->possibleValuesArray(*roundIn(c.category), *faceOfType(c.faceType)))
            card += label + " ";
        EXPECT_EQ(card, c.card);
    }
    // The numbers depend on no face, start with 0 for the miss and have no entry for the "-" of
    // the card.
    EXPECT_THAT(style(scoringStyle3DASA14_UUID)->possibleValuesNumbersArray(*roundIn(roundCategoryCustom3D)),
                ElementsAre(0, 5, 8, 10, 12, 14));
}

// Columns count from 1, so "-" is column 1 and M is column 2. Label and score are both passed,
// since two labels can share a score: X and 10 differ in the label alone.
TEST_F(ScoringStyles, ATappedValueLightsItsOwnColumnOnEveryFace) {
    const auto round = roundIn(roundCategoryNfaaAnimalAdult);
    int styles = 0;
    for (const auto& face : XLogicFace::fetchAllFacesSorted()) {
        for (const auto& style : face->faceGroup->scoringStyles) {
            ++styles;
            for (int column = 0; const auto& label : style->possibleValuesArray(*round, *face))
                EXPECT_EQ(style->scoreToPossibleValueIndex(label, style->labelToScore(label), *round, *face),
                          ++column)
                    << label << " in " << style->name << " on " << face->printname;
        }
    }
    // Guards against loops that find nothing and so pass. The count is of pairs of face and style,
    // not of different styles.
    EXPECT_GT(styles, 90);
}

// The 6 ring card runs "- M 5 6 ...", so a 3 has no column there. The answer is column 1, the "-",
// and not the nearest value.
TEST_F(ScoringStyles, AValueThatTheFaceLacksLightsNoValue) {
    for (const Uuid& id : {scoreStyleZeroToTenXUUID, scoreStyleImperialUUID})
        EXPECT_EQ(style(id)->scoreToPossibleValueIndex("3", 3, *roundIn(roundCategoryFita),
                                                       *faceOfType("Fita 6 Ring")),
                  1);
}

// The label has to come with the score because X and 5 score alike but lie apart: X at 0, and 5 at
// 0.51, just past the X ring that ends at 0.5. Distances can be negative, as for the 14 at -3.5.
TEST_F(ScoringStyles, AValueOnTheCardLiesInItsRing) {
    struct Case {
        Uuid style;
        const char* label;
        double distance;
    };
    for (const Case& c :
         {Case{scoreStyleZeroToFiveXUUID, "X", 0}, Case{scoreStyleZeroToFiveXUUID, "5", 0.51},
          Case{scoreStyleZeroToTenXUUID, "M", 10.51}, Case{scoreStyleZero345XUUID, "3", 4},
          Case{scoringStyleDAIR1114_UUID, "14", -3.5}, Case{scoreStyleHitOrMissUUID, "M", 1.5},
          Case{scoringStyleAnimalNfaa_UUID, "17", 0.5}})
        EXPECT_NEAR(*style(c.style)->scoreToDistance(style(c.style)->labelToScore(c.label), c.label),
                    c.distance, 1e-9)
            << c.label;
    // An arrow without a score has no place on the face, so there is no distance, not even 0.
    EXPECT_EQ(style(scoreStyleZeroToTenXUUID)->scoreToDistance({}, "-"), std::nullopt);
    // A style that offers no X throws when asked for the score of one.
    EXPECT_THROW(style(scoreStyleImperialUUID)->convertXToScore(), Error);
}
