#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "data/sync/ServerLink.h"

// One function for each request to the cloud service. false: it was not sent, and the archer was told why.
// `.ok` gets the whole reply. The comment behind each function names its members.
namespace utilsCloud {

// The account. Nothing that is sent or received here may reach a log or the screen.
struct NewAccount {
    Uuid uuid;              // of the user
    std::string_view type;  // ARCHER, COACH
    std::string name, username, password, email;
};
bool createAccount(const NewAccount&, Replies);  // `user`, `accessKey`, `secret`, `device`: `role`, `state`
bool accountLogin(const std::string& username, const std::string& password, Replies);  // the same
bool activateAccount(std::string_view type, const std::string& email, const std::string& code,
                     Replies);  // `user`, `credentialsStatus`, `device`
bool resendActivateCode(std::string_view type, const std::string& email, Replies);  // `sent`
bool forgotAccount(std::string_view type, const std::string& email, Replies);

// This device
bool fetchCloudVersion(Replies);  // `cloudVersion`
bool fetchDevice(Replies);        // `obj`: `role`, `state`; absent: the service does not know this device
bool purgeDeviceState(Replies);   // `device`: `role`, `state`
bool disconnectDevice(Replies);

// People. A relation has `uuid`, `status`, `updatedAt`, `requesterUUID`, `receiverUUID`.
bool findUserViaEmail(const std::string& email, std::string_view userType,
                      Replies);                        // `user`; absent: nobody
bool frindUserRequest(const Uuid& user, Replies);      // `relation`
bool friendUser(const Uuid& user, Replies);            // `relation`
bool unfriendUser(const Uuid& user, Replies);          // `relation`
bool fetchArcherJournal(const Uuid& archer, Replies);  // `logEntries`
bool fetchImage(const Uuid& media, Replies);           // `image`.`serializedImage`

// Fetches a page to show, which may tell of a failure. The caller shows the activity indicator. `path`:
// "secure/activityReport/" + archer
bool fetchSecureURL(std::string_view path, Scope& owner, std::function<void(std::string html)>);

// Matches
bool findMatches(Replies);                   // `tournaments`
bool joinMatch(const Uuid& match, Replies);  // `match`
bool declineMatchInvite(const Uuid& match, Replies);
bool fetchTournament(const Uuid& tournament, Replies);  // `tournament`
bool withdrawFromMatch(const Uuid& match, Replies);
bool withdrawFromTournament(const Uuid& tournament, Replies);
bool fetchMatchAsOwner(const Uuid& match, Replies);                          // `match`.`matchToArcherMaps`
bool fetchMatchScores(const Uuid& match, Replies);                           // `rounds`
bool inviteArcherToMatch(const Uuid& match, const Uuid& archer, Replies);    // `matchToArcherMap`.`status`
bool uninviteArcherToMatch(const Uuid& match, const Uuid& archer, Replies);  // `matchToArcherMap`.`status`

// Reports; `options` are those of the report, as JSON text, `focusType` is FACEGROUP or ROUNDTYPE.
bool fetchReportArcherData(const Uuid& archer, std::string_view report, Replies);  // `data`
bool fetchRoundDetails(const Uuid& round, Replies);                                // `round`
// `countMap`. If `isAwaited`, the activity indicator shows and each failure is reported.
bool fetchRoundTypeCounts(const Uuid& archer, bool isAwaited, Replies);
bool fetchFaceGroupCounts(const Uuid& archer, bool isAwaited, Replies);
bool fetchReportRoundTypeCounts(const Uuid& archer, const Uuid& roundType, const std::string& options,
                                Replies);  // `countMap`, `counts`, `constraintSpace`
bool fetchReportFaceGroupCounts(const Uuid& archer, const Uuid& faceGroup, const std::string& options,
                                Replies);  // `counts`, `constraintSpace`
bool fetchReportDigest(const Uuid& archer, const Uuid& focus, std::string_view focusType,
                       const std::string& options, Replies);  // the reply itself
bool fetchShotData(const Uuid& archer, const Uuid& focus, std::string_view focusType,
                   const std::string& options,
                   Replies);  // `shotData1`, `shotData2`

}  // namespace utilsCloud
