#include "analysis/install.h"

void analysis::install() {}
