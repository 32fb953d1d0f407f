#pragma once

// The longer parts of the steps to 1.82.
namespace dbMigration1800 {

// journal.cpp
void alterLogEntryTable();  // and makes entries of the notes

// setups.cpp
void doEquipConfigUpgrade();
void makeSetupsOfSightings();

// rounds.cpp
void buildNewPracticeRounds();
void createDAIRRound();  // with its face and its scoring styles

}  // namespace dbMigration1800
