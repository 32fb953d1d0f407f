#pragma once

namespace equipment {

void install();  // provides its screens

}
