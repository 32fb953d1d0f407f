#pragma once

#include <string_view>

#include "base/Uuid.h"

// The identifiers of built-in rows. Every database and every synchronised record refers to them: never change
// one.
namespace databaseConstants {

// clang-format off

// The owner of all built-in rows, and its device.
inline constexpr Uuid
    systemOwnerUUID  = "519A60A8-68BA-9F74-E54E-8C36C5B1CF43",
    systemDeviceUUID = "548ADB26-D894-0914-654C-B3D731F4E643";

// The first user of each edition. These and the other "initial" rows get new identifiers at the first start.
inline constexpr Uuid
    initialArcherUUID = "6B2F9A4A-3875-DFC4-09CB-F26D9800130A",
    initialCoachUUID  = "6B2F9A4A-942C-8FC4-09A8-E69C1A13047C";

// The identifier of a setup is composed of the first half of its bow's and the second half of its quiver's, so no two
// bows may share the first half, and no two quivers the second.
inline constexpr Uuid
    initialBow_MyRecurve      = "6B2F9A4A-34EF-BD44-99D9-C506443870F4",
    initialBow_MyCompound     = "6B2F9A4A-0125-9B74-D928-963545726FF0",
    initialBow_MySampleBow    = "6B2F9A4A-E3E0-78D4-7992-BB276D0DC89A",
    initialQuiver_Skinny      = "519A60A8-1C49-F064-7154-91C203302EF3",
    initialQuiver_Midsized    = "6B2F9A4A-5AC8-6744-5556-8277FF6A6C6A",
    initialQuiver_Linebusters = "6B2F9A4A-FBA4-3DC4-6914-FDBF509B224B",
    initialQuiver_Micro       = "6B2F9A4A-1DDC-0324-B5AB-E15DABBB063E",
    initialQuiver_SampleData  = "6B2F9A4A-FC82-B4A4-B164-B4DFEE404CD0";

// Shafts
inline constexpr Uuid
    shaftSkinnyUUID     = "518A57FB-7600-1ED4-B9AF-E2284A97AD6B",
    shaftMidsizeUUID    = "518A57FB-1F0D-B124-EDDF-EE889155621A",
    shaftLineBusterUUID = "518A57FB-C71C-2BC4-D586-D56CCF528CDC",
    shaftMicroUUID      = "518A57FB-7300-1ED4-B9AF-E2284A97AD6B";

// Locations
inline constexpr Uuid
    locationUnspecifiedUUID             = "6B2F9A4A-2E09-C474-ADF7-8D16F7DF763B",
    locationVirtualUUID                 = "6B2F9A4A-04FB-9804-E91E-DED0FF0DF729",
    initialLocation_ArcherRangeUUID     = "6B2F9A4A-2DDA-2F74-4585-FAE81A9A5A64",
    initialLocation_BackyardRangeUUID   = "6B2F9A4A-1B33-5174-7560-D71D749F7A3C",
    initialLocation_TournamentRangeUUID = "6B2F9A4A-A9BA-4304-15A4-AFFD16E41FE7",
    initialLocation_FieldRangeUUID      = "6B2F9A4A-1141-F5A4-79F3-FD4EB7949688";

// Distances
inline constexpr Uuid
    distance18M_UUID    = "518A57FB-D23D-A494-5D9D-FCD3A7A6F4D3",
    distanceTBDUUID     = "6B2F9A4A-B2CF-CD04-217D-D1480F136659",
    distanceUNKNOWNUUID = "6B2F9A4A-DEAD-CD74-DD67-DAD1457E18F4";

// Faces. Shots on several faces are plotted together on the one with the lowest identifier, so the second group of
// digits is lower for a full face than for its parts.
inline constexpr Uuid
    faceFita40_UUID                  = "5189BBA4-0000-D104-ADF1-961EDEE17B2E",
    faceFita3Ring40CM_UUID           = "5189BBA4-0130-8974-095E-B4A1D9799AD7",
    faceFita3Ring60CM_UUID           = "5189BBA4-0131-1FF4-A1C7-B698350676E3",
    faceFita3Ring80CM_UUID           = "5189BBA4-0132-8174-45C3-BFD131ACE08D",
    faceFita3Ring92CM_UUID           = "5189BBA4-0133-5D74-C1A2-9A948C5B1EF1",
    faceFita3Ring122CM_UUID          = "5189BBA4-0134-47E4-29AA-99335E3B89C7",
    faceFita3RingVegas40CM_UUID      = "5189BBA4-0140-26D4-61DE-C89F2EF05834",
    faceFita3RingVegas60CM_UUID      = "5189BBA4-0141-1514-514A-BB1D0934FCCA",
    faceFitaField20_UUID             = "5189BBA4-0200-F194-7942-D82470D2CF72",
    faceNfaaIndoor40_UUID            = "5189BBA4-0300-D064-5D5F-B07711F14FDF",
    faceNfaaIndoor5Spot_UUID         = "5189BBA4-0310-1EF4-BD5A-CED5E88B4669",
    faceNfaaField20_UUID             = "5189BBA4-0400-9A24-A50D-BBBB08990039",
    faceNfaaExpertField20_UUID       = "5189BBA4-0540-14C4-E10B-A36E57759F89",
    faceNfaaHunter20_UUID            = "5189BBA4-0600-EF54-35A8-F32F2473AEC4",
    faceWorcester16_UUID             = "5189BBA4-0700-2C74-5114-93D4F16E8A95",
    face3DIBO_XLARGE_UUID            = "5189BBA4-0800-8984-9115-AD69481EEEEF",
    face3DIBO_LARGE_UUID             = "5189BBA4-0801-1D54-455D-A54D56802641",
    face3DIBO_MEDIUM_UUID            = "5189BBA4-0802-6874-7DDA-9B557995D965",
    face3DIBO_SMALL_UUID             = "5189BBA4-0803-4EF4-D538-E1AE39CE4AFE",
    face3DIBO_MINI_UUID              = "5189BBA4-0804-A094-BDA5-D4604E5DDE7B",
    face3DASA_XLARGE_UUID            = "5189BBA4-0810-8524-3902-855B324DDD52",
    face3DASA_LARGE_UUID             = "5189BBA4-0811-0994-51AE-C73DC6752393",
    face3DASA_MEDIUM_UUID            = "5189BBA4-0812-4174-2526-F69E188C0160",
    face3DASA_SMALL_UUID             = "5189BBA4-0813-6CD4-ADD7-C0B936BBC2B2",
    face3DASA_MINI_UUID              = "5189BBA4-0814-C784-89BC-C3A9EA5759F2",
    face3DASA14_XLARGE_UUID          = "5189BBA4-0820-64D4-5DDF-CAFA931D15A3",
    face3DASA14_LARGE_UUID           = "5189BBA4-0821-8384-F111-C7A84DA09351",
    face3DASA14_MEDIUM_UUID          = "5189BBA4-0822-E3D4-8185-D9497C2842CD",
    face3DASA14_SMALL_UUID           = "5189BBA4-0823-4CB4-7D65-C2F38BB26DC8",
    face3DASA14_MINI_UUID            = "5189BBA4-0824-F544-01AA-EC977072C300",
    face3DNFAS_XLARGE_UUID           = "5189BBA4-0830-B864-15AC-97E48FF20AA9",
    face3DNFAS_LARGE_UUID            = "5189BBA4-0831-B474-95E1-E6A416AA752C",
    face3DNFAS_MEDIUM_UUID           = "5189BBA4-0832-8174-D5AB-8EC85E9C7DC6",
    face3DNFAS_SMALL_UUID            = "5189BBA4-0833-6514-FD7E-C80D40546880",
    face3DNFAS_MINI_UUID             = "5189BBA4-0834-3224-ED5F-E045060CD3D6",
    faceNFASField_XLARGE_UUID        = "5189BBA4-0840-CCD4-E11D-DC3E259DA23E",
    faceNFASField_LARGE_UUID         = "5189BBA4-0841-ADC4-25C0-C53E7C4EAD86",
    faceNFASField_MEDIUM_UUID        = "5189BBA4-0842-7764-2D40-A6B3D591CCCF",
    faceNFASField_SMALL_UUID         = "5189BBA4-0843-7894-C12A-FA1E29D6EEDB",
    faceDAIR_LARGE_UUID              = "5189BBA4-0850-3984-99A5-8D45BBFFEF97",
    faceAnimalIfaaSmall_UUID         = "5189BBA4-0900-9584-6194-9A6E8A9D8FF1",
    faceAnimalNfaaSmall_UUID         = "5189BBA4-0950-0AA4-C5BB-B057FA9836C5",
    faceSimpleDotOneInch_UUID        = "5189BBA4-1000-A244-8D78-C2A1A64ADC0C",
    faceSimpleDotOneOneHalfInch_UUID = "5189BBA4-1001-5154-4D36-963FD464A16A",
    faceSimpleDotTwoInch_UUID        = "5189BBA4-1002-1C64-79F9-BA0C12361770",
    faceSimpleDotThreeInch_UUID      = "5189BBA4-1003-1094-0579-C1219832617E",
    faceSimpleDotFourInch_UUID       = "5189BBA4-1004-B074-31DB-80BB2CFD8CC1",
    faceGridDotOneInch_UUID          = "5189BBA4-1010-9F64-6DC1-CA71D393881E",
    faceGridDotOneOneHalfInch_UUID   = "5189BBA4-1011-B0B4-C1A8-A2529208C15C",
    faceGridDotTwoInch_UUID          = "5189BBA4-1012-7FA4-A5BF-F3B74568196C",
    faceGridDotThreeInch_UUID        = "5189BBA4-1013-9F24-BD27-B58CA230480B",
    faceGridDotFourInch_UUID         = "5189BBA4-1014-C9F4-B1FC-A8C89A4C1755",
    faceHitOrMiss30CM_UUID           = "5189BBA4-1100-8874-15A9-BEA0375520EC",
    faceHitOrMiss96CM_UUID           = "5189BBA4-1110-6C94-31C0-AF83EA9DBAC7";

// Face groups
inline constexpr Uuid
    faceGroupFitaUUID            = "6B2F9A4A-2077-AAF4-D97E-A1A64E6F1422",
    faceGroupFitaFieldUUID       = "6B2F9A4A-C6B6-4014-ADE3-EE82DEB52716",
    faceGroupNfaaFieldHunterUUID = "6B2F9A4A-9E33-E7E4-4D95-E7630519D2F4",
    faceGroupNfaaExpertFieldUUID = "6B2F9A4A-29A5-8564-714C-E5884BDF52C6",
    faceGroupNfaaIndoorUUID      = "6B2F9A4A-8F2F-9054-619F-A6873E9580BF",
    faceGroupWorcesterUUID       = "6B2F9A4A-A41A-D744-4180-A14898D91753",
    faceGroupAnimalIfaaUUID      = "6B2F9A4A-57BA-BFB4-994B-C1C2603BD44C",
    faceGroupAnimalNfaaUUID      = "6B2F9A4A-A267-1C24-75D6-EAD90B5D7352",
    faceGroup3DIBOUUID           = "6B2F9A4A-8B9B-1154-8DB5-A66E573B27DB",
    faceGroup3DASAUUID           = "6B2F9A4A-2942-FCE4-D1F5-E75A199290A9",
    faceGroup3DASA14UUID         = "6B2F9A4A-8767-83E4-E566-A6509F042CF7",
    faceGroupNFAS3D_UUID         = "6B2F9A4A-96D4-7194-5D70-8CC9CB02F397",
    faceGroupNFASField_UUID      = "6B2F9A4A-225D-A614-696D-80964A30DEFD",
    faceGroupDAIR_UUID           = "6B2F9A4A-E48F-79F4-453D-FD71FB7AA7DE",
    faceGroupHitOrMissUUID       = "6B2F9A4A-AB4C-18D4-3DE6-87BCD83922E4",
    faceGroupDot                 = "6B2F9A4A-8DDD-0D34-41F6-D817E9A9748E",
    faceGroupGenericDummyUUID    = "6B2F9A4A-BFFD-0F74-09B6-9AA3FAE8BD5C";

// Scoring styles
inline constexpr Uuid
    scoreStyleZeroToTenXUUID    = "6B2F9A4A-D620-A274-51F2-D2B8FEBCEF77",
    scoreStyleZeroToInner10UUID = "6B2F9A4A-1BFA-9AE4-C115-A2E9CA1B1FA9",
    scoreStyleZeroToElevenUUID  = "6B2F9A4A-961C-D5E4-310B-88F3BCFBFCFA",
    scoreStyleZeroToFiveXUUID   = "6B2F9A4A-0EB7-C494-A91D-9CD94BDA5447",
    scoreStyleZeroToFourUUID    = "6B2F9A4A-E827-4C74-7DF2-86A4A1EA7115",
    scoreStyleZero345XUUID      = "6B2F9A4A-A79B-05A4-7D4B-AFBCA8A36F3C",
    scoreStyleZero3456_UUID     = "6B2F9A4A-4614-D1D4-89B3-A0F4026E0BD1",
    scoreStyleZero1234567_UUID  = "6B2F9A4A-8498-FD64-2DE3-82FE4791B8DE",
    scoreStyle123456_UUID       = "6B2F9A4A-B762-B9F4-FDB6-A1EBC3BFD4E5",
    scoreStyleImperialUUID      = "6B2F9A4A-B903-F394-71EA-9776442416A3",
    scoreStyleWorcesterUUID     = "6B2F9A4A-D2F9-0E04-61C8-E836CFE0D929",
    scoreStyleHitOrMissUUID     = "6B2F9A4A-6CAE-D3F4-FDA5-A443EDB9B067",
    scoringStyle3DIBO_UUID      = "6B2F9A4A-BF43-83F4-09A4-A77E8068898F",
    scoringStyle3DIBO10_UUID    = "6B2F9A4A-77E8-B5F4-1DCE-FF7222557E19",
    scoringStyle3DIBO11_UUID    = "6B2F9A4A-C7DB-9BE4-DD33-8724FAAC3D5F",
    scoringStyle3DIBO12_UUID    = "6B2F9A4A-C092-5BB4-4976-ACE3A7FD52D6",
    scoringStyle3DASA_UUID      = "6B2F9A4A-187E-CC84-B946-EA3AD84E6881",
    scoringStyle3DASA14_UUID    = "6B2F9A4A-D99E-66F4-E19E-9C2969A468D5",
    scoringStyleNFAS_UUID       = "6B2F9A4A-C3B2-F774-3DA9-E954735EE93C",
    scoringStyleDAIR10_UUID     = "6B2F9A4A-8CC4-D874-5D58-D67CE1EA720A",
    scoringStyleDAIR11_UUID     = "6B2F9A4A-A13B-1204-9129-CFC85D4C33FC",
    scoringStyleDAIR1014_UUID   = "6B2F9A4A-8F37-B714-2D8C-E1E52E56EF02",
    scoringStyleDAIR1114_UUID   = "6B2F9A4A-CD41-56F4-49D8-AF6C4CDAD6E8",
    scoringStyleAnimalIfaa_UUID = "6B2F9A4A-7120-38D4-3156-D548F5F56B50",
    scoringStyleAnimalNfaa_UUID = "6B2F9A4A-03D7-CD44-ED63-C77BCCF551BE";

// Round categories
inline constexpr Uuid
    roundCategoryHidden              = "518A4C84-2715-D964-5D1E-EA0E030922F0",
    roundCategoryIndoor              = "518A4C84-A4C0-65C4-F10B-9F77C9C3ECAD",
    roundCategoryFita                = "518A4C84-CA61-C514-55F8-C82949ACE519",
    roundCategoryImperial            = "518A4C84-5B2B-7C84-C517-8595E1E06573",
    roundCategoryMetric              = "518A4C84-7BD8-ACB4-F972-95C4A40AEAD7",
    roundCategoryAussie              = "518A4C84-E036-31C4-35B6-C9D0AE0D9602",
    roundCategoryOtherTarget         = "518A4C84-E136-31C4-35B6-C9D0AE0D9602",
    roundCategoryNfaaTarget          = "518A4C84-BE14-40D4-99F7-FF8B919EE5E2",
    roundCategoryCustomTarget        = "518A4C84-B716-3104-6905-8144A5CEA293",
    roundCategoryFitaTeam            = "538F6506-1222-B694-CDB0-FF492351FBA9",
    roundCategoryWAElimination       = "545BE3D1-2562-4A14-4114-A386BA1864BE",
    roundCategoryField               = "518A4C84-AAF4-9B94-4D73-C3532C44A76B",
    roundCategoryFieldAnimal         = "518A4C84-4AD7-A6D4-89AA-F7953485A226",
    roundCategoryNfaaFieldAdult      = "518A4C84-AAF5-9B94-4D73-C3532C44A76B",
    roundCategoryNfaaFieldYouth      = "518A4C84-AAF6-9B94-4D73-C3532C44A76B",
    roundCategoryNfaaFieldCub        = "518A4C84-AAF7-9B94-4D73-C3532C44A76B",
    roundCategoryNfaaAnimalAdult     = "518A4C84-AAF8-9B94-4D73-C3532C44A76B",
    roundCategoryNfaaAnimalYouth     = "518A4C84-AAF9-9B94-4D73-C3532C44A76B",
    roundCategoryNfaaAnimalCub       = "518A4C84-AAF3-9B94-4D73-C3532C44A76B",
    roundCategoryCustom3D            = "6B2F9A4A-CBBB-7DF4-2DC8-EB42D62E0135",
    roundCategoryOneTime3D           = "6B2F9A4A-505F-73D4-293E-D3F626B16435",
    roundCategoryFitaFieldBluePegs   = "6B2F9A4A-0072-DE44-61EC-F6A35842D99F",
    roundCategoryFitaFieldRedPegs    = "6B2F9A4A-7F64-6CC4-91E2-C63108ED6DDB",
    roundCategoryFitaFieldYellowPegs = "6B2F9A4A-65F5-0734-E924-B93F20C1B588",
    roundCategoryNFASField           = "6B2F9A4A-9BBB-D0E4-199B-8FF3ED4D2598",
    roundCategoryNfaaFieldIndoor     = "6B2F9A4A-EF75-D574-DDEA-923748E51E9E",
    roundCategoryPracticeMetricUUID  = "6B2F9A4A-AED4-9F34-959A-AB23E6D26FB5";

// The practice session, "FITA Men Senior" and "Indoor 6 Arrow Practice". More in data/constants/roundConstants.h.
inline constexpr Uuid
    genericRoundTypeUUID      = "6B2F9A4A-16C7-31F4-B9B6-D8F6FC7E064B",
    defaultRoundUUID          = "6B2F9A4A-1942-46E4-79FE-AEA9658DD202",
    custom6ArrowRoundTypeUUID = "6B2F9A4A-80D9-A984-610C-882D3EDB135B";

// Rows of tables that early databases had in place of enumerations.
inline constexpr Uuid
    shotSequenceTypeSinglePositionUUID = "518A4C84-AB00-ACC4-B954-DBBF8E403221",
    shotSequenceTypeWalkupUUID         = "518A4C84-8C6A-98A4-FDDB-944AB48E6C39",
    shotSequenceTypeFanUUID            = "518A4C84-0129-54B4-4944-FB2BFCBAEB35",
    distanceTypeFixedUUID              = "5189BBA4-535D-03D4-2952-E054FE08999F",
    distanceTypeVariableUUID           = "5189BBA4-BB2A-F994-9D4D-93EEB8F4F75F",
    distanceTypeUnknownUUID            = "5189BBA4-F261-C2C4-215D-AF2152741F6F",
    bowTypeRecurveUUID                 = "6B2F9A4A-2BC9-E6B4-658F-F36FC469E1BE",
    bowTypeCompoundUUID                = "6B2F9A4A-7E93-43C4-ADBB-DFDF4FE83D07",
    bowTypeLongbowUUID                 = "6B2F9A4A-4FC0-7654-7DC9-848240B676AD",
    bowTypeHistoricalUUID              = "6B2F9A4A-628F-CF74-05A8-C1B5D08367E2",
    bowTypeFlatbowUUID                 = "6B2F9A4A-64F4-9D44-CD7C-9D9C6B8B9046",
    bowTypeCrossbowUUID                = "6B2F9A4A-0C39-B334-8169-F8DECA5FA838",
    skillLevelBeginnerUUID             = "6B2F9A4A-7A0D-EEA4-B934-F6FD76C0A3E9",
    skillLevelIntermediateUUID         = "6B2F9A4A-8EC2-46F4-6579-B342443FC476",
    skillLevelExpertUUID               = "6B2F9A4A-4F7B-DDF4-C9E5-A484D9D64CCD",
    eventCategoryTargetUUID            = "6B2F9A4A-AEEA-8404-5DAF-F877995F3F20",
    eventCategoryFieldUUID             = "518A4C84-B9FE-DF14-8920-A6A1BFA047CC",
    eventCategory3DUUID                = "6B2F9A4A-0F37-3FF4-C989-9859BAB61529",
    eventCategoryMixedUUID             = "6B2F9A4A-ECC8-0D24-8552-AD54EFD75742",
    eventTypeCompetitionUUID           = "6B2F9A4A-320B-46E4-DD35-EE8C30E7E1EA",
    eventTypePracticeUUID              = "6B2F9A4A-57FC-B9E4-751D-B95D65521384",
    noteTypeEventUUID                  = "6B2F9A4A-A2C2-34C4-F97F-FA35CBEBAF76",
    noteTypeLocationUUID               = "6B2F9A4A-F62C-7DE4-A5FF-A651FBFE789F",
    noteTypeBowUUID                    = "6B2F9A4A-76E0-CC44-811C-8F99BC1C52BD",
    shotTypeNormalUUID                 = "6B2F9A4A-43D3-1904-1DD1-FA4F4007B340",
    shotType123UUID                    = "6B2F9A4A-985D-4344-9963-C02280DB87F4";

// Words in early databases: the names of the event types, and the keys of an archer's current equipment.
inline constexpr std::string_view
    eventTypeCompetition      = "Competition",
    eventTypePractice         = "Practice",
    archerPreferenceKeyBow    = "currentBowKey",
    archerPreferenceKeyQuiver = "currentQuiverKey";

// clang-format on

}  // namespace databaseConstants
