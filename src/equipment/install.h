#pragma once

namespace equipment {

void install();  // provides the module's screens

}
