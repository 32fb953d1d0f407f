#include "data/migrations/steps/1.3/langKeys.h"

#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"

using data::RowList;
using data::setByKey;
using namespace databaseConstants;

namespace {

void setKeys(std::string_view table, RowList keys) {
    setByKey(table, "uuid, langKey", keys, dbMigration1301::langKeyFailure);
}

}  // namespace

// clang-format off
void dbMigration1301::setReferenceKeys() {
    setKeys("bowType", {
        {bowTypeRecurveUUID,    "db_bowType_recurve"},
        {bowTypeCompoundUUID,   "db_bowType_compound"},
        {bowTypeLongbowUUID,    "db_bowType_longbow"},
        {bowTypeHistoricalUUID, "db_bowType_historical"},
        {bowTypeFlatbowUUID,    "db_bowType_flatbow"},
        {bowTypeCrossbowUUID,   "db_bowType_crossbow"},
    });
    setKeys("skillLevel", {
        {skillLevelBeginnerUUID,     "db_skillLevel_beginner"},
        {skillLevelIntermediateUUID, "db_skillLevel_intermediate"},
        {skillLevelExpertUUID,       "db_skillLevel_expert"},
    });
    setKeys("faceGroup", {
        {faceGroupFitaUUID,            "db_faceGroup_fitaTarget"},
        {faceGroupNfaaIndoorUUID,      "db_faceGroup_nfaaIndoor"},
        {faceGroupWorcesterUUID,       "db_faceGroup_worcester"},
        {faceGroupFitaFieldUUID,       "db_faceGroup_fitaField"},
        {faceGroupNfaaFieldHunterUUID, "db_faceGroup_nfaaField"},
        {faceGroupNfaaExpertFieldUUID, "db_faceGroup_nfaaExpertField"},
        {faceGroup3DIBOUUID,           "db_faceGroup_3DIbo"},
        {faceGroup3DASAUUID,           "db_faceGroup_3DAsa"},
        {faceGroup3DASA14UUID,         "db_faceGroup_3DAsa14"},
        {faceGroupAnimalIfaaUUID,      "db_faceGroup_ifaaAnimal"},
        {faceGroupAnimalNfaaUUID,      "db_faceGroup_nfaaAnimal"},
        {faceGroupDot,                 "db_faceGroup_dot"},
    });
    setKeys("scoringStyle", {  // two are misspelt, but stored so in every database
        {scoreStyleZeroToTenXUUID,    "db_scoringStyle_scoreStyleZeroToTenX"},
        {scoreStyleZeroToInner10UUID, "db_scoringStyle_scoreStyleZeroToInner10"},
        {scoreStyleZeroToElevenUUID,  "db_scoringStyle_scoreStyleZeroToEleven"},
        {scoreStyleImperialUUID,      "db_scoringStyle_scoreStyleImperial"},
        {scoreStyleZero345XUUID,      "db_scoringStyle_scoreStyleZero345X"},
        {scoreStyleZeroToFiveXUUID,   "db_scoringStyle_scoreStyleZeroToFive"},
        {scoreStyleWorcesterUUID,     "db_scoringStyle_coreStyleWorcester"},
        {scoringStyle3DIBO_UUID,      "db_scoringStyle_scoringStyle3DIBO"},
        {scoringStyle3DASA_UUID,      "db_scoringStyle_scoringStyle3DASA"},
        {scoringStyle3DASA14_UUID,    "db_scoringStyle_scoringStyle3DASA14"},
        {scoringStyleAnimalIfaa_UUID, "db_scoringStyle_coringStyleAnimalIfaa"},
        {scoringStyleAnimalNfaa_UUID, "db_scoringStyle_scoringStyleAnimalNfaa"},
        {scoreStyle123456_UUID,       "db_scoringStyle_scoreStyle123456"},
        {scoreStyleZeroToFourUUID,    "db_scoringStyle_scoreStyleZeroToFour"},
        {scoreStyleZero3456_UUID,     "db_scoringStyle_scoreStyleZero3456"},
    });
    setKeys("face", {
        {faceFita40_UUID,                        "db_face_fitaFull40"},
        {"5189BBA4-0010-3794-019A-C7587B2011A2", "db_face_fitaFull60"},
        {"5189BBA4-0020-A4E4-55DD-B7C61B97DE0F", "db_face_fitaFull80"},
        {"5189BBA4-0030-5314-1D19-E990FFCE4C71", "db_face_fitaFull92"},
        {"5189BBA4-0040-A2E4-A1BA-B4F73381AD48", "db_face_fitaFull122"},
        {"5189BBA4-0048-CCD4-DDAD-83343B6D20C3", "db_face_fita6Ring40"},
        {"5189BBA4-0049-CCD4-DDAD-83343B6D20C3", "db_face_fita6Ring60"},
        {"5189BBA4-0050-CCD4-DDAD-83343B6D20C3", "db_face_fita6Ring80"},
        {"5189BBA4-0051-CCD4-DDAD-83343B6D20C3", "db_face_fita6Ring92"},
        {"5189BBA4-0052-CCD4-DDAD-83343B6D20C3", "db_face_fita6Ring122"},
        {"5189BBA4-0060-5DA4-E1F2-CB9F6E3AF5DD", "db_face_fita5Ring40"},
        {"5189BBA4-0070-EA24-F57F-E49936D4138B", "db_face_fita5Ring60"},
        {"5189BBA4-0080-B6C4-FD05-BD3792BC6558", "db_face_fita5Ring80"},
        {"5189BBA4-0090-58A4-7D5A-9C4AD2F1DE32", "db_face_fita5Ring92"},
        {"5189BBA4-0100-84B4-29A4-CAD207E25BB3", "db_face_fita5Ring122"},
        {"5189BBA4-0110-92E4-2D4E-BF3D161EFD4A", "db_face_fitaVegas3Spot"},
        {"5189BBA4-0120-6364-B54A-95288883B00F", "db_face_fitaVertical3Spot"},
        {faceFitaField20_UUID,                   "db_face_fitaField20"},
        {"5189BBA4-0210-BC54-E19F-B1162CFD26AD", "db_face_fitaField40"},
        {"5189BBA4-0220-A064-B5B9-9CB5EBC5D924", "db_face_fitaField60"},
        {"5189BBA4-0230-4074-19A7-EF1BA5BAC8B7", "db_face_fitaField80"},
        {faceNfaaIndoor40_UUID,                  "db_face_nfaaIndoor40"},
        {faceNfaaIndoor5Spot_UUID,               "db_face_nfaaIndoor5Spot"},
        {faceNfaaField20_UUID,                   "db_face_nfaaField20"},
        {"5189BBA4-0410-C454-8D0B-DD4F62FF742B", "db_face_nfaaField35"},
        {"5189BBA4-0420-2714-0D3A-FBA993BDBBDE", "db_face_nfaaField50"},
        {"5189BBA4-0430-C9C4-7905-B466DAD0767D", "db_face_nfaaField65"},
        {faceNfaaExpertField20_UUID,             "db_face_nfaaExpertField20"},
        {"5189BBA4-0550-DE24-2516-EC2BF0663228", "db_face_nfaaExpertField35"},
        {"5189BBA4-0560-1934-D1F0-B7C50E5E084C", "db_face_nfaaExpertField50"},
        {"5189BBA4-0570-4DB4-7980-D25D1582847C", "db_face_nfaaExpertField65"},
        {faceNfaaHunter20_UUID,                  "db_face_nfaaHunter20"},
        {"5189BBA4-0610-62E4-F1E8-82DD94411A11", "db_face_nfaaHunter35"},
        {"5189BBA4-0620-F234-4521-B5589E3C818B", "db_face_nfaaHunter50"},
        {"5189BBA4-0630-E4C4-E98B-ADC9785C9814", "db_face_nfaaHunter65"},
        {faceWorcester16_UUID,                   "db_face_worcester"},
        {face3DIBO_LARGE_UUID,                   "db_face_3DIBO"},
        {face3DASA_LARGE_UUID,                   "db_face_3DASA"},
        {face3DASA14_LARGE_UUID,                 "db_face_3DASA14"},
        {faceAnimalIfaaSmall_UUID,               "db_face_ifaaAnimal5"},
        {"5189BBA4-0910-43C4-6D4B-B500090D3B27", "db_face_ifaaAnimal9"},
        {"5189BBA4-0920-3494-D5E2-F7FAF3ABAF85", "db_face_ifaaAnimal14"},
        {"5189BBA4-0930-64C4-112F-AF10AA82C637", "db_face_ifaaAnimal18"},
        {faceAnimalNfaaSmall_UUID,               "db_face_nfaaAnimal40"},
        {"5189BBA4-0960-F954-0122-C73FCB5E51E4", "db_face_nfaaAnimal85"},
        {"5189BBA4-0970-0AE4-C993-D07424A28592", "db_face_nfaaAnimal135"},
        {"5189BBA4-0980-C4C4-6D6A-98913F9D6D90", "db_face_nfaaAnimal175"},
        {faceSimpleDotOneInch_UUID,              "db_face_simpleDot1"},
        {faceSimpleDotOneOneHalfInch_UUID,       "db_face_simpleDot15"},
        {faceSimpleDotTwoInch_UUID,              "db_face_simpleDot2"},
        {faceSimpleDotThreeInch_UUID,            "db_face_simpleDot3"},
        {faceSimpleDotFourInch_UUID,             "db_face_simpleDot4"},
        {faceGridDotOneInch_UUID,                "db_face_gridDot1"},
        {faceGridDotOneOneHalfInch_UUID,         "db_face_gridDot15"},
        {faceGridDotTwoInch_UUID,                "db_face_gridDot2"},
        {faceGridDotThreeInch_UUID,              "db_face_gridDot3"},
        {faceGridDotFourInch_UUID,               "db_face_gridDot4"},
    });
    setKeys("roundCategory", {
        {roundCategoryHidden,              "db_roundCategory_hidden"},
        {roundCategoryIndoor,              "db_roundCategory_indoor"},
        {roundCategoryFita,                "db_roundCategory_fita"},
        {roundCategoryImperial,            "db_roundCategory_imperial"},
        {roundCategoryMetric,              "db_roundCategory_metric"},
        {roundCategoryAussie,              "db_roundCategory_aussie"},
        {roundCategoryNfaaTarget,          "db_roundCategory_nfaaTarget"},
        {roundCategoryCustomTarget,        "db_roundCategory_customTarget"},
        {roundCategoryField,               "db_roundCategory_field"},
        {roundCategoryFieldAnimal,         "db_roundCategory_fieldAnimal"},
        {roundCategoryNfaaFieldAdult,      "db_roundCategory_nfaaFieldAdult"},
        {roundCategoryNfaaFieldYouth,      "db_roundCategory_nfaaFieldYouth"},
        {roundCategoryNfaaFieldCub,        "db_roundCategory_nfaaFieldCub"},
        {roundCategoryNfaaAnimalAdult,     "db_roundCategory_nfaaAnimalAdult"},
        {roundCategoryNfaaAnimalYouth,     "db_roundCategory_nfaaAnimalYouth"},
        {roundCategoryNfaaAnimalCub,       "db_roundCategory_nfaaAnimalCub"},
        {roundCategoryNfaaFieldIndoor,     "db_roundCategory_nfaaFieldIndoor"},
        {roundCategoryFitaFieldRedPegs,    "db_roundCategory_fitaFieldRedPegs"},
        {roundCategoryFitaFieldBluePegs,   "db_roundCategory_fitaFieldBluePegs"},
        {roundCategoryFitaFieldYellowPegs, "db_roundCategory_fitaFieldYellowPegs"},
    });
    setKeys("shaft", {
        {shaftSkinnyUUID,     "db_shaft_genericSkinny"},
        {shaftMidsizeUUID,    "db_shaft_genericMidsize"},
        {shaftLineBusterUUID, "db_shaft_genericLineBuster"},
    });
    setKeys("bow", {
        {initialBow_MyRecurve,  "db_bow_myRecurve"},
        {initialBow_MyCompound, "db_bow_myCompound"},
    });
    setKeys("quiver", {
        {initialQuiver_Linebusters, "db_quiver_myLineBusters"},
        {initialQuiver_Midsized,    "db_quiver_myMidsized"},
        {initialQuiver_Skinny,      "db_quiver_mySkinny"},
    });
}
// clang-format on
