#pragma once

#include "platform/StartOptions.h"

// Opens the window and runs the program in it until it ends; the answer is the exit code. Without a display
// it says so in one line and ends the process with code 2.
int runInWindow(const StartOptions&, const platform::Program&);
