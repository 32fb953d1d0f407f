#pragma once

namespace matches {

void install();  // provides its screens

}
