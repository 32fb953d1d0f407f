/*
 * Checks that settings outlast a restart, fall back to their default and report failed saves. A
 * restart is played by ending one PlainRun and starting another on the same folder. The last test
 * covers a setting that is one member of a stored object.
 */
#include "data/settings/Setting.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "base/text/UtilsTranslation.h"
#include "base/tr.h"
#include "data/enums.h"
#include "data/settings/appLocalPersistence.h"
#include "support/PlainRun.h"

namespace {

struct Pin {
    static Pin fromJson(const Json& json) { return {member<int>(json, "metres").value_or(0)}; }
    Json toJson() const { return {{"metres", metres}}; }
    bool operator==(const Pin&) const = default;
    int metres;
};

template <class T>
void expectKept(const T& unset, const T& value, const Json& asStored, const Json& unreadable) {
    SCOPED_TRACE(asStored.dump());
    // Made before either run and used in both, so it reads through whichever store is current.
    const Setting<T> setting{"choice", unset};
    const auto folder = std::make_shared<TemporaryFolder>();
    {
        // The inner scope ends this run before the next one opens the same folder.
        PlainRun run({}, folder);
        EXPECT_FALSE(setting.isSet());
        EXPECT_TRUE(setting.get() == unset);
        setting.set(value);
    }
    PlainRun next({}, folder);
    EXPECT_EQ(settings().get("choice"), asStored);
    EXPECT_TRUE(setting.get() == value);
    // Replaces the stored value with one of the wrong kind, which has to read as the default and
    // not as an error.
    settings().set("choice", unreadable);
    EXPECT_TRUE(setting.get() == unset);
}

}  // namespace

TEST(Setting, ThatCannotBeSavedIsToldUntilItCan) {
    PlainRun run;
    const UtilsTranslation texts("en");
    const auto folder = run.folder->path / "settings", away = run.folder->path / "away";
    const Setting<int> choice{"choice", 0};
    // With its folder moved away the store cannot write.
    std::filesystem::rename(folder, away);
    choice.set(1);
    choice.set(2);
    // Two failed saves give one notice, and the value stays readable in memory.
    EXPECT_EQ(run.notices.said, std::vector{"toast: " + tr("settings_notSaved")});
    EXPECT_EQ(choice.get(), 2);
    EXPECT_FALSE(appLocalPersistence::setLanguageType(XEnumLanguageType::fr));
    std::filesystem::rename(away, folder);
    choice.save();
    EXPECT_TRUE(settings().isSaved());
}

TEST(Setting, OutlastsARestartAndReadsAsItsDefaultWhenUnreadable) {
    const char end[] = "01234567-89ab-cdef-0123-456789abcdef";
    expectKept(true, false, false, 0);
    // 1e30 is a number, but far outside the range of an int.
    expectKept(1, 3, 3, 1e30);
    expectKept(100., 42.5, 42.5, "42");
    // The type is spelled out because the literals alone would be deduced as char arrays.
    expectKept<std::string>("plot", "metrics", "metrics", 7);
    expectKept(XEnumCategoryType::FIELD, XEnumCategoryType::THREE_D, "3D", "4D");
    expectKept<std::vector<Uuid>>({}, {*Uuid::parse(end)}, Json::array({end}), end);
    expectKept<std::optional<Uuid>>({}, Uuid::parse(end), end, "0123");
    expectKept<std::optional<Pin>>({}, Pin{70}, {{"metres", 70}}, 70);
}

TEST(Setting, AMemberLeavesTheOthersAlone) {
    PlainRun run;
    const Setting<std::optional<int>> uses{{"rating", "uses"}};
    settings().set("rating", {{"refused", true}});
    uses.set(2);
    EXPECT_EQ(settings().get("rating"), Json({{"refused", true}, {"uses", 2}}));
    // An empty optional removes the member itself and does not store a null.
    uses.set(std::nullopt);
    EXPECT_EQ(settings().get("rating"), Json({{"refused", true}}));
}
