#pragma once

// The migration steps; `chain.cpp` decides which of them run. Under `steps` each release has a folder: 1.512
// is in `1.5`, where a file `dbMigration…` lists the changes, and other files hold the longer ones.

namespace dbMigration1000 {
void assertTables();
void dataLoad();
}  // namespace dbMigration1000

namespace dbMigration1030 {
void migrate();
}

namespace dbMigration1100 {
void dbSchemeVersion1100();
}

namespace dbMigration1200 {
void migration();
}

namespace dbMigration1301 {
void migration();
}

namespace dbMigration1302 {
void migration();
}

namespace dbMigration1310 {
void migration();
}

namespace dbMigration1400 {
void migration();
}

namespace dbMigration1500 {
void migration();
void migration1512();
void migration1513();
}  // namespace dbMigration1500

namespace dbMigration1600 {
void migration();
void alterShaftTable();
void alterEventTable();
void alterRoundTable();
void alterSetTable();
void alterEndTable();
void alterArrowTable();
void alterAnalysisTable();
void alterRoundSetTable();
void alterRoundEndTable();
void alterOtherTables();
void createNewArrowTable();
void migration1618();
void migration1622();
}  // namespace dbMigration1600

namespace dbMigration1700 {
void migration();
void migration1711();
void deleteUnshotPracticeShots();
}  // namespace dbMigration1700

namespace dbMigration1800 {
void migration();
void migration1806();
void migration1816();
void migration1816Patch();
void migration1820();
}  // namespace dbMigration1800
