#pragma once

namespace analysis {

void install();  // provides its screens

}
