#pragma once

namespace menu {

void install();  // provides its screens

}
