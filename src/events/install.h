#pragma once

namespace events {

void install();  // provides its screens

}
