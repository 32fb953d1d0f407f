#pragma once

namespace dbMigration1500 {

void addAnimals();  // the table of 3D targets, with its rows

}  // namespace dbMigration1500
