/*
 * Sends real HTTP requests to small servers on this computer that answer with prepared bytes, and
 * checks what comes back, what reached the server and what ends up in files. Http::send() starts a
 * call whose answer lands in `replies`; reply() also waits for it and takes it out again. Time
 * limits follow the test clock, which the tests advance by hand, while the bytes travel in real
 * time. For HTTPS an Identity makes a certificate, which is accepted only while the BuildSettings
 * that name it are alive.
 */
#include <QFile>
#include <QProcess>
#include <QSslCertificate>
#include <QSslConfiguration>
#include <QSslKey>
#include <QSslServer>

#include <fstream>
#include <nlohmann/json.hpp>

#include "LoopbackServer.h"
#include "OutsideTest.h"
#include "base/json.h"
#include "base/storage/BuildSettings.h"

using testing::Contains, testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty,
    testing::Not, testing::Pair, testing::SizeIs, testing::StartsWith;

namespace {

constexpr File target{"pack.zip", Folder::Temporary};

// Lets a server speak for "localhost" by a certificate that nobody has signed.
struct Identity {
    Identity() {
        QProcess maker;
        maker.start("openssl",
                    {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-subj", "/CN=localhost", "-addext",
                     "subjectAltName=DNS:localhost", "-keyout", path("key"), "-out", path("certificate")});
        // Also fails if openssl can't be started at all.
        EXPECT_TRUE(maker.waitForFinished()) << "openssl";
        QFile key(path("key"));
        key.open(QIODevice::ReadOnly);
        certificates = QSslCertificate::fromPath(path("certificate"));
        configuration.setPrivateKey(QSslKey(&key, QSsl::Rsa));
        configuration.setLocalCertificateChain(certificates);
    }
    BuildSettings trusting() const {  // as long as they live
        const std::string services = path("services.json").toStdString();
        // The stream closes at the end of this statement, so the file is complete when
        // BuildSettings is given its path.
        std::ofstream(services) << Json{{"trustedCertificate", certificates.at(0).toPem().toStdString()}};
        return BuildSettings(services);
    }

    QList<QSslCertificate> certificates;
    QSslConfiguration configuration;

private:
    static QString path(const char* name) {
        return QString::fromStdString(utilsFile::path({name, Folder::Temporary}));
    }
};

struct Http : OutsideTest {
    std::vector<sys::Reply> replies;
    // Pairs of bytes done and bytes in all. Nothing empties it between calls, so a test with
    // several calls has to do so itself.
    std::vector<std::pair<std::int64_t, std::int64_t>> progress;

    sys::Call send(sys::Request request) {
        // Replaces any onProgress the caller has set.
        request.onProgress = [this](auto done, auto all) { progress.emplace_back(done, all); };
        return sys::http(appScope(), std::move(request),
                         [this](const sys::Reply& reply) { replies.push_back(reply); });
    }
    // Needs `replies` to be empty at the start, since it checks that the answer comes later and
    // never from inside the call. If none comes, the test fails but goes on with an empty Reply.
    sys::Reply reply(sys::Request request) {
        send(std::move(request));
        EXPECT_THAT(replies, IsEmpty()) << "answered inside the call";
        EXPECT_TRUE(waitUntil([this] { return !replies.empty(); }));
        return replies.empty() ? sys::Reply{} : std::exchange(replies, {}).front();
    }
    std::optional<std::string> downloaded() { return utilsFile::readFile(target); }
};

}  // namespace

TEST_F(Http, EveryStatusIsAnAnswer) {
    struct Case {
        std::string text;
        int status;
        std::string body;
    };
    for (const Case& c :
         {Case{answer("200 OK", "{}"), 200, "{}"}, Case{answer("204 No Content", ""), 204, ""},
          Case{answer("302 Found", "there", "Location: http://127.0.0.1:1/\r\n"), 302, "there"},
          Case{answer("401 Unauthorized", "who?", "WWW-Authenticate: Basic realm=\"a\"\r\n"), 401, "who?"},
          Case{answer("404 Not Found", "no"), 404, "no"},
          Case{answer("500 Oops", std::string(300'000, 'x')), 500, std::string(300'000, 'x')}}) {
        const LoopbackServer server(c.text);
        const sys::Reply reply = this->reply({.url = server.address()});
        EXPECT_FALSE(reply.networkError) << c.status;
        EXPECT_EQ(reply.status, c.status);
        EXPECT_EQ(reply.body, c.body) << c.status;
        EXPECT_THAT(server.requests, SizeIs(1)) << c.status;
    }
}

TEST_F(Http, RequestsGoOutAsWritten) {
    const LoopbackServer server(answer("200 OK", ""));
    // This path is already escaped and has to arrive byte for byte: decoding %2F would add a
    // slash, and escaping again would turn it into %252F.
    const std::string path = "/secure/%7Ba%2Fb%7D?text=1%2B1%3D2%20%26%20~x%21&empty=";
    reply({.method = "POST",
           .url = server.address(path),
           .headers = {{"x_accesskey", "key"}, {"X_Empty", ""}, {"Accept", "application/json"}},
           .body = "{\"a\":1}"});
    const std::string request = server.requests.at(0);
    EXPECT_THAT(request, StartsWith("POST " + path + " HTTP/1.1\r\n"));
    EXPECT_EQ(headerOf(request, "x_accesskey"), "key");
    EXPECT_EQ(headerOf(request, "X_Empty"), "");
    EXPECT_EQ(headerOf(request, "Accept"), "application/json");
    EXPECT_THAT(request, EndsWith("\r\n\r\n{\"a\":1}"));

    // What isn't escaped yet gets escaped as UTF-8, so ë becomes the two bytes C3 AB.
    reply({.url = server.address("/find/Zoë B")});
    EXPECT_THAT(server.requests.at(1), StartsWith("GET /find/Zo%C3%AB%20B HTTP/1.1\r\n"));
}

TEST_F(Http, RefusesWhatIsNoPlainWebRequest) {
    const LoopbackServer server(answer("200 OK", ""));
    for (const sys::Request& request :
         {sys::Request{.url = "file:///etc/hostname"}, sys::Request{.url = "data:,text"},
          sys::Request{.url = "http://"}, sys::Request{.url = ""},
          sys::Request{.url = server.address(), .headers = {{"x_secret", "a\r\nX-Admin: yes"}}},
          sys::Request{.url = server.address(), .upload = File{"missing", Folder::Temporary}}}) {
        // A refusal, too, arrives as a normal late answer, with the error set and neither status
        // nor body.
        const sys::Reply reply = this->reply(request);
        EXPECT_TRUE(reply.networkError && !reply.status && reply.body.empty()) << request.url;
    }
    EXPECT_THAT(server.requests, IsEmpty());
    EXPECT_THAT(run.log, Not(Contains(HasSubstr("X-Admin")))) << "a secret in the log";
}

TEST_F(Http, DownloadsReachTheirFileWhole) {
    utilsFile::overwriteFile(target, "old");
    const std::string pack(3'000'000, 'p');

    const LoopbackServer missing(answer("404 Not Found", "no such pack"));
    // The text of a failed download goes into the reply, and the older file stays as it was.
    EXPECT_EQ(reply({.url = missing.address(), .download = target}).body, "no such pack");
    EXPECT_EQ(downloaded(), "old");

    // Cuts the answer to 2,000,000 characters, header included, so the connection ends about a
    // million bytes early.
    const LoopbackServer cut(answer("200 OK", pack).substr(0, 2'000'000));
    EXPECT_TRUE(reply({.url = cut.address(), .download = target}).networkError);
    EXPECT_EQ(downloaded(), "old");

    // The two failed downloads may have reported progress as well.
    progress.clear();
    const LoopbackServer whole(answer("200 OK", pack));
    const sys::Reply reply = this->reply({.url = whole.address(), .download = target});
    EXPECT_EQ(reply.status, 200);
    EXPECT_EQ(reply.body, "");
    EXPECT_EQ(downloaded(), pack);
    ASSERT_THAT(progress, Not(IsEmpty()));
    EXPECT_THAT(progress.back(), Pair(3'000'000, 3'000'000));
    // No half-filled helper file may remain beside the finished one.
    EXPECT_THAT(utilsFile::list({"", Folder::Temporary}), ElementsAre(target.path));
}

TEST_F(Http, AnEndlessDownloadDoesNotBegin) {
    // The announced 99,000,000,000 bytes are reason enough to refuse, before a file is created.
    // The server itself doesn't hang up, so the connection only ends if the caller drops it.
    const LoopbackServer endless("HTTP/1.1 200 OK\r\nContent-Length: 99000000000\r\n\r\nand so on", false);
    EXPECT_TRUE(reply({.url = endless.address(), .download = target}).networkError);
    EXPECT_EQ(downloaded(), std::nullopt);
    EXPECT_TRUE(waitUntil([&] { return endless.ended == 1; })) << "it goes on";
}

TEST_F(Http, HalfOfACompressedReplyIsNone) {
    // The literal is split after \xff because the digits that follow would otherwise be read as
    // part of that escape.
    constexpr char stored[] =
        "\x1f\x8b\x08\0\0\0\0\0\0\xff\x01\x0a\0\xf5\xff"
        "10 arrows\n"
        "checksum";
    // The length is given because the bytes contain zeros, and the 1 taken off is the literal's
    // own closing zero.
    const std::string pack = answer("200 OK", {stored, sizeof stored - 1}, "Content-Encoding: gzip\r\n");
    // Twelve bytes fewer takes away the 8 of "checksum" and the last 4 of the text, so unpacking
    // ends after "10 arr".
    const LoopbackServer server(pack.substr(0, pack.size() - 12));
    EXPECT_TRUE(reply({.url = server.address(), .download = target}).networkError);
    EXPECT_FALSE(utilsFile::fileExists(target));
}

TEST_F(Http, AnEmptyDownloadIsAnEmptyFile) {
    const LoopbackServer server(answer("200 OK", ""));
    EXPECT_EQ(reply({.url = server.address(), .download = target}).status, 200);
    // An empty text is not the same as nullopt, which would mean that there is no file.
    EXPECT_EQ(downloaded(), "");
}

TEST_F(Http, UploadsTellTheirProgress) {
    const std::string picture(2'000'000, 'u');
    utilsFile::overwriteFile(target, picture);
    const LoopbackServer server(answer("200 OK", "thanks"));
    EXPECT_EQ(reply({.method = "PUT", .url = server.address(), .upload = target}).body, "thanks");
    ASSERT_EQ(server.requests.size(), 1u);
    EXPECT_TRUE(server.requests[0].ends_with("\r\n\r\n" + picture));
    ASSERT_THAT(progress, Not(IsEmpty()));
    EXPECT_THAT(progress.back(), Pair(2'000'000, 2'000'000));
}

TEST_F(Http, GivesUpWhenNoByteMoves) {
    // One server never says a word, the other stops after 3 of the 9 bytes it promised.
    const LoopbackServer silent("", false), half("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nabc", false);
    send({.url = silent.address(), .seconds = 8});
    run.advance(5000);
    send({.url = half.address(), .seconds = 8});
    // Waits until those bytes are really here, at 5000 on the test clock; the second limit counts
    // from them.
    ASSERT_TRUE(waitUntil([&] { return !progress.empty(); }));
    // 5000 + 2999 = 7999, one step short of the first call's 8 seconds. The second call ends at
    // 5000 + 8000 = 13000.
    run.advance(2999);
    EXPECT_THAT(replies, IsEmpty());
    run.advance(1);
    EXPECT_THAT(replies, SizeIs(1)) << "the one that never began";
    run.advance(4999);
    EXPECT_THAT(replies, SizeIs(1));
    run.advance(1);
    ASSERT_THAT(replies, SizeIs(2));
    EXPECT_TRUE(replies[0].networkError && replies[1].networkError);
    EXPECT_EQ(outside.openCalls(), 0);

    // Zero seconds means no limit, so the call stays open however far the clock goes.
    send({.url = silent.address(), .seconds = 0});
    run.advance(1e9);
    EXPECT_EQ(outside.openCalls(), 1) << "no limit was asked for";
}

TEST_F(Http, OnlyKnownCertificatesAreTrusted) {
    const Identity identity;
    // The server must see no request when the certificate is refused: the call has to end during
    // the handshake, before any header is sent.
    const auto expectReply = [&](const char* body, const char* host = "https://localhost:") {
        auto secure = std::make_unique<QSslServer>();
        secure->setSslConfiguration(identity.configuration);
        const LoopbackServer server(answer("200 OK", "secret"), true, std::move(secure));
        const sys::Reply reply = this->reply({.url = server.address("/", host)});
        EXPECT_EQ(reply.body, body);
        EXPECT_EQ(reply.networkError, server.requests.empty());
    };

    expectReply("");
    const BuildSettings trusting = identity.trusting();
    expectReply("secret");
    expectReply("", "https://127.0.0.1:");  // it is the certificate of another host
}

TEST_F(Http, DeadConnectionsStopNoLaterRequest) {
    const Identity identity;
    const BuildSettings trusting = identity.trusting();
    const auto expectAnswer = [this](auto deaf, const char* host) {
        // Stays valid after the move below, because that passes on only the ownership and the
        // server keeps the object alive.
        const auto& dead = *deaf;
        // Copied now, because the count falls with each connection that is ignored.
        const int connections = dead.deaf;
        const LoopbackServer server(answer("200 OK", "at last"), true, std::move(deaf));
        // Starts as many calls as there are connections to be ignored. They all run into their
        // limit, and the next request must not be left waiting on one of those connections.
        for (int i = 0; i < connections; ++i) send({.url = server.address("/", host), .seconds = 8});
        ASSERT_TRUE(waitUntil([&] { return dead.deaf == 0; }));
        run.advance(8000);
        EXPECT_THAT(std::exchange(replies, {}), SizeIs(connections));
        EXPECT_EQ(reply({.url = server.address("/", host)}).body, "at last") << host;
    };
    expectAnswer(std::make_unique<DeafAtFirst<QTcpServer>>(6), "http://127.0.0.1:");

    // A single dead connection, this time with TLS, where silence already stops the handshake.
    auto secure = std::make_unique<DeafAtFirst<QSslServer>>(1);
    secure->setSslConfiguration(identity.configuration);
    expectAnswer(std::move(secure), "https://localhost:");
}

TEST_F(Http, ACallEndsWithItsOwner) {
    const LoopbackServer server(answer("200 OK", ""));
    Scope owner;
    sys::http(owner, {.url = server.address()}, [](const sys::Reply&) { ADD_FAILURE() << "answered"; });
    owner.clear();
    EXPECT_EQ(outside.openCalls(), 0);
    // A whole further request gives a wrong late answer the time to show itself.
    EXPECT_EQ(reply({.url = server.address()}).status, 200);
}

TEST_F(Http, ACancelledCallNeverAnswers) {
    const LoopbackServer server(answer("200 OK", ""));
    sys::Call calls[2];
    int answers = 0;
    // Each call cancels the other from inside its own answer, so exactly one answer may come. The
    // second cancel() checks that ending a call twice does nothing more.
    for (int own : {0, 1})  // either may be answered first
        calls[own] = sys::http(appScope(), {.url = server.address()}, [&, own](const sys::Reply&) {
            ++answers;
            sys::cancel(calls[1 - own]);
            sys::cancel(calls[1 - own]);
        });
    // Cancelled before it could answer. A reply that came all the same would land in `replies` and
    // be noticed below.
    sys::cancel(send({.url = server.address()}));
    EXPECT_TRUE(waitUntil([&] { return answers && !outside.openCalls(); }));
    EXPECT_EQ(reply({.url = server.address()}).status, 200) << "the only one in `replies`";
    EXPECT_EQ(answers, 1);
}
