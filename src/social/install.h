#pragma once

namespace social {

void install();  // provides its screens

}
