#include "data/migrations/steps/1.5/animals.h"

#include <array>

#include "base/text/letters.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"

using data::createIfMissing;
using data::insertRows;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

// clang-format off

// Each animal has a row for each of these ways of scoring it.
constexpr struct { Uuid face; string_view overlay; } scorings[] = {
    {face3DNFAS_LARGE_UUID,  "IBO"},
    {face3DIBO_LARGE_UUID,   "IBO"},
    {face3DASA_LARGE_UUID,   "ASA"},
    {face3DASA14_LARGE_UUID, "ASA14"},
};
using Identifiers = std::array<string, std::size(scorings)>;

// The shapes of the vital zone, of which an end begins with the first.
constexpr string_view
    leftRight = R"(["LEFT","RIGHT"])",
    rightLeft = R"(["RIGHT","LEFT"])",
    vertOval  = R"(["VERTOVAL"])",
    circle    = R"(["CIRCLE"])",
    all       = R"(["LEFT","RIGHT","VERTOVAL","CIRCLE"])";

// Made of the animal's number and the place in `scorings`. Stations store them, so no number may change.
Identifiers numbered(int model) {
    Identifiers ids;
    for (std::size_t i = 0; i < ids.size(); ++i)
        ids[i] = "531A2338-" + std::to_string(model) + std::to_string(i) + "-3BF4-05A1-E053E18263D4";
    return ids;
}

// `maker` is a folder in the pack of pictures, and `name` that of the pictures in it.
struct Model {
    string_view maker, name, aspects;
    Identifiers ids;
};

std::vector<Model> models() {
    return {
        {"Generic",  "antelope",        all,       numbered(101)},
        {"Generic",  "bear",            all,       numbered(102)},
        {"Generic",  "beaver",          all,       numbered(103)},
        {"Generic",  "boar",            all,       numbered(104)},
        {"Generic",  "cougar",          all,       numbered(105)},
        {"Generic",  "deer",            all,       numbered(106)},
        {"Generic",  "fox",             all,       numbered(107)},
        {"Generic",  "ram",             all,       numbered(108)},
        {"Generic",  "turkey",          all,       numbered(109)},
        {"Generic",  "wolf",            all,       numbered(110)},

        {"Rinehart", "elkStanding",     leftRight, {"531A2338-6AF9-3BF4-05A1-E053E18263D4",
                                                    "531A2338-87A8-48E4-A179-80B485075895",
                                                    "531A2338-EE4B-ABD4-95BC-AB37EF5B7469",
                                                    "531A2338-B9E4-41B4-7549-C06C89C037DF"}},
        {"Rinehart", "elkBedded",       leftRight, {"531A2338-4F00-A994-B151-F5F22F6D3787",
                                                    "531A2338-1014-B3A4-7181-EAE888E08D3D",
                                                    "531A2338-41E7-D924-CD7F-A6832A480074",
                                                    "531A2338-0F75-F9C4-7D39-C0D904D1F844"}},
        {"Rinehart", "antelope",        leftRight, numbered(201)},
        {"Rinehart", "bearStanding",    vertOval,  numbered(202)},
        {"Rinehart", "boar",            leftRight, numbered(203)},
        {"Rinehart", "cougar",          rightLeft, numbered(204)},
        {"Rinehart", "deer",            leftRight, numbered(205)},
        {"Rinehart", "ram",             leftRight, numbered(206)},
        {"Rinehart", "turkey",          circle,    numbered(207)},
        {"Rinehart", "wolf",            rightLeft, numbered(208)},

        {"Delta",    "antelope",        leftRight, numbered(301)},
        {"Delta",    "bear",            leftRight, numbered(302)},
        {"Delta",    "beaver",          vertOval,  numbered(303)},
        {"Delta",    "boar",            leftRight, numbered(304)},
        {"Delta",    "caribouPinnacle", leftRight, numbered(305)},
        {"Delta",    "cougar",          rightLeft, numbered(306)},
        {"Delta",    "deer",            leftRight, numbered(307)},
        {"Delta",    "fox",             rightLeft, numbered(308)},
        {"Delta",    "turkey",          circle,    numbered(309)},
        {"Delta",    "wolf",            rightLeft, numbered(310)},
    };
}

string langKey(const Model& model) {
    string maker(model.maker);
    maker[0] = letters::lower(maker[0]);
    return "db_animal_" + maker + "_" + string(model.name);
}

}  // namespace

void dbMigration1500::addAnimals() {
    createIfMissing("animal", {
        {"uuid",         "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",    "TEXT NOT NULL"},
        {"langKey",      "TEXT NOT NULL"},
        {"manufacturer", "TEXT NOT NULL"},
        {"imageName",    "TEXT NOT NULL"},
        {"faceUUID",     "TEXT NOT NULL"},
        {"faceAspects",  "TEXT NOT NULL"},
        {"scoreOverlay", "TEXT NOT NULL"},
    });
    for (const Model& model : models())
        for (std::size_t i = 0; i < model.ids.size(); ++i)
            insertRows("animal",
                       "uuid, ownerUUID, langKey, manufacturer, imageName, faceUUID, faceAspects, scoreOverlay",
                       {{model.ids[i], systemOwnerUUID, langKey(model), model.maker, model.name,
                         scorings[i].face, model.aspects, scorings[i].overlay}},
                       "unable to insert animal for 1.5 DB: {code}");
}
// clang-format on
