#pragma once

namespace scoring {

void install();  // makes its screens known

}  // namespace scoring
