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
void dbPreparationForCloudSync();  // deletes what the service would refuse or will send anyway

// Forgets when the service stored each row, and how far the synchronisation had come, so that the next one
// compares everything. Messages keep their times, which the archer sees. The next log-in sends matches,
// tournaments and places of arrows that were not shot only if the service does not have them.
void clearServerTimes();

// For leaving an account: deletes the records of others, except what they have scored for the archer, and
// does `clearServerTimes`.
void clearCloudStateFromDB();
