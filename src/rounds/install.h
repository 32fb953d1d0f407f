#pragma once

namespace rounds {

void install();  // provides its screens

}  // namespace rounds
