/*
 * Measures a whole backup by the app against a server that swallows uploads, and then the same
 * kind of files sent by a plain Qt client for comparison. UploadSink runs in its own process, so
 * its memory does not enter the figures. The app is started with service addresses that point to
 * the sink, fill builds the data, and the app gets its access tokens and is started again before
 * the backup is pressed.
 */
#include <arpa/inet.h>
#include <benchmark/benchmark.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QEventLoop>
#include <QFile>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "base/Machine.h"
#include "bench/tools/frames.h"
#include "bench/tools/peakMemory.h"
#include "data/XLogicDatabase.h"
#include "support/Handset.h"
#include "support/TemporaryFolder.h"
#include "support/headerOf.h"
#include "support/samples/storedMedia.h"
#include "support/startSetUp.h"

// A backup of 100 MB: a database of 20 MB, and 400 pictures with their icons.

namespace {

constexpr int databaseBlocks = 20, pictureCount = 400, pictureBytes = 200'000;

// A server in its own process, which accepts all uploads and stores nothing.
class UploadSink {
public:
    UploadSink() {
        const int door = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in here{
            .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof here;
        bind(door, reinterpret_cast<sockaddr*>(&here), size);
        listen(door, 8);
        // Port 0 let the system choose a free one; only now can its number be asked for.
        getsockname(door, reinterpret_cast<sockaddr*>(&here), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(here.sin_port)) + '/';
        // Only the calling thread lives on in the child, so the sink is built before the app is
        // started.
        process_ = fork();
        if (process_ == 0)
            for (;;) std::thread(serve, accept(door, nullptr, nullptr)).detach();
        close(door);
    }
    UploadSink(const UploadSink&) = delete;
    ~UploadSink() {
        kill(process_, SIGKILL);
        // Collects the ended child, which would otherwise stay as a zombie.
        waitpid(process_, nullptr, 0);
    }
    std::string address;

private:
    static void serve(int client) {
        const std::string body = R"({"modified": "Sat, 26 Dec 2026 20:00:00 +0000", "contents": []})",
                          reply = "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) +
                                  "\r\n\r\n" + body;
        std::vector<char> block(1 << 18);
        std::string head;
        for (ssize_t got; (got = read(client, block.data(), block.size())) > 0;) {
            // A head may arrive in pieces, and the last piece may bring the start of the body.
            head.append(block.data(), got);
            const std::size_t end = head.find("\r\n\r\n");
            if (end == head.npos) continue;
            std::size_t left = std::stoul(headerOf(head, "Content-Length").value_or("0"));
            // Takes off the body bytes that came with the head: of 1000 bytes with the blank line
            // at 296, 700 are body, so 5000 announced leave 4300.
            left -= head.size() - end - 4;
            while (left > 0 && (got = read(client, block.data(), std::min(left, block.size()))) > 0)
                left -= got;
            // The connection stays open, so the next request starts with an empty head.
            head.clear();
            if (write(client, reply.data(), reply.size()) < 0) break;
        }
        close(client);
    }
    pid_t process_;
};

void fill() {
    db().run("CREATE TABLE filler (block)");
    for (int i = 0; i < databaseBlocks; ++i) db().run("INSERT INTO filler VALUES (randomblob(1000000))");
    const auto photo = storedMedia(1296, 976);
    // 400 pictures of 200,000 bytes make 80 MB beside the 20 MB of random blocks. The size in the
    // record has to follow the file.
    std::filesystem::resize_file(utilsFile::path(photo->getPath()), pictureBytes);
    photo->size = pictureBytes;
    Transaction transaction;
    for (int i = 0; i < pictureCount; ++i) storeAgain(*photo);
    transaction.commit();
}

void uploadBare(const std::string& address) {
    QNetworkAccessManager network;
    std::vector<std::string> paths{utilsFile::path(db().dbFile)};
    for (const std::string& name : utilsFile::list({"pictures", Folder::Documents}))
        paths.push_back(utilsFile::path({"pictures/" + name, Folder::Documents}));
    for (const std::string& path : paths) {
        QFile file(QString::fromStdString(path));
        file.open(QIODevice::ReadOnly);
        QNetworkReply* const reply = network.put(
            QNetworkRequest(QUrl(QString::fromStdString(address + "1/files_put/sandbox/x"))), &file);
        // Waits for each upload in turn, as file must stay open until its reply has finished.
        QEventLoop loop;
        QObject::connect(reply, &QNetworkReply::finished, &loop, &QEventLoop::quit);
        loop.exec();
        reply->deleteLater();
    }
}

// Compared with the same uploads by a plain Qt client. The aim: at most 1.5 times its time, and 20 MB more
// memory.
void backUp100Megabytes(benchmark::State& state) {
    const UploadSink sink;
    const TemporaryFolder folder;
    const std::string services = folder.path / "services.json";
    std::ofstream(services) << Json{{"fileHostingWebURL", sink.address},
                                    {"fileHostingApiURL", sink.address},
                                    {"fileHostingContentURL", sink.address}};
    test::program(startSetUp);
    Handset device({.folder = folder.path, .services = services});
    device.start();
    device.settle();
    fill();
    for (const char* item : {"access_token", "access_token_secret"}) machine().keepSecret(item, "bench");
    // The tokens are stored between two starts, so that the app finds them when it begins.
    device.restart();
    device.settle();
    device.press({"#SETUP", "#DROPBOX", "#BACKUP"});

    for (auto _ : state) {
        forgetPeakMemory();
        // The memory is read ahead of the backup, since the variables of one declaration are
        // initialised from left to right.
        const double before = memoryMb("VmRSS:"), spent = secondsOf([&] {
                                                      device.answer(device.alert()->buttons.front());
                                                      while (device.where().isBusy) device.advance(10);
                                                  });
        // Read before uploadBare runs, whose memory could otherwise raise the peak.
        state.counters["moreMb"] = memoryMb("VmHWM:") - before;
        if (device.where().toast.find("complete") == std::string::npos) state.SkipWithError("no backup");
        state.counters["bareMs"] = 1e3 * secondsOf([&] { uploadBare(sink.address); });
        // Leaves out the bare uploads, which lie in the same iteration.
        state.SetIterationTime(spent);
    }
}
BENCHMARK(backUp100Megabytes)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
