#include "base/edition.h"

#include "base/inside/RunInside.h"

Edition edition() {
    return Run::Inside::get().options.edition;
}

std::string_view gAppName() {
    return edition() == Edition::Coach ? "QELCoach" : "QELArcher";
}
