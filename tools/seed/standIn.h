#pragma once

#include <string>

// Stands in for the migration steps until they can build a database from nothing: fills the open, empty one
// with the tables of a layout file and the first user, and an archer's bow, quiver and setup.
void makeStandIn(const std::string& layoutFile);
