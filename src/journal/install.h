#pragma once

namespace journal {

void install();  // provides the module's screens

}
