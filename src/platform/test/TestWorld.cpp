/*
 * Stands in for the world around the program: what the program sends out becomes a JSON entry in
 * the log, and the answer is made up from what the test has set. Most calls log first and answer
 * before they return. Requests are the exception: `http` may hold an answer back on timers, and
 * `open_` tracks each one until it ends or `cancel` takes it out. Secrets live in a file of the
 * device's folder, so they outlast this object.
 */
#include "platform/test/TestWorld.h"

#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "platform/inside/sys/copyPicture.h"

namespace test {

namespace {

// Starts from the real facts and overwrites those that would differ between computers.
DeviceFacts testDevice(const StartOptions& options) {
    DeviceFacts facts = sys::deviceFacts(options);
    facts.id = options.device.value_or("test");
    facts.earlierId.clear();
    facts.name = facts.model = facts.build = "test device";
    return facts;
}

// A file in the device's folder stands in for the key service.
sys::KnownMachine::Kept keptIn(const std::filesystem::path& file) {
    const auto read = [file] {
        // Parses without exceptions: a missing or broken file gives something that is no object,
        // and so counts as no secrets.
        const Json kept = Json::parse(std::ifstream(file), nullptr, false);
        return kept.is_object() ? kept.get<sys::KnownMachine::Secrets>() : sys::KnownMachine::Secrets();
    };
    const auto keep = [file, read](const std::string& name, const std::optional<std::string>& value) {
        // Reads the file anew before each change, so the other secrets in it survive. Without a
        // value the name is just removed.
        auto secrets = read();
        secrets.erase(name);
        if (value) secrets[name] = *value;
        // The order matters: opening creates the file, which must exist before its permissions can
        // be set, and they are narrowed to the owner before any secret is written.
        std::ofstream out(file);
        std::filesystem::permissions(
            file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
        out << Json(secrets);
    };
    return {SecretStore::Open, read(), keep};
}

// Turns "secrets.json" into "secrets.asked" in the same folder; the path is taken by value because
// `replace_extension` changes it.
std::filesystem::path askingFor(std::filesystem::path secrets) {  // it is there while the key ring asks
    return secrets.replace_extension("asked");
}

std::string photo() {  // a picture of a target on a green meadow
    QImage image(1600, 1200, QImage::Format_RGB32);
    image.fill(QColor(90, 150, 70));
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    // From here on units are 25 pixels: the picture is 64 by 48, with its middle at 32, 24. The
    // white ring reaches 20 units, or 500 pixels, which leaves 100 pixels of meadow above and
    // below.
    painter.scale(25, 25);
    painter.setPen(QPen(Qt::black, .1));
    const std::pair<const char*, double> rings[] = {
        {"white", 20}, {"black", 16}, {"blue", 12}, {"red", 8}, {"gold", 4}};
    // Largest first, as each smaller disc is painted over the one before.
    for (const auto& [color, radius] : rings) {
        painter.setBrush(QColor(color));
        painter.drawEllipse(QPointF(32, 24), radius, radius);
    }
    // Painting must be over before the image is saved.
    painter.end();
    QBuffer jpeg;
    // The format has to be named, since a buffer has no file name to tell it by.
    image.save(&jpeg, "JPEG");
    return jpeg.data().toStdString();
}

Json told(const File& file) {
    return file.path;
}

std::int64_t bytesMoved(const sys::Request& request, const sys::Reply& reply) {
    return std::int64_t(request.upload ? std::filesystem::file_size(utilsFile::path(*request.upload))
                                       : reply.body.size());
}

}  // namespace

// If the mark of `askingFor` is there, the machine starts with its secrets still asked for, and
// `keyRing` delivers them later. Otherwise they are read right now. The path is made absolute so
// that a later change of the working directory does not matter.
TestWorld::TestWorld(const StartOptions& options, Server server, std::function<void(Json)> log)
    : secrets_(absolute(std::filesystem::path(options.folder) / "secrets.json")),
      machine_(std::make_shared<sys::KnownMachine>(testDevice(options),
                                                   exists(askingFor(secrets_))
                                                       ? sys::KnownMachine::Kept{.store = SecretStore::Asked}
                                                       : keptIn(secrets_))),
      server_(std::move(server)),
      log_(std::move(log)) {}

void TestWorld::mail(const sys::Mail& mail) {
    // Begins as an array, so that a mail without attachments logs an empty list and not null.
    Json files = Json::array();
    for (const sys::Attachment& one : mail.files)
        files.push_back({{"file", utilsFile::path(one.file)}, {"type", one.type}});
    log_({{"kind", "mail"},
          {"to", mail.to},
          {"subject", mail.subject},
          {"body", mail.body},
          {"html", mail.html},
          {"plainBody", mail.plainBody},
          {"files", files}});
}

void TestWorld::share(const sys::Share& share, std::function<void(bool)> answer) {
    Json entry{{"kind", "share"}, {"network", share.network}, {"text", share.text}, {"link", share.link}};
    if (share.picture) entry["picture"] = utilsFile::path(*share.picture);
    // Logged before the answer, so that whatever the answer sets off comes later in the log.
    log_(entry);
    answer(sharing == ShareEnd::Cancelled);
}

void TestWorld::logIntoNetwork(const std::string& appId, const std::vector<std::string>& permissions,
                               std::function<void(const sys::SocialReply&)> answer) {
    log_({{"kind", "login"}, {"appId", appId}, {"permissions", permissions}});
    answer({social, social == sys::SocialReply::Failed ? "The network says no." : ""});
}

void TestWorld::postToNetwork(const sys::GraphRequest& request,
                              std::function<void(const sys::SocialReply&)> answer) {
    Json parameters = Json::object();
    for (const auto& [name, value] : request.parameters) parameters[name] = value;
    Json entry{{"kind", "post"}, {"path", request.path}, {"parameters", parameters}};
    if (request.source) entry["source"] = utilsFile::path(*request.source);
    log_(entry);
    answer({});
}

bool TestWorld::openOutside(const std::string& address) {
    log_({{"kind", "address"}, {"address", address}});
    return true;
}

bool TestWorld::openWeb(const sys::WebPopup& popup) {
    // Without the service nothing is logged and no earlier pop-up is replaced.
    if (!hasWebPopup_) return false;
    web_ = popup;
    const auto* address = std::get_if<std::string>(&popup.page);
    log_({{"kind", "web"}, {"page", address ? Json(*address) : told(std::get<File>(popup.page))}});
    return true;
}

// The reference is good until `closeWeb`; a further `openWeb` changes what it shows.
const sys::WebPopup& TestWorld::web() const {
    if (!web_) throw Error("no web pop-up is open");
    return *web_;
}

void TestWorld::lose(const std::string& service) {
    if (service == "keyService")
        machine_->loseKeyService();
    else if (service == "webPopup")
        hasWebPopup_ = false;
    else
        throw Error("there is no service \"" + service + "\" to lose");
}

void TestWorld::keyRing(KeyRing does) {
    const std::filesystem::path mark = askingFor(secrets_);
    // Only leaves an empty file as a mark, which the constructor looks for at the next start; the
    // running machine notices nothing.
    if (does == KeyRing::Asks) return void(std::ofstream(mark));
    // Removing a mark that is not there is no error, so both other answers may also come unasked.
    // They reach the running machine at once, with the secrets read from the file or with a locked
    // store.
    std::filesystem::remove(mark);
    machine_->take(does == KeyRing::Opens ? keptIn(secrets_)
                                          : sys::KnownMachine::Kept{.store = SecretStore::Locked});
}

void TestWorld::pickPicture(sys::Source source, const File& to, std::function<void(sys::Pick)> answer) {
    // Each pick uses up the choice and falls back to the built-in photo, even when it is cancelled
    // or the camera is missing.
    const auto path = std::exchange(nextPhoto, "");
    if (!has(source) || !path) return answer(sys::Pick::Cancelled);
    if (!path->empty()) return answer(sys::copyPicture(QString::fromStdString(*path), to));
    answer(utilsFile::overwriteFile(to, photo()) ? sys::Pick::Done : sys::Pick::NotWritten);
}

// Logs the request, then passes it to the network or asks the server. A server's answer goes
// through up to two phases, the silence and the moving of bytes, each on a timer. If neither takes
// time, `answer` is called before this method returns.
void TestWorld::http(sys::Call call, const sys::Request& request,
                     std::function<void(const sys::Reply&)> answer) {
    Json headers = Json::object();
    for (const auto& [name, value] : request.headers) headers[name] = value;
    log_({{"kind", "request"},
          {"method", request.method},
          {"url", request.url},
          {"headers", headers},
          {"body", request.body}});
    // Entered before anything can answer, because `end` takes it out again.
    open_[call] = {request.url};
    // The entry goes before `answer` runs, so a `cancel` from within the answer finds nothing and
    // logs nothing.
    const auto end = [this, call, answer = std::move(answer)](const sys::Reply& reply) {
        open_.erase(call);
        answer(reply);
    };
    if (!server_) return network_.send(call, request, end);
    Answer given = server_(request);
    // No reply at all: the request stays open until it is cancelled.
    if (!given.reply) return;

    // Shared, because the steps below are copied into timers and must all see the same reply.
    const auto reply = std::make_shared<sys::Reply>(std::move(*given.reply));  // its body may be large
    // The total is fixed here, before `deliver` empties the body. With 2000 bytes, a part of .25
    // tells 500 of 2000. With nothing to move, no progress is told.
    const auto move = [tell = request.onProgress, total = bytesMoved(request, *reply)](double part) {
        if (tell && total > 0) tell(std::int64_t(total * part), total);
    };
    const auto deliver = [target = request.download, move, end, reply] {
        // A broken connection never reports that everything has moved.
        if (!reply->networkError) move(1);
        // Only a status of 200 writes the file, and the body is then moved out, so the caller gets
        // it empty. With another status the body stays in the reply.
        if (target && reply->status == 200) utilsFile::overwriteFile(*target, std::exchange(reply->body, {}));
        end(*reply);
    };
    const auto begin = [this, call, move, deliver, ms = given.moveMs] {
        if (ms <= 0) return deliver();
        // Replaces the timer of the silence, so that `cancel` stops the phase that is running now.
        open_[call].next = scope_.run(ms, move, deliver);
    };
    if (given.afterMs <= 0) return begin();
    open_[call].next = scope_.after(given.afterMs, begin);
}

// Goes to the network first, whether or not it has the call. Then a call that has ended or was
// never made leaves no trace, so "cancelled" is logged at most once for each request.
void TestWorld::cancel(sys::Call call) {
    network_.cancel(call);
    auto open = open_.extract(call);
    if (!open) return;
    scope_.cancel(open.mapped().next);
    log_({{"kind", "cancelled"}, {"url", open.mapped().url}});
}

// Only a looping sound is remembered, for `isPlaying` to find until `stop`.
bool TestWorld::play(int channel, const std::string& sound, double volume, bool loop) {
    log_({{"kind", "sound"}, {"name", sound}, {"volume", volume}});
    if (loop) looping_.insert(channel);
    return true;
}

void TestWorld::keepAwake(bool on) {
    log_({{"kind", "awake"}, {"on", on}});
}

// Runs the job on the caller's own thread, and both functions are over when this returns, so the
// order of the log does not depend on threads.
void TestWorld::work(std::function<void()> job, std::function<void()> done) {
    job();
    done();
}

}  // namespace test
