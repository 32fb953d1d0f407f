#pragma once

namespace analysis {

void install();  // provides the module's screens

}
