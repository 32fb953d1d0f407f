/*
 * Checks that a sound player connects anew after its server could not be reached, with a local
 * socket in the server's place.
 */
#include "platform/inside/sys/Sounds.h"

#include <gtest/gtest.h>

#include <QLocalServer>

#include "StageTest.h"

namespace {

struct Sounds : StageTest {
    bool reaches(const QLocalServer& server) {
        QElapsedTimer time;
        time.start();
        while (!server.hasPendingConnections() && time.elapsed() < 5000) QCoreApplication::processEvents();
        return server.hasPendingConnections();
    }
    const TemporaryFolder folder;
    // Built from folder, which therefore has to be declared first.
    const QString socket = QString::fromStdString(folder.path / "sound");
    sys::Sounds sounds;
};

TEST_F(Sounds, AreHeardAgainWhenTheirServerWasAway) {
    qputenv("PULSE_SERVER", "unix:" + socket.toUtf8());
    // The server ends with each round, so the second round finds it away again, this time after a
    // connection that worked.
    for (int start = 0; start < 2; ++start) {
        EXPECT_TRUE(sounds.play(0, "click", 1, false));
        while (sounds.isPlaying(0)) QCoreApplication::processEvents();  // nobody is there
        QLocalServer server;
        ASSERT_TRUE(server.listen(socket));
        EXPECT_TRUE(sounds.play(0, "click", 1, false));
        EXPECT_TRUE(reaches(server));
    }
}

}  // namespace
