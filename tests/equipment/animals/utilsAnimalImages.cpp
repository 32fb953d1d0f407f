/*
 * Runs the download of the animal pictures against a server on this machine and checks what ends
 * up in the documents folder. WithServer writes a services file with the server's address and
 * starts the app with it; load() then plays one download and turns the callback that ran into a
 * word. The tests cover consent, a single download, replies that hold no pack, entries with
 * foreign paths, and a process killed halfway.
 */
#include "equipment/animals/utilsAnimalImages.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QCoreApplication>
#include <fstream>
#include <random>
#include <thread>

#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/LoopbackServer.h"
#include "support/OnScreen.h"
#include "support/zipped.h"

using testing::ElementsAre, testing::Eq, testing::IsEmpty, testing::IsSupersetOf, testing::Not,
    testing::StartsWith;

namespace {

const ZippedFiles somePack{{"animals_v1/unknown_icon.jpg", "unknown"},
                           {"animals_v1/Delta/deer.jpg", "a deer"}};

// The app, with a server on this machine that has the pack.
struct WithServer {
    struct Sockets {
        Sockets() { test::Device(); }  // the first device sets up what sockets need
    };
    // Two runs given the same folder share their documents, which lets a later start find what an
    // earlier one left.
    explicit WithServer(std::string reply, std::string folder = {}) : server(std::move(reply)) {
        const std::string services = files.path / "services.json";
        // The stream is a temporary, so the file is written and closed at the end of this
        // statement, before the app starts and reads it.
        std::ofstream(services) << Json{{"animalsZipURL", server.address("/animals_v1.zip")}};
        device = std::make_unique<OnScreen>(StartOptions{.folder = std::move(folder), .services = services});
    }

    // The result of a download. `answer` is given if the archer is asked.
    std::string load(const std::string& answer = "Yes") {
        // Stays “nothing” if none of the three callbacks has run once the time below has passed.
        std::string result = "nothing";
        const auto says = [&](const char* what) { return [&result, what] { result = what; }; };
        utilsAnimalImages::loadIfNecessary(owner, says("loaded"), says("declined"), says("failed"));
        // There is no question when the pack is already there, so an answer is given only to an
        // open alert.
        if (device->alert()) device->answer(answer);
        device->advance(1500);
        return result;
    }
    std::string toast() const { return device->where().toast; }

    // Members are built in this order and destroyed in reverse. Sockets has to come before the
    // server, which needs what it sets up. The device follows in the constructor's body, once the
    // address is known, and owner ends before the device does.
    const TemporaryFolder files;
    const Sockets sockets;
    const LoopbackServer server;
    std::unique_ptr<OnScreen> device;
    Scope owner;
};

std::vector<std::string> documents() {
    return utilsFile::list({"", Folder::Documents});
}
std::vector<std::string> packFolder() {
    return utilsFile::list({animalsDirectory, Folder::Documents});
}

// With no address for the pack, the success callback runs at once, so that the caller can go on
// with the drawings of the app.
TEST(AnimalPack, IsNeverAskedForWithoutAnAddress) {
    OnScreen device;
    Scope owner;
    bool isLoaded = false;
    utilsAnimalImages::loadIfNecessary(owner, [&] { isLoaded = true; });
    EXPECT_TRUE(isLoaded);
    EXPECT_FALSE(device.alert());
    EXPECT_THAT(device.logged("request"), IsEmpty());
}

// Declining sends no request. After one download the pack is found on the device, so the second
// “loaded” leaves the server's count at one.
TEST(AnimalPack, IsLoadedOnceAndThenReplacesOurDrawings) {
    using utilsAnimalImages::Image;
    WithServer run(answer("200 OK", zipped(somePack)));
    const auto deer = XLogicAnimal::fetchAllAnimalsForManufacturer("Delta").back();
    EXPECT_EQ(run.load("No"), "declined");
    EXPECT_THAT(run.server.requests, IsEmpty());
    EXPECT_EQ(run.load(), "loaded");
    EXPECT_THAT(run.server.requests, ElementsAre(StartsWith("GET /animals_v1.zip ")));
    EXPECT_THAT(packFolder(), ElementsAre("Delta", "unknown_icon.jpg"));
    EXPECT_EQ(run.load(), "loaded");
    EXPECT_THAT(run.server.requests, testing::SizeIs(1));

    // The pack has a picture for the deer alone; the other Delta animals must keep theirs from the
    // resources.
    for (const auto& animal : XLogicAnimal::fetchAllAnimalsForManufacturer("Delta"))
        EXPECT_EQ(fileOf(*animal, Image::Picture).in == Folder::Documents, animal->imageName == "deer")
            << animal->imageName;
    // Replacement goes file by file: deer.jpg is a picture and no icon, so the deer's icon stays
    // ours, while unknown_icon.jpg takes over from the drawing.
    EXPECT_EQ(fileOf(*deer, Image::Icon).in, Folder::Resources);
    EXPECT_EQ(utilsAnimalImages::unknownIcon().in, Folder::Documents);
}

// The callback belongs to the card's Scope and must not run after it, but the download itself does
// not: the pack is still stored and the busy state still ends.
TEST(AnimalPack, ArrivesAlsoWhenTheCardThatAskedHasGone) {
    auto card = std::make_unique<Scope>();
    const auto server = [&](const sys::Request& request) {
        // The scope ends while the request is being answered, thus after the archer agreed and
        // before anything is unpacked.
        if (request.url.ends_with(".zip")) card.reset();
        return sys::Reply{.status = 200, .body = zipped(somePack)};
    };
    OnScreen device({.services = allServices}, server);
    utilsAnimalImages::loadIfNecessary(*card, [] { FAIL(); });
    device.answer("Yes");
    device.advance(100);
    EXPECT_TRUE(utilsAnimalImages::areAnimalsLoaded());
    EXPECT_FALSE(device.where().isBusy);
}

// The first four replies arrive complete but are refused for their status or content; the fourth
// is a readable zip without the pack's folder. The last is cut after 200 characters of the reply
// itself, so the transfer breaks off and the warning speaks of the connection.
TEST(AnimalPack, WhatIsNoPackChangesNothing) {
    const std::string pack = zipped(somePack);
    const char *damaged = "utilsAnimalImages_errorDecompressing",
               *offline = "utilsAnimalImages_cannotConnectToAnimalServer";
    struct Case {
        std::string reply;
        const char* warning;
    };
    for (const Case& c :
         {Case{answer("404 Not Found", pack), damaged}, Case{answer("200 OK", "<html>"), damaged},
          Case{answer("200 OK", pack.substr(0, pack.size() / 2)), damaged},
          Case{answer("200 OK", zipped({{"archery.db", "mine"}, {"Delta/deer.jpg", ""}})), damaged},
          Case{answer("200 OK", pack).substr(0, 200), offline}}) {
        WithServer run(c.reply);
        // Taken before the download. The size of archery.db is compared too, since the list of
        // names alone would not reveal that the zip's own archery.db had replaced it.
        const auto before = documents();
        const auto database = utilsFile::fileSize({"archery.db", Folder::Documents});
        EXPECT_EQ(run.load(), "failed") << c.reply.substr(0, 20);
        EXPECT_EQ(run.toast(), tr(c.warning));
        EXPECT_EQ(documents(), before);
        EXPECT_EQ(utilsFile::fileSize({"archery.db", Folder::Documents}), database);
        EXPECT_FALSE(utilsAnimalImages::areAnimalsLoaded());
        EXPECT_FALSE(run.device->where().isBusy);
    }
}

// Entries outside the pack's folder, with .. in their path or with an absolute path are skipped,
// while the pictures beside them are still unpacked.
TEST(AnimalPack, BringsNothingButPictures) {
    ZippedFiles files = somePack;
    for (const char* name : {"archery.db", "../x", "animals_v1/../../x", "/tmp/x", "settings/settings.json"})
        files.emplace_back(name, "hostile");
    WithServer run(answer("200 OK", zipped(files)));
    // Listed before the download and extended by the pack's folder alone, so any further file in
    // the documents fails the comparison.
    auto expected = documents();
    EXPECT_EQ(run.load(), "loaded");
    expected.push_back(animalsDirectory);
    EXPECT_THAT(documents(), testing::UnorderedElementsAreArray(expected));
    EXPECT_THAT(packFolder(), ElementsAre("Delta", "unknown_icon.jpg"));
    EXPECT_NE(utilsFile::readFile({"archery.db", Folder::Documents}), "hostile");
    EXPECT_FALSE(utilsFile::fileExists({"x", Folder::Documents}));
}

// Whenever the phone dies, the next start finds the whole pack or nothing, and can download it.
TEST(AnimalPack, IsWholeOrAbsentWhenKilled) {
    // Each child starts an app after fork and must not inherit one. For the same reason the parent
    // starts its own only after the last kill.
    if (QCoreApplication::instance()) GTEST_SKIP() << "needs a process of its own, as ctest gives it";
    ZippedFiles files;
    // 300 files of 20,000 bytes make 6 MB to unpack, which gives a kill the chance to fall between
    // two files.
    for (int i = 0; i < 300; ++i)
        files.emplace_back("animals_v1/Delta/" + std::to_string(i) + ".jpg", std::string(20'000, char(i)));
    const std::string reply = answer("200 OK", zipped(files));
    std::mt19937 random(std::random_device{}());
    const TemporaryFolder folder;
    for (int kill = 0; kill < 8; ++kill) {
        const pid_t process = fork();
        if (process == 0) {
            WithServer run(reply, folder.path);
            // Tells the parent that the app has started, so its random wait covers the download
            // and not the start.
            std::ofstream(folder.path / "ready") << "";
            run.load();
            // Ends the child here without destructors; otherwise it would go on in its copy of the
            // parent's loop.
            _exit(0);
        }
        // waitpid gives 0 while the child runs, so the loop also ends if the child dies before it
        // is ready.
        while (!std::filesystem::exists(folder.path / "ready") && waitpid(process, nullptr, WNOHANG) == 0)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        std::filesystem::remove(folder.path / "ready");
        // Up to a quarter of a second, different each time, so the kills are spread over the
        // phases of the download.
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 250'000));
        ::kill(process, SIGKILL);
        // Waits until the child is really gone, so that nothing writes to the folder while it is
        // examined.
        waitpid(process, nullptr, 0);

        const std::filesystem::path pack = folder.path / "documents" / animalsDirectory;
        if (!std::filesystem::exists(pack)) continue;
        EXPECT_EQ(std::distance(std::filesystem::directory_iterator(pack / "Delta"), {}), 300);
        // A whole pack has to go, or the next round would find it and download nothing.
        std::filesystem::remove_all(pack);
    }
    // Starts on whatever the kills have left. The download must still succeed and clear away names
    // that begin with “animals_v1.”.
    WithServer run(reply, folder.path);
    EXPECT_EQ(run.load(), "loaded");
    EXPECT_THAT(documents(), Not(testing::Contains(StartsWith("animals_v1."))));
}

}  // namespace
