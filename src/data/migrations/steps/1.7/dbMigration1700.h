#pragma once

// The longer parts of the steps to 1.7 and 1.711.
namespace dbMigration1700 {

// tables.cpp
void alterMarksTable();
void alterAnalysisTable();
void alterRoundEndTable();
void alterRoundArrowTable();
void alterFavoriteTable();
void recreateTablesOfTheCloud();  // messages, relations, teams and groups; the service sends their rows again
void alterReportTable();
void alterTableLogEntry();
void alterSysLog();
void alterChangeLog();
void makeRoundEndFaceOptional();

// pictures.cpp
void buildMediaTable();

// eliminationRounds.cpp
void addEliminationRounds();
void leaveEliminationFacesToTheSets();

// animal560Rounds.cpp
void addAnimal560Rounds();

}  // namespace dbMigration1700
