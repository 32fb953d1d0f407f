#pragma once

// The longer parts of the steps to 1.82.
namespace dbMigration1800 {

// journal1800.cpp
void alterLogEntryTable();  // and makes entries of the notes

// setups1800.cpp
void doEquipConfigUpgrade();
void makeSetupsOfSightings();

// rounds1800.cpp
void buildNewPracticeRounds();
void createDAIRRound();  // with its face and its scoring styles

}  // namespace dbMigration1800
