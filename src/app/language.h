#pragma once

#include <string>

#include "data/enums.h"

// The archer's choice, else the phone's language if the app speaks it, else English. It holds for a whole
// run.
std::string languageOfChoice();

// Stores another choice, says in that language that it takes a restart, and ends the app.
void changeLanguage(XEnumLanguageType);
