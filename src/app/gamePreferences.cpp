#include "app/gamePreferences.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "data/enumeration.h"

constexpr auto enumData(SoundStyle) {
    return EnumData{"SoundStyle", "", "full", "simple", "silent"};
}

namespace gamePreferences {
namespace {

constexpr const char *storeKey = "gamePreferences", *modeKey = "effectMode", *volumeKey = "effectsVolume";
constexpr SoundStyle defaultMode = SoundStyle::Simple;
constexpr int defaultVolume = 66;

template <class T>
std::optional<T> read(const char* key) {
    return member<T>(settings().get(storeKey), key);
}

void write(const char* key, Json value) {
    Json record = settings().get(storeKey);
    if (!record.is_object()) record = Json::object();
    record[key] = std::move(value);
    settings().set(storeKey, std::move(record));
    settings().save();
}

}  // namespace

SoundStyle effectMode() {
    return findEnum<SoundStyle>(read<std::string>(modeKey).value_or("")).value_or(defaultMode);
}

void setEffectMode(SoundStyle style) {
    write(modeKey, stored(style));
}

int effectsVolume() {
    return int(std::lround(std::clamp(read<double>(volumeKey).value_or(defaultVolume), 0.0, 100.0)));
}

void setEffectsVolume(int volume) {
    write(volumeKey, volume);
}

void storeMissingDefaults() {
    if (!read<Json>(modeKey)) setEffectMode(defaultMode);
    if (!read<Json>(volumeKey)) setEffectsVolume(defaultVolume);
}

}  // namespace gamePreferences
