#pragma once

namespace analysis {

void install();  // makes the screens of this module known

}
