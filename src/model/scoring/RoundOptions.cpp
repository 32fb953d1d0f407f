/*
 * Turns the choices for a round into JSON and back. Each of the two field lists names its keys
 * once and hands every field to a visitor, which is a `Reader` in `fromJson` and a `Writer` in
 * `toJson`, so both directions share the same keys. Reading begins with default options and fills
 * in what it finds. It also accepts the other layouts of favourites, while writing produces one
 * layout only.
 */
#include "model/scoring/RoundOptions.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
#include "model/scoring/inside/flagIn.h"

namespace {

void eachField(auto& set, auto field) requires std::same_as<std::remove_cvref_t<decltype(set)>, SetOptions> {
    field("faceUUID", set.faceUUID);
    field("secondsPerEnd", set.secondsPerEnd);
    field("shotsPerEnd", set.shotsPerEnd);
    field("endsInSet", set.endsInSet);
    field("timerEnabled", set.timerEnabled);
    field("numberedArrows", set.numberedArrows);
    field("shotMetrics", set.shotMetrics);
}

// `SetOptions` also fits this overload, but the constrained one above is then preferred. `auto&`
// lets the same list serve a const object when writing.
void eachField(auto& round, auto field) {
    field("scoringStyleUUID", round.scoringStyleUUID);
    field("useInsideOut", round.useInsideOut);
    field("useTimer", round.useTimer);
    field("numberedArrows", round.numberedArrows);
    field("useShotMetrics", round.useShotMetrics);
    field("matchOpponentType", round.matchOpponentType);
    field("faceUUID", round.faceUUID);
    field("distanceUUID", round.distanceUUID);
    field("secondsPerEnd", round.secondsPerEnd);
    field("isAdvanced", round.isAdvanced);
    field("categoryType", round.categoryType);
}

template <class T>
std::optional<T> valueIn(const Json& object, const char* name) {
    if constexpr (std::is_same_v<T, bool>)
        return flagIn(object, name);
    else if constexpr (std::is_same_v<T, int>)
        return member<int>(object, name);
    else if constexpr (Enumeration<T>)
        return findEnum<T>(member<std::string>(object, name).value_or(""));
    else
        return uuidIn(object, name);
}

struct Reader {
    template <class T>
    void operator()(const char* name, T& field) const {
        // A field that is not optional keeps its value if the key is missing or unreadable:
        // without "secondsPerEnd", a round stays at 240.
        field = valueIn<T>(object, name).value_or(field);
    }
    template <class T>
    void operator()(const char* name, std::optional<T>& field) const {
        // An optional field is replaced even by nothing, so reading a second object clears what
        // the first one had set.
        field = valueIn<T>(object, name);
    }
    const Json& object;
};

struct Writer {
    void operator()(const char* name, std::integral auto value) const { object[name] = value; }
    void operator()(const char* name, Enumeration auto value) const { object[name] = stored(value); }
    void operator()(const char* name, const Uuid& value) const { object[name] = value.text(); }
    template <class T>
    void operator()(const char* name, const std::optional<T>& value) const {
        // An absent choice writes no key at all, and therefore comes back as absent.
        if (value.has_value()) (*this)(name, *value);
    }
    Json& object;
};

// In the favourite of a practice session, its only set takes the place of the list.
void takePracticeSet(RoundOptions& options, const Json& set) {
    const Reader field{set};
    field("faceUUID", options.faceUUID);
    field("distanceUUID", options.distanceUUID);
    field("secondsPerEnd", options.secondsPerEnd);
    field("timerEnabled", options.useTimer);
    field("numberedArrows", options.numberedArrows);
    field("shotMetrics", options.useShotMetrics);
}

}  // namespace

// Favourites use the name `setOptions` for the sets, and rounds without sets `useEndTimer` for the timer.
RoundOptions RoundOptions::fromJson(const Json& object) {
    RoundOptions options;
    eachField(options, Reader{object});
    for (const char* name : {"endSetOptions", "setOptions"}) {
        const Json sets = member<Json>(object, name).value_or(Json());
        // A face directly in the object marks the single set of a practice session. Otherwise the
        // keys are the UUIDs of round sets.
        if (sets.contains("faceUUID")) takePracticeSet(options, sets);
        // Keys that do not parse as a UUID are skipped. If both names hold the same round set, the
        // one under `setOptions` replaces the other completely, because all fields of a set are
        // optional.
        for (const auto& [key, set] : sets.items())
            if (const auto roundSet = Uuid::parse(key))
                eachField(options.endSetOptions[*roundSet], Reader{set});
    }
    // Runs after the loop, since only then is it known that there are no sets. Without this key,
    // the timer choice read above stays.
    if (options.endSetOptions.empty()) Reader{object}("useEndTimer", options.useTimer);
    return options;
}

Json RoundOptions::toJson() const {
    Json object;
    eachField(*this, Writer{object});
    // Each set starts as an empty object, so one without any choices is still written as an entry,
    // and the options compare equal after being read again.
    for (const auto& [roundSet, set] : endSetOptions)
        eachField(set, Writer{object["endSetOptions"][std::string(roundSet.text())] = Json::object()});
    return object;
}
