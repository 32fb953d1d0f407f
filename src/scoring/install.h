#pragma once

namespace scoring {

void install();  // provides its screens

}  // namespace scoring
