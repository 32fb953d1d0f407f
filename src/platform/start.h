#pragma once

#include "platform/StartOptions.h"

// Opens the window and runs the program in it until it ends; the answer is the exit code. Without a display,
// or with a folder that cannot be written, it says so in one line and answers 2.
int runInWindow(const StartOptions&, const Program&);
