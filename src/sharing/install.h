#pragma once

namespace sharing {

void install();  // provides its screens

}
