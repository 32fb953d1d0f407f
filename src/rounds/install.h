#pragma once

namespace rounds {

void install();  // makes its screens known

}  // namespace rounds
