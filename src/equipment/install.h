#pragma once

namespace equipment {

void install();  // makes the screens of this module known

}
