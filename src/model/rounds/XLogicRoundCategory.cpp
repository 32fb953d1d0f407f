/*
 * Tells what kinds of shooting a round category belongs to, using a fixed table in the code, while
 * the names come from the category's database record. The kinds are bit flags, so one category can
 * have several. Asking for a kind needs only the id and no database access; a new category has no
 * kind until it gets a row in the table.
 */
#include "model/rounds/XLogicRoundCategory.h"

#include "base/tr.h"
#include "data/constants/databaseConstants.h"

using namespace databaseConstants;
using enum XLogicRoundCategory::Kind;

namespace {

// `kinds` is the union of the flags. Adult NFAA animal rounds have Field, Nfaa and NfaaAnimal, 4 +
// 8 + 16 = 28; asked for Nfaa, 28 & 8 is not zero, so true, and asked for Target, 28 & 1 is zero,
// so false.
struct Kinds {
    Uuid category;
    unsigned kinds;
};

// clang-format off
constexpr Kinds categoryKinds[] = {
    {roundCategoryIndoor,              Target},
    {roundCategoryFita,                Target},
    {roundCategoryImperial,            Target},
    {roundCategoryMetric,              Target},
    {roundCategoryAussie,              Target},
    {roundCategoryNfaaTarget,          Target},
    {roundCategoryOtherTarget,         Target},
    {roundCategoryPracticeMetricUUID,  Target},
    {roundCategoryCustomTarget,        Target | CustomTarget},
    {roundCategoryWAElimination,       Target | MatchPlay},
    {roundCategoryFitaTeam,            Team | MatchPlay},
    {roundCategoryField,               Field},
    {roundCategoryFieldAnimal,         Field},
    {roundCategoryNfaaFieldAdult,      Field | Nfaa},
    {roundCategoryNfaaFieldYouth,      Field | Nfaa},
    {roundCategoryNfaaFieldCub,        Field | Nfaa},
    {roundCategoryNfaaFieldIndoor,     Field | Nfaa},
    {roundCategoryNfaaAnimalAdult,     Field | Nfaa | NfaaAnimal},
    {roundCategoryNfaaAnimalYouth,     Field | Nfaa | NfaaAnimal},
    {roundCategoryNfaaAnimalCub,       Field | Nfaa | NfaaAnimal},
    {roundCategoryFitaFieldRedPegs,    Field | WaField},
    {roundCategoryFitaFieldBluePegs,   Field | WaField},
    {roundCategoryFitaFieldYellowPegs, Field | WaField},
    {roundCategoryNFASField,           Field | NfasField},
    {roundCategoryCustom3D,            ThreeD},
    {roundCategoryOneTime3D,           ThreeD},
};
// clang-format on

}  // namespace

// The end of the table must be ruled out before `known` is dereferenced, since std::ranges::find
// returns it for an unknown category.
bool XLogicRoundCategory::isOfKind(const Uuid& category, Kind kind) {
    const Kinds* known = std::ranges::find(categoryKinds, category, &Kinds::category);
    return known != std::end(categoryKinds) && (known->kinds & kind);
}

Ptr<XLogicRoundCategory> XLogicRoundCategory::fetchRoundCategory(const Uuid& id) {
    return demand<XLogicRoundCategory>(id, "roundCategory");
}

void XLogicRoundCategory::columns(Columns& column) {
    column("name", name);
    column("langKey", langKey);
}

// Shows the translation of langKey; the stored name is not used.
std::string XLogicRoundCategory::getDisplayString() const {
    return trComputed(langKey);
}
