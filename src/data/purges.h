#pragma once

#include <string>
#include <vector>

// Whole groups of rows, each removed in a transaction. The change log and `recordChanged` hear nothing of it,
// and records must be fetched afresh afterwards.

void purgeSampleData();
// Deletes the shots that were never taken in complete ends of practice sessions.
void purgeUnshotPracticeShots();
void purgeAnalysisData();
void purgeSysLog();

// Leaves what is built in, the current user and who this device is to the cloud. Pictures and videos go too.
void purgeLocalData();

namespace data {

// Whether the rows are fit to be sent, as checked before the first synchronisation of a device.
struct CloudFitness {
    bool isOk = true;
    std::vector<std::string> issues{};  // for a mail to the makers
};

}  // namespace data

data::CloudFitness isDatabaseOkToMigrateToCloud();
void dbPreparationForCloudSync();  // removes what the service would refuse, or sends anew

// What changes without an account counts when the device joins one again: then no row is taken for stored by
// the service, and no table for compared with it. Messages keep the times, which the archer reads.
void clearServerTimes();

// On disconnecting: the records of others go, but for what they have scored for the archer, and no row counts
// as stored by the service any more.
void clearCloudStateFromDB();
