#pragma once

#include <string>
#include <vector>

// These delete whole groups of rows, each in a transaction, without telling the change log or
// `recordChanged`. Fetch records anew afterwards.

void purgeSampleData();
// Deletes the shots without a score in complete ends of practice sessions.
void purgeUnshotPracticeShots();
void purgeAnalysisData();
void purgeSysLog();

// Deletes all but built-in rows, the current user and the account of this device. Pictures and videos go,
// too.
void purgeLocalData();
// Whether that would delete more than what a new archer has entered on the first pages.
bool holdsWork();

namespace data {

// Whether the rows can be sent to the service; checked before the first synchronisation of a device.
struct CloudFitness {
    bool isOk = true;
    std::vector<std::string> issues{};  // for a mail to the developers
};

}  // namespace data

data::CloudFitness isDatabaseOkToMigrateToCloud();

// Before the first synchronisation, each deletes what the service would refuse or will send anyway. A new
// account is to get everything, from this device alone. One that the archer returns to gets what is new, and
// what was changed, as after a time without a signal: the rows still tell when the service stored them, and
// the change log has what waits.
void prepareNewAccount();
void prepareReturnToAccount();

// Makes all rows new to the service: forgets when it stored them, and what waits to be sent. The caller keeps
// the dates of the rows.
void forgetAccount();

// For leaving an account: deletes the records of others, except what they have scored for the archer.
void clearCloudStateFromDB();
