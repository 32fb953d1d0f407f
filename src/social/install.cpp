#include "social/install.h"

void social::install() {}
