/*
 * Fills the database with the round types, family by family. The functions of families.h supply
 * the rows, and the steps here pass them to `insertRounds`, some with failure texts of their own.
 */
#include "data/catalogue/catalogue.h"

#include <algorithm>

#include "data/XLogicDatabase.h"
#include "data/catalogue/families.h"
#include "data/constants/databaseConstants.h"

using namespace catalogue;
using namespace databaseConstants;

namespace {

void insertTargetRounds() {
    // One call for each round, since the failure texts depend on its category.
    for (const RoundRow& round : targetRounds())
        insertRounds({round},
                     round.category == roundCategoryFita
                         ? Failures{"unable to assert an initial fitaOutdoorRounds into the DB: {code}",
                                    "unable to assert an initial fitaOutdoorRoundSetss into the DB: {code}"}
                         : Failures{});
}

void insertFieldAndAnimalRounds() {
    std::vector<RoundRow> rounds = fieldRounds();
    std::ranges::move(animalRounds(), std::back_inserter(rounds));
    // Animal rounds 0x0251 to 0x025C belong between field rounds 0x0250 and 0x025D, so joining the
    // two lists does not give the order of identifiers.
    std::ranges::sort(rounds, {}, &RoundRow::uuid);
    insertRounds(rounds);
}

// It has no sets: the archer chooses them for each session.
void insertPracticeSession() {
    insertRounds({{.uuid = genericRoundTypeUUID,
                   .name = "Practice Session",
                   .description = "Configure to suit your needs.",
                   .category = roundCategoryHidden,
                   .faceGroup = faceGroupGenericDummyUUID}},
                 {.round = "unable to assert an initial assertPracticeSessionRoundType into the DB: {code}"});
}

// Until version 1.301 its identifier was a number, which is no `Uuid`.
void insertSampleCustomRound() {
    const RoundRow sample = sampleCustomRound();
    insertRounds({sample});
    // Both tables must change, or the sets would still point to an identifier that the round no
    // longer has.
    db().run(R"(UPDATE roundType SET uuid='10001' WHERE uuid=:sample;
                UPDATE roundSet SET roundTypeUUID='10001' WHERE roundTypeUUID=:sample)",
             {{"sample", sample.uuid}});
}

}  // namespace

void loadCatalogue() {
    insertTargetRounds();
    insertFieldAndAnimalRounds();
    insertPracticeSession();
    insertSampleCustomRound();
}
