#pragma once

namespace journal {

void install();  // provides its screens

}
