/*
 * Checks that secrets can be asked for without blocking and that changes made before the store
 * opens are not lost. The first test lets the key service talk to a bus that never replies, the
 * second hands a late store to a KnownMachine.
 */
#include "platform/inside/sys/KeyService.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QLocalServer>

#include "support/TemporaryFolder.h"

namespace {

// A silent message bus stands for a locked key ring that asks for its password. A process finds its bus only
// once, so this test runs in one of its own.
TEST(KeyService, KeepsNobodyWaiting) {
    // Runs the test program afresh for the child, so the bus address set below comes before any
    // look for a bus.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto ask = [] {
        const TemporaryFolder folder;
        const QString socket = QString::fromStdString(folder.path / "bus");
        QLocalServer silent;
        if (!silent.listen(socket)) std::_Exit(2);
        qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=" + socket.toUtf8());
        QElapsedTimer time;
        time.start();
        sys::KeyService keys("test");
        bool isAnswered = false;
        keys.read([&](const auto&) { isAnswered = true; });
        while (!silent.hasPendingConnections() && time.elapsed() < 5000) QCoreApplication::processEvents();
        // Done by hand, because _Exit runs no destructors.
        std::filesystem::remove_all(folder.path);
        // Code 0 needs three things: the service has connected, no answer was made up, and less
        // than about four seconds have passed.
        std::_Exit(!silent.hasPendingConnections() || isAnswered || time.elapsed() > 4000);
    };
    EXPECT_EXIT(ask(), testing::ExitedWithCode(0), "");
}

// The new secret is readable at once. On opening, just the changes are written: the removal of
// gone must reach the store and win over its old value, while old is taken in without being
// written back.
TEST(KnownMachine, HandsWhatWasKeptMeanwhileToTheStore) {
    sys::KnownMachine machine({}, {.store = SecretStore::Asked});
    machine.keepSecret("new", "1");
    machine.keepSecret("gone", "2");
    machine.keepSecret("gone", {});
    EXPECT_EQ(machine.secret("new"), "1");

    std::map<std::string, std::optional<std::string>> written;
    machine.take({SecretStore::Open,
                  {{"gone", "old"}, {"old", "3"}},
                  [&](const auto& name, const auto& value) { written[name] = value; }});
    EXPECT_EQ(written, (decltype(written){{"new", "1"}, {"gone", {}}}));
    EXPECT_EQ(machine.secret("gone"), std::nullopt);
    EXPECT_EQ(machine.secret("old"), "3");
}

}  // namespace
