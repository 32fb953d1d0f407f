#pragma once

#include <cstdint>
#include <string>

#include "base/json.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "data/settings/Key.h"

// Values that are stored in the database: `keys::lastEndsInSet.get()`, `keys::lastEndsInSet.set(12)`.
// Use a `Setting` for what belongs to the device.
namespace keys {

using namespace databaseConstants;

// About the database itself.
double getDatabaseVersion();  // throws if there is none
void setDatabaseVersion(double);
inline constexpr Key<int> randomValue{"randomValue", 0};
inline constexpr Key<bool> isUserUniquified{"isUserUniquified", false};
inline constexpr Key<bool> changeLoggingEnabled{"changeLoggingEnabled", false};

// The progress of the synchronisation.
inline constexpr Key<double> latestPullTime{"latestPullTime", 0};
void setLatestPullTimeIfGreater(double);
Json getCloudMasterTableSyncStatus(const std::string& table);
void setCloudMasterTableSyncStatus(const std::string& table, const Json& status);
void forgetCloudMasterTableSyncStatus();  // for all tables: the next first synchronisation starts again

// The range of dates in reports, as seconds since 1970.
std::int64_t getLastScopeStartDate();  // unset: the start of this day a month ago
std::int64_t getLastScopeEndDate();    // unset: the end of today
void setLastScopeStartDate(std::int64_t);
void setLastScopeEndDate(std::int64_t);

// The last choices, which are the defaults of new records.
inline constexpr Key<XEnumBowType> lastBowType{"lastBowType", XEnumBowType::RECURVE};
inline constexpr Key<XEnumHandednessType> lastHandednessType{"lastHandednessType",
                                                             XEnumHandednessType::RIGHT_HANDED};
inline constexpr Key<XEnumMatchOpponentType> lastMatchOpponentStyle{"LastMatchOpponentStyle",
                                                                    XEnumMatchOpponentType::MANUAL};
inline constexpr Key<XEnumParticipationPolicy> lastParticipationPolicy{"lastParticipationPolicy",
                                                                       XEnumParticipationPolicy::INVITE};
inline constexpr Key<Uuid> lastDistanceUUID{"lastDistanceUUID", distance18M_UUID};
inline constexpr Key<Uuid> lastPracticeSessionDistanceUUID{"lastPracticeSessionDistanceUUID",
                                                           distance18M_UUID};
inline constexpr Key<Uuid> lastPracticeSessionFaceUUID{"lastPracticeSessionFaceUUID", faceFita40_UUID};
inline constexpr Key<Uuid> lastRoundTypeUUID{"lastRoundTypeUUID", defaultRoundUUID};
inline constexpr Key<Uuid> lastFaceGroupUUID{"lastFaceGroupUUID", faceGroupFitaUUID};
inline constexpr Key<Uuid> last3DFaceGroupUUID{"last3DFaceGroupUUID", faceGroup3DIBOUUID};
inline constexpr Key<int> lastSecondsPerEnd{"lastSecondsPerEnd", 0};  // 0: no limit
inline constexpr Key<int> lastArrowsPerEnd{"lastArrowsPerEnd", 6};
inline constexpr Key<int> lastEndsInSet{"lastEndsInSet", 10};
inline constexpr Key<bool> lastNumberedArrows{"lastNumberedArrows", false};
Uuid getLastLocationUUID();
void setLastLocationUUID(const Uuid&);  // ignores the virtual location, which is no place to shoot

// The last face of each face group.
inline constexpr Key<Uuid> lastFitaFaceUUID{"lastFitaFaceUUID", faceFita40_UUID};
inline constexpr Key<Uuid> lastFitaFieldFaceUUID{"lastFitaFieldFaceUUID", faceFitaField20_UUID};
inline constexpr Key<Uuid> lastWorcesterFaceUUID{"lastWorcesterFaceUUID", faceWorcester16_UUID};
inline constexpr Key<Uuid> lastNfaaFieldFaceUUID{"lastNfaaFieldFaceUUID", faceNfaaField20_UUID};
inline constexpr Key<Uuid> lastNfaaIndoorFaceUUID{"lastNfaaIndoorFaceUUID", faceNfaaIndoor5Spot_UUID};
inline constexpr Key<Uuid> lastNfaaExpertFieldFaceUUID{"lastNfaaExpertFieldFaceUUID",
                                                       faceNfaaExpertField20_UUID};
inline constexpr Key<Uuid> lastDAIRFaceUUID{"lastDAIRFaceUUID", faceDAIR_LARGE_UUID};
inline constexpr Key<Uuid> last3DNFASFaceUUID{"last3DNFASFaceUUID", face3DNFAS_LARGE_UUID};
inline constexpr Key<Uuid> lastFieldNFASFaceUUID{"lastFieldNFASFaceUUID", faceNFASField_LARGE_UUID};
inline constexpr Key<Uuid> last3DIBOFaceUUID{"last3DIBOFaceUUID", face3DIBO_LARGE_UUID};
inline constexpr Key<Uuid> last3DASAFaceUUID{"last3DASAFaceUUID", face3DASA_LARGE_UUID};
inline constexpr Key<Uuid> last3DASA14FaceUUID{"last3DASA14FaceUUID", face3DASA14_LARGE_UUID};
inline constexpr Key<Uuid> lastAnimalIfaaFaceUUID{"lastAnimalIfaaFaceUUID", faceAnimalIfaaSmall_UUID};
inline constexpr Key<Uuid> lastAnimalNfaaFaceUUID{"lastAnimalNfaaFaceUUID", faceAnimalNfaaSmall_UUID};
inline constexpr Key<Uuid> lastDotFaceUUID{"lastDotFaceUUID", faceSimpleDotOneInch_UUID};

// The last scoring style of each face group that has several.
inline constexpr Key<Uuid> lastFitaTargetScoringStyleUUID{"lastFitaTargetScoringStyleUUID",
                                                          scoreStyleZeroToTenXUUID};
inline constexpr Key<Uuid> lastFitaFieldScoringStyleUUID{"lastFitaFieldScoringStyleUUID",
                                                         scoreStyleZeroToFiveXUUID};
inline constexpr Key<Uuid> lastNfaaFieldScoringStyleUUID{"lastNfaaFieldScoringStyleUUID",
                                                         scoreStyleZero345XUUID};
inline constexpr Key<Uuid> lastNfaaIndoorScoringStyleUUID{"lastNfaaIndoorScoringStyleUUID",
                                                          scoreStyleZeroToFiveXUUID};
inline constexpr Key<Uuid> lastDAIRScoringStyleUUID{"lastDAIRScoringStyleUUID", scoringStyleDAIR11_UUID};
inline constexpr Key<Uuid> lastIBOScoringStyleUUID{"lastIBOScoringStyleUUID", scoringStyle3DIBO_UUID};

// The last texts that were posted with a picture.
inline constexpr data::TextKey lastFacebookSendImageMessage{"lastFacebookSendImageMessage",
                                                            "Not too shabby!"};
inline constexpr data::TextKey lastTwitterSendImageMessage{"lastTwitterSendImageMessage",
                                                           "Look mom ... no hands!"};

}  // namespace keys
