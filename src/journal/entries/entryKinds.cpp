/*
 * Holds one row for each type of entry, with the form, card style and comment limit that belong to
 * it. Cards and dialogs look their row up by type, so the order of the rows does not matter. A
 * type that is added to the enum needs a row here, or the static assertion stops the build.
 */
#include "journal/entries/entryKinds.h"

#include <algorithm>

#include "base/text/validate.h"

namespace journal {
namespace {

using Type = XEnumLogEntryType;

// clang-format off
constexpr EntryKind entryKinds[] = {
    {Type::TEXT,                 EntryKind::Note,        styles::logEntryText,            validate::maxLengthMessage},
    {Type::CHANGE,               EntryKind::Note,        styles::logEntryChange,          validate::maxLengthName},
    {Type::SHOTS,                EntryKind::Shots,       styles::logEntryShots,           validate::maxLengthDescription},
    {Type::EXERCISE,             EntryKind::Exercise,    styles::logEntryExercise,        validate::maxLengthDescription},
    {Type::ARCHER,               EntryKind::Note,        styles::logEntryEvent,           validate::maxLengthDescription},
    {Type::EVENT,                EntryKind::Note,        styles::logEntryEvent,           validate::maxLengthDescription},
    {Type::ROUND,                EntryKind::Note,        styles::logEntryEvent,           validate::maxLengthDescription},
    {Type::ROUND_TYPE,           EntryKind::Note,        styles::logEntryEvent,           validate::maxLengthDescription},
    {Type::LOCATION,             EntryKind::Note,        styles::logEntryLocation,        validate::maxLengthDescription},
    {Type::BOW_COMMENT,          EntryKind::Note,        styles::logEntryEquipment,       validate::maxLengthDescription},
    {Type::QUIVER_COMMENT,       EntryKind::Note,        styles::logEntryEquipment,       validate::maxLengthDescription},
    {Type::EQUIP_CONFIG_COMMENT, EntryKind::Note,        styles::logEntryEquipment,       validate::maxLengthDescription},
    {Type::EQUIP_CONFIG_METRIC,  EntryKind::Measurement, styles::logEntryEquipmentMetric, validate::maxLengthDescription},
};
// clang-format on
static_assert(std::size(entryKinds) == enumDataOf<Type>.values.size());

}  // namespace

// The search result is dereferenced without a test for the end, so the type must be in the table.
// The assertion compares only the numbers of rows and values: a type listed twice would hide one
// that is absent.
const EntryKind& kindOf(Type type) {
    return *std::ranges::find(entryKinds, type, &EntryKind::type);
}

}  // namespace journal
