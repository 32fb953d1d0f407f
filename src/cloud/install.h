#pragma once

namespace cloud {

void install();  // provides its screens

}
