/*
 * Asks the options of the present run for the edition at each call and derives the texts from it.
 */
#include "base/edition.h"

#include "base/inside/RunInside.h"

Edition edition() {
    return Run::Inside::get().options.edition;
}

std::string_view keyFor(std::string_view archer, std::string_view coach) {
    return edition() == Edition::Coach ? coach : archer;
}

std::string_view gAppName() {
    return edition() == Edition::Coach ? "QELCoach" : "QELArcher";
}
