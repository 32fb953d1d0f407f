#include "platform/inside/net/parts.h"

#include <QFile>
#include <QMetaEnum>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QSaveFile>
#include <QSslCertificate>
#include <QSslConfiguration>
#include <filesystem>
#include <map>

#include "base/log.h"
#include "base/storage/BuildSettings.h"

namespace fs = std::filesystem;

using sys::Call, sys::Reply, sys::Request;

namespace {

constexpr std::int64_t largestBody = 256'000'000;  // a larger reply must go into a file
constexpr std::int64_t largestFile = 2'000'000'000;

QByteArray bytes(const std::string& text) {
    return {text.data(), qsizetype(text.size())};
}

void trustOwnCertificate(QNetworkRequest& head) {
    const auto* settings = BuildSettings::orNone();
    if (!settings || settings->trustedCertificate.empty()) return;
    QSslConfiguration encryption = head.sslConfiguration();
    encryption.addCaCertificates(QSslCertificate::fromData(bytes(settings->trustedCertificate)));
    head.setSslConfiguration(encryption);
}

QNetworkRequest head(const Request& request) {
    QNetworkRequest head(QUrl::fromEncoded(bytes(request.url)));
    trustOwnCertificate(head);
    // Qt would take half of a compressed reply for a whole one.
    head.setRawHeader("Accept-Encoding", "identity");
    for (const auto& [name, value] : request.headers) head.setRawHeader(bytes(name), bytes(value));
    head.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    for (const auto memory :
         {QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::CookieSaveControlAttribute,
          QNetworkRequest::AuthenticationReuseAttribute})
        head.setAttribute(memory, QNetworkRequest::Manual);
    return head;
}

using Network = std::shared_ptr<QNetworkAccessManager>;

// One request and what has come back so far. The destructor cuts the connection without an answer.
class Exchange {
public:
    using Answer = std::function<void(const Reply&)>;

    Exchange(Network network, Request request, Answer answer)
        : network_(std::move(network)), request_(std::move(request)), answer_(std::move(answer)) {}
    Exchange(const Exchange&) = delete;
    ~Exchange() {
        if (!net_) return;
        net_->disconnect(&here_);  // otherwise `abort` would report the end now
        net_->abort();
        net_->deleteLater();
    }

    void start() {
        if (request_.upload) {
            auto file = std::make_unique<QFile>(QString::fromStdString(utilsFile::path(*request_.upload)));
            if (!file->open(QIODevice::ReadOnly)) return fail("cannot read " + request_.upload->path);
            net_ = network_->sendCustomRequest(head(request_), bytes(request_.method), file.get());
            file.release()->setParent(net_);
        } else if (request_.method == "HEAD") {
            net_ = network_->head(head(request_));
        } else if (request_.method == "GET" && request_.body.empty()) {
            net_ = network_->get(head(request_));
        } else {
            net_ = network_->sendCustomRequest(head(request_), bytes(request_.method), bytes(request_.body));
        }
        const auto on = [this](auto signal, auto call) { QObject::connect(net_, signal, &here_, call); };
        on(&QNetworkReply::uploadProgress, [this](qint64 done, qint64 total) {
            if (total) moved(true, done, total);  // at the end Qt tells 0 of 0
        });
        on(&QNetworkReply::readyRead, [this] { receive(); });
        on(&QNetworkReply::finished, [this] { finish(); });
    }

private:
    int status() const { return net_->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt(); }
    bool isForFile() const { return request_.download && status() == 200; }

    // The progress is that of the uploaded file, else that of the reply. Bytes in the other direction repeat
    // the last figures, to show that the call is alive.
    void moved(bool isUp, std::int64_t done, std::int64_t total) {
        if (isUp == request_.upload.has_value()) progress_ = {done, total};
        if (request_.onProgress) request_.onProgress(progress_.first, progress_.second);
    }

    bool receive() {
        const QByteArray block = net_->readAll();
        received_ += block.size();
        const std::int64_t total = net_->header(QNetworkRequest::ContentLengthHeader).toLongLong();
        moved(false, received_, total);
        const std::int64_t expected = block.isEmpty() ? received_ : std::max(received_, total);
        if (expected > (isForFile() ? largestFile : largestBody))
            return fail("the reply is too large"), false;
        if (!isForFile()) {
            body_.append(block.data(), block.size());
            return true;
        }
        if (!file_) {
            file_ = std::make_unique<QSaveFile>(QString::fromStdString(utilsFile::path(*request_.download)));
            file_->open(QIODevice::WriteOnly);
        }
        if (file_->write(block) == block.size()) return true;
        return failToWrite(), false;
    }

    void finish() {
        // Qt takes a status from 400 on for an error, but the answer is whole.
        const auto error = net_->error();
        const bool isWhole = error == QNetworkReply::NoError ||
                             (status() >= 400 && error >= QNetworkReply::ContentAccessDenied);
        if (!status() || !isWhole)
            return fail(QMetaEnum::fromType<QNetworkReply::NetworkError>().valueToKey(error));
        if (!receive()) return;
        if (file_ && !file_->commit()) return failToWrite();
        answer({.status = status(), .body = std::move(body_)});
    }

    void failToWrite() {
        constexpr std::uintmax_t hardlyAny = 100'000;  // Qt gives no reason when only a part was written
        std::error_code unknown;
        const fs::path folder = fs::path(utilsFile::path(*request_.download)).parent_path();
        fail("cannot write " + request_.download->path, file_->error() == QFileDevice::ResourceError ||
                                                            fs::space(folder, unknown).available < hardlyAny);
    }

    void fail(const std::string& why, bool isDiskFull = false) {
        const QUrl url(QString::fromStdString(request_.url));  // all but its host may hold secrets
        logit("No reply from " + url.host().toStdString() + ": " + why);
        answer({.networkError = true, .isDiskFull = isDiskFull});
    }

    void answer(const Reply& reply) {
        const Answer answer = std::move(answer_);
        answer(reply);  // destroys this exchange
    }

    const Network network_;
    const Request request_;
    Answer answer_;
    QNetworkReply* net_ = nullptr;
    const QObject here_;  // receives the signals of `net_`
    std::unique_ptr<QSaveFile> file_;
    std::string body_;
    std::int64_t received_ = 0;
    std::pair<std::int64_t, std::int64_t> progress_;  // done, total
};

class AllExchanges final : public platform::Net::Exchanges {
public:
    void send(Call call, const Request& request, std::function<void(const Reply&)> answer) override {
        const auto end = [this, call, answer = std::move(answer)](const Reply& reply) {
            open_.erase(call);
            answer(reply);
        };
        open_.try_emplace(call, network_, request, end).first->second.start();
    }
    // Qt lets requests wait for others to the same host, even for one whose connection is dead. So whatever
    // follows one that was given up goes another way.
    void cancel(Call call) override {
        if (open_.erase(call)) network_ = newNetwork();
    }

private:
    // It ends after its last request, which may be about to tell of its own end.
    Network newNetwork() {
        return {new QNetworkAccessManager(&networks_), [](QObject* network) { network->deleteLater(); }};
    }

    QObject networks_;  // owns those that are left at the end
    Network network_ = newNetwork();
    std::map<Call, Exchange> open_;
};

}  // namespace

std::unique_ptr<platform::Net::Exchanges> net::exchanges() {
    return std::make_unique<AllExchanges>();
}
