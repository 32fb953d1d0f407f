#pragma once

namespace journal {

void install();  // makes the screens of this module known

}
