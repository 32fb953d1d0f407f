/*
 * Converts the answers of reports to JSON and back. Each struct has one `members` function that
 * pairs keys with fields; `Writer` and `Reader` both pass themselves to it as `io`, so the two
 * directions cannot drift apart. `toJson` and `fromJson` enter at the overload for the outermost
 * type, and nested structs, lists and maps recurse from there. `ConstraintSpace` has a format of
 * its own and bypasses `members`. Apart from that, `plotted` turns the shots of a report into
 * those that a face can draw.
 */
#include "reports/results.h"

#include "model/targets/XLogicScoringStyle.h"
#include "reports/inside/options.h"

namespace reports {

namespace {

// `Writer` passes const objects and `Reader` mutable ones, so `auto` is deduced with or without
// const. Since the types must otherwise be the same, a derived struct does not match the overload
// of its base.
template <class T, class Result>
concept Of = std::same_as<std::remove_const_t<T>, Result>;  // to be written, or to be read into

// The members of each struct, for both directions.

void members(auto& io, Of<FaceGroupCount> auto& it) {
    io("shotCount", it.shotCount);
    io("numberedCount", it.numberedCount);
    io("maxUpdate", it.maxUpdate);
}

void members(auto& io, Of<RoundTypeCount::Style> auto& it) {
    io("scoringStyleUUID", it.scoringStyleUUID);
    io("roundCount", it.roundCount);
}

void members(auto& io, Of<RoundTypeCount> auto& it) {
    io("byStyles", it.byStyles);
    io("roundCount", it.roundCount);
    io("maxUpdate", it.maxUpdate);
}

void members(auto& io, Of<ReportCounts::Max> auto& it) {
    io("totalShots", it.totalShots);
    io("competitionShots", it.competitionShots);
    io("practiceShots", it.practiceShots);
}

void members(auto& io, Of<ReportCounts::InScope> auto& it) {
    io("totalShots", it.totalShots);
    io("numberedShots", it.numberedShots);
    io("competitionShots", it.competitionShots);
    io("practiceShots", it.practiceShots);
    io("targetFaceShots", it.targetFaceShots);
    io("scoreCardShots", it.scoreCardShots);
}

// `record` is not listed, so it gets lost here; only the items of a `ConstraintSpace` carry it.
void members(auto& io, Of<ItemCount> auto& it) {
    io("uuid", it.uuid);
    io("shotCount", it.shotCount);
    io("numberedCount", it.numberedCount);
}

// `parts` is left out on purpose of the format: it stays on this device, and is empty after
// reading.
void members(auto& io, Of<ReportCounts> auto& it) {
    io("maxShots", it.maxShots);
    io("shotCount", it.shotCount);
    // Each dimension has its list under a key of its own, directly beside the counts.
    for (const Dimension each : dimensions) io(rowOf(each).list, it.items[each]);
}

void members(auto& io, Of<RoundTypeStatistics::SetScore> auto& it) {
    io("roundSetUUID", it.roundSetUUID);
    io("score", it.score);
    io("maxScore", it.maxScore);
    io("hitCount", it.hitCount);
    io("xCount", it.xCount);
}

void members(auto& io, Of<RoundTypeStatistics::RoundScore> auto& it) {
    io("uuid", it.uuid);
    io("score", it.score);
    io("maxScore", it.maxScore);
    io("hitCount", it.hitCount);
    io("xCount", it.xCount);
    io("date", it.date);
    io("eventType", it.eventType);
    io("endSets", it.endSets);
}

void members(auto& io, Of<RoundTypeStatistics::Style::Average> auto& it) {
    io("count", it.count);
    io("avgScore", it.avgScore);
    io("avgXCount", it.avgXCount);
    io("avgHitCount", it.avgHitCount);
}

void members(auto& io, Of<RoundTypeStatistics::Style> auto& it) {
    io("count", it.count);
    io("maxScore", it.maxScore);
    io("totalScored", it.totalScored);
    io("totalXCount", it.totalXCount);
    io("totalHitCount", it.totalHitCount);
    io("bestScore", it.bestScore);
    io("bestHitCount", it.bestHitCount);
    io("bestXCount", it.bestXCount);
    io("bestDate", it.bestDate);
    io("roundScores", it.roundScores);
    io("runningAverage", it.runningAverage);
}

void members(auto& io, Of<RoundTypeStatistics> auto& it) {
    io("byStyles", it.byStyles);
    io("roundCount", it.roundCount);
    io("maxUpdate", it.maxUpdate);
}

// The fields of the base `PlottedShot` are listed here too, but not `scoreString`, which `plotted`
// has to restore. `metric` goes by the key "floatMetric", even if its value came from an integer
// column.
void members(auto& io, Of<ReportShot> auto& it) {
    io("score", it.score);
    io("angle", it.angle);
    io("distance", it.distance);
    io("scoringSpot", it.scoringSpot);
    io("date", it.date);
    io("shotCount", it.shotCount);
    io("arrowNumber", it.arrowNumber);
    io("faceGroupScaleFactor", it.faceGroupScaleFactor);
    io("shaftDiameter", it.shaftDiameter);
    io("faceCmDiameter", it.faceCmDiameter);
    io("faceAspect", it.faceAspect);
    io("endOfSet", it.endOfSet);
    io("distanceUUID", it.distanceUUID);
    io("faceUUID", it.faceUUID);
    io("roundTypeUUID", it.roundTypeUUID);
    io("scoringStyleUUID", it.scoringStyleUUID);
    io("floatMetric", it.metric);
}

void members(auto& io, Of<ReportShots> auto& it) {
    io("shotData1", it.series1);
    io("shotData2", it.series2);
}

// A bar without a value lacks that key but remains in its list, so later bars keep their
// positions.
void members(auto& io, Of<ReportDigest::Bar> auto& it) {
    io("value", it.value);
    io("label", it.label);
}

// `periodKey` is not listed, so it keeps its default when a digest is read.
void members(auto& io, Of<ReportDigest> auto& it) {
    io("histoData1", it.histoData1);
    io("histoData2", it.histoData2);
    io("shotCount1", it.shotCount1);
    io("shotCount2", it.shotCount2);
    io("minValue", it.minValue);
    io("maxValue", it.maxValue);
    io("yAxisSuffix", it.yAxisSuffix);
}

// The items of a constraint space are named by their kind, and may be whole records of the service.

Json jsonOf(const DimensionRow& row, const ItemCount& item) {
    Json entry{{"shotCount", item.shotCount}, {"numberedCount", item.numberedCount}};
    // Shots without a setup are an item without an identifier.
    if (item.uuid) entry[row.column] = item.uuid->text();
    // `false` turns off exceptions, so text that is not valid JSON yields a discarded value
    // instead of throwing.
    if (!item.record.empty()) entry[row.record] = Json::parse(item.record, nullptr, false);
    return entry;
}

// The counterpart of `jsonOf`. If the entry holds a whole record, the identifier comes from its
// "uuid", otherwise from the column's key. An item whose identifier is missing or cannot be parsed
// has no `uuid`.
ItemCount itemFrom(const DimensionRow& row, const Json& entry) {
    ItemCount item;
    item.shotCount = member<int>(entry, "shotCount").value_or(0);
    item.numberedCount = member<int>(entry, "numberedCount").value_or(0);
    const auto record = member<Json>(entry, row.record);
    if (record) item.record = jsonText(*record);
    const auto id = record ? member<std::string>(*record, "uuid") : member<std::string>(entry, row.column);
    if (id) item.uuid = Uuid::parse(*id);
    return item;
}

// Builds the object of one struct in `to`. The overloads of `json` choose the format by type, and
// each nested struct gets a `Writer` of its own.
struct Writer {
    template <class T>
    void operator()(std::string_view key, const T& field) {
        to[key] = json(field);
    }
    // An empty optional leaves its key out instead of writing null, and `Reader` then leaves the
    // field empty as well.
    template <class T>
    void operator()(std::string_view key, const std::optional<T>& field) {
        if (field) to[key] = json(*field);
    }

    template <class T>
    static Json json(const T& value) {
        if constexpr (std::is_arithmetic_v<T> || std::same_as<T, std::string>) {
            return value;
        } else {
            Writer writer;
            members(writer, value);
            // A member of a local object is not moved implicitly, so without `std::move` the whole
            // tree would be copied at each level.
            return std::move(writer.to);
        }
    }
    // An empty identifier becomes null, which `Reader` skips because it is not a string.
    static Json json(const Uuid& id) { return id.isEmpty() ? Json() : Json(id.text()); }
    template <Enumeration E>
    static Json json(const E& value) {
        return stored(value);
    }
    template <class T>
    static Json json(const std::vector<T>& list) {
        // Starts as an array, because a default `Json` would turn an empty list into null.
        Json all = Json::array();
        for (const T& each : list) all.push_back(json(each));
        return all;
    }
    template <class T>
    static Json json(const std::map<Uuid, T>& map) {
        Json all = Json::object();
        for (const auto& [id, each] : map) all[id.text()] = json(each);
        return all;
    }

    // Not a template, so it is preferred over the general overload, which would look for a
    // `members` function. Every dimension gets its list, even an empty one.
    static Json json(const ConstraintSpace& space) {
        Json all{{"totalShots", space.totalShots}};
        for (const Dimension which : dimensions) {
            Json& list = all[rowOf(which).list] = Json::array();
            for (const ItemCount& item : space.items[which]) list.push_back(jsonOf(rowOf(which), item));
        }
        return all;
    }

    Json to = Json::object();
};

// Changes a field only if its key exists and the value has a suitable type, which is how defaults
// survive. It refers to the JSON, which has to outlive it.
struct Reader {
    template <class T>
    void operator()(std::string_view key, T& field) {
        if (const auto found = from.find(key); found != from.end()) read(*found, field);
    }

    template <class T>
    static void read(const Json& from, T& field) {
        if constexpr (std::same_as<T, std::string>) {
            if (from.is_string()) field = from.get<std::string>();
        } else if constexpr (std::is_arithmetic_v<T>) {
            // A fraction read into an integer field is truncated: 12.7 becomes 12.
            if (from.is_number()) field = from.get<T>();
        } else if (from.is_object()) {
            Reader reader{from};
            members(reader, field);
        }
    }
    template <class T>
    static void read(const Json& from, std::optional<T>& field) {
        // Null counts as missing. For other values, `emplace` creates the object that the overload
        // for its type then fills.
        if (!from.is_null()) read(from, field.emplace());
    }
    static void read(const Json& from, Uuid& field) {
        // Text that cannot be parsed leaves the field as it was.
        if (from.is_string()) field = Uuid::parse(from.get_ref<const std::string&>()).value_or(field);
    }
    template <Enumeration E>
    static void read(const Json& from, E& field) {
        if (from.is_string()) field = findEnum<E>(from.get_ref<const std::string&>()).value_or(field);
    }
    template <class T>
    static void read(const Json& from, std::vector<T>& list) {
        if (!from.is_array()) return;
        list.reserve(from.size());
        // Unreadable elements are still appended with default values, so the others keep their
        // positions. `emplace_back()` value-initializes, which also zeroes a `roundCount` of a
        // `RoundTypeCount::Style`, as that has no initializer.
        for (const Json& each : from) read(each, list.emplace_back());
    }
    template <class T>
    static void read(const Json& from, std::map<Uuid, T>& map) {
        if (!from.is_object()) return;
        // Entries whose key is not an identifier are dropped.
        for (const auto& [key, each] : from.items())
            if (const auto id = Uuid::parse(key)) read(each, map[*id]);
    }

    static void read(const Json& from, ConstraintSpace& space) {
        space.totalShots = member<int>(from, "totalShots").value_or(0);
        for (const Dimension which : dimensions)
            for (const Json& entry : member<Json>(from, rowOf(which).list).value_or(Json::array()))
                space.items[which].push_back(itemFrom(rowOf(which), entry));
    }

    const Json& from;
};

}  // namespace

// Reports bring no labels. But a face places a miss from the score card by that, since its distance is only
// the nominal one of its style.
std::vector<PlottedShot> plotted(const std::vector<ReportShot>& series) {
    // Copies only the `PlottedShot` part of each shot. Both lists have the same order, so one
    // index serves for both.
    std::vector<PlottedShot> shots(series.begin(), series.end());
    for (std::size_t i = 0; i < series.size(); ++i) {
        // This also skips a shot without a score, since an empty optional differs from 0.
        if (series[i].score != 0) continue;
        const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(series[i].scoringStyleUUID);
        // A miss at any other distance gets no label.
        if (style && series[i].distance == style->scoreToDistance(0, "M")) shots[i].scoreString = "0";
    }
    return shots;
}

Json toJson(const FaceGroupCounts& counts) {
    return Writer::json(counts);
}
Json toJson(const RoundTypeCounts& counts) {
    return Writer::json(counts);
}
Json toJson(const ReportCounts& counts) {
    return Writer::json(counts);
}
Json toJson(const ConstraintSpace& space) {
    return Writer::json(space);
}
Json toJson(const RoundTypeStatistics& statistics) {
    return Writer::json(statistics);
}
Json toJson(const ReportShots& shots) {
    return Writer::json(shots);
}
Json toJson(const ReportDigest& digest) {
    return Writer::json(digest);
}

// The template is defined only here, so other sources can link just the instantiations below; a
// new result type needs its own line there.
template <class Result>
Result fromJson(const Json& json) {
    Result result;
    Reader::read(json, result);
    return result;
}
template FaceGroupCounts fromJson(const Json&);
template RoundTypeCounts fromJson(const Json&);
template ReportCounts fromJson(const Json&);
template ConstraintSpace fromJson(const Json&);
template RoundTypeStatistics fromJson(const Json&);
template ReportShots fromJson(const Json&);
template ReportDigest fromJson(const Json&);

}  // namespace reports
