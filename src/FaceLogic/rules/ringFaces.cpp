/*
 * Holds the table of ring faces that the factory searches by type, with their values in each
 * scoring style they support. Several faces share one list of values, so a change to it affects
 * them all, and a face with fewer rings reads only the start of each row. RingGeometry takes the
 * first row of a style and counts down from its first ring value, so that must be the highest of
 * the row's rings.
 */
#include "FaceLogic/rules/ringFaces.h"

#include "data/constants/databaseConstants.h"

namespace faces {

using namespace databaseConstants;

namespace {

// clang-format off
constexpr RingValues waTarget[] = {
    {scoreStyleZeroToTenXUUID,    10, {10, 9, 8, 7, 6, 5, 4, 3, 2, 1}},
    {scoreStyleZeroToInner10UUID, 10, { 9, 9, 8, 7, 6, 5, 4, 3, 2, 1}},
    {scoreStyleZeroToElevenUUID,  11, {10, 9, 8, 7, 6, 5, 4, 3, 2, 1}},
    {scoreStyleZeroToFiveXUUID,    5, { 5, 5, 4, 4, 3, 3, 2, 2, 1, 1}},
    {scoreStyleImperialUUID,       9, { 9, 9, 7, 7, 5, 5, 3, 3, 1, 1}},
};
// The two styles differ only in the inner half, which scores 5 or 6.
constexpr RingValues waField[] = {
    {scoreStyleZeroToFiveXUUID,    5, { 5, 4, 3, 2, 1}},
    {scoreStyle123456_UUID,        6, { 5, 4, 3, 2, 1}},
};
constexpr RingValues nfaaField[] = {
    {scoreStyleZero345XUUID,       5, { 5, 4, 4, 3, 3}},
    {scoreStyleZero3456_UUID,      6, { 5, 4, 4, 3, 3}},
};
// The trailing 7 is for a shaft wholly within the inner half.
constexpr RingValues nfaaIndoor[] = {
    {scoreStyleZeroToFiveXUUID,    5, { 5, 4, 3, 2, 1}},
    {scoreStyle123456_UUID,        6, { 5, 4, 3, 2, 1}},
    {scoreStyleZero1234567_UUID,   6, { 5, 4, 3, 2, 1}, 7},
};
// The face that uses these rows has two rings, so only the 5 and the 4 of byRing are read.
constexpr RingValues nfaaFiveSpot[] = {nfaaIndoor[0], nfaaIndoor[1], nfaaIndoor[2], nfaaField[0]};
constexpr RingValues nfaaExpert[]   = {{scoreStyleZeroToFiveXUUID, 5, {5, 4, 3, 2, 1}}};
constexpr RingValues worcester[]    = {{scoreStyleWorcesterUUID,   5, {5, 4, 3, 2, 1}}};
constexpr RingValues dots[]         = {{scoreStyleZeroToFourUUID,  4, {4, 3, 2, 1}}};
constexpr RingValues hitOrMiss[]    = {{scoreStyleHitOrMissUUID,   1, {1, 0, 0, 0}}};

// A spot's place in its list is the number stored with the shots, so the order must stay. On the
// vertical face a spot is .32 * 300 = 96 wide, and centres 102 apart leave 6 between spots.
const RingFace ringTable[] = {
    {"Fita Full",           10, waTarget},
    {"Fita 6 Ring",          6, waTarget},
    {"Fita 5 Ring",          5, waTarget},
    {"Fita 3 Ring",          3, waTarget},
    {"Fita Field",           5, waField},
    {"Worcester",            5, worcester},
    {"NFAA Field",           5, nfaaField},
    {"NFAA Expert Field",    5, nfaaExpert},
    {"NFAA Hunter",          5, nfaaField},
    {"NFAA Indoor",          5, nfaaIndoor},
    {"Dot, Simple",          4, dots},
    {"Dot, Gridded",         4, dots},
    {"Hit or Miss",          4, hitOrMiss},

    {"Fita 3 Ring 3-Spot",   3, waTarget,     .479, {{-77,   76}, { 0, -77}, {77,  76}}},
    {"Fita Vegas 3-Spot",    5, waTarget,     .48,  {{-78,   75}, { 0, -75}, {78,  75}}},
    {"Fita Vertical 3-Spot", 5, waTarget,     .32,  {{  0, -102}, { 0,   0}, { 0, 102}}},
    {"NFAA Indoor 5-Spot",   2, nfaaFiveSpot, .4,   {{-90,  -90}, {90, -90}, { 0,   0}, {-90, 90}, {90, 90}},
                                                    true},
};
// clang-format on

}  // namespace

std::span<const RingFace> ringFaces() {
    return ringTable;
}

}  // namespace faces
