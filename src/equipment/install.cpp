#include "equipment/install.h"

void equipment::install() {}
