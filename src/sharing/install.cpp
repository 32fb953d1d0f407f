#include "sharing/install.h"

void sharing::install() {}
