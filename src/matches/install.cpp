#include "matches/install.h"

void matches::install() {}
