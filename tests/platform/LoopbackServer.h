/*
 * Answers HTTP requests on this machine with one fixed reply and records them for the test. Bytes
 * gather per connection until a request is whole; it then goes into requests, the reply is sent,
 * and the connection is closed if the server hangs up. It works by signals, so the Qt event loop
 * has to run.
 */
#pragma once

#include <QTcpServer>
#include <QTcpSocket>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "support/headerOf.h"

// Reads each request to its end, and sends the answer that the test has given.
class LoopbackServer {
public:
    // Passing in a server changes how connections are accepted, as DeafAtFirst does. No port is
    // named, so the system picks a free one; address() tells which.
    explicit LoopbackServer(std::string answer, bool hangsUp = true,
                            std::unique_ptr<QTcpServer> server = std::make_unique<QTcpServer>())
        : answer_(std::move(answer)), hangsUp_(hangsUp), server_(std::move(server)) {
        server_->listen(QHostAddress::LocalHost);
        QObject::connect(server_.get(), &QTcpServer::pendingConnectionAvailable, [this] {
            QTcpSocket* client = server_->nextPendingConnection();
            QObject::connect(client, &QTcpSocket::disconnected, [this] { ++ended; });
            // Shared with the handler below, so the buffer lives as long as that handler and is
            // not mixed with other connections.
            auto heard = std::make_shared<std::string>();
            QObject::connect(client, &QTcpSocket::readyRead, [this, client, heard] {
                *heard += client->readAll().toStdString();
                if (!isWhole(*heard)) return;
                // Leaves the buffer empty for the next request on a connection that stays open.
                requests.push_back(std::exchange(*heard, {}));
                client->write(answer_.data(), qint64(answer_.size()));
                if (hangsUp_) client->disconnectFromHost();
            });
        });
    }
    std::string address(const std::string& path = "/", const std::string& host = "http://127.0.0.1:") const {
        return host + std::to_string(server_->serverPort()) + path;
    }
    std::vector<std::string> requests;
    int ended = 0;  // connections

private:
    // With a blank line found at 80 and a Content-Length of 10, the request is whole from 80 + 4 +
    // 10 = 94 bytes on. Without that header the body counts as empty.
    static bool isWhole(const std::string& request) {
        const auto end = request.find("\r\n\r\n");
        return end != std::string::npos &&
               request.size() >= end + 4 + std::stoul(headerOf(request, "Content-Length").value_or("0"));
    }

    const std::string answer_;
    const bool hangsUp_;
    const std::unique_ptr<QTcpServer> server_;
};

// Its first connections are made, but nothing ever comes back on them.
template <class Server>
struct DeafAtFirst : Server {
    explicit DeafAtFirst(int connections) : deaf(connections) {}
    int deaf;

protected:
    // With deaf at 2, two sockets are opened and kept as children of the server but never
    // announced as pending, so nobody reads them. The third takes the usual way.
    void incomingConnection(qintptr socket) override {
        if (deaf == 0) return Server::incomingConnection(socket);
        --deaf;
        (new QTcpSocket(this))->setSocketDescriptor(socket);
    }
};

// Extra headers must each end with their own line break, since the blank line follows them
// directly.
inline std::string answer(const std::string& status, const std::string& body,
                          const std::string& headers = "") {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + headers +
           "\r\n" + body;
}
