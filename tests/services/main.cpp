#include <httplib.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <sstream>
#include <thread>

#include "services/Identity.h"
#include "standIn/Service.h"
#include "standIn/fileHosting/FileHosting.h"
#include "support/ReportingDevice.h"
#include "support/zipped.h"

// Serves the stand-ins of all services over HTTPS, for apps on this computer.
namespace {

constexpr char host[] = "127.0.0.1";
constexpr std::size_t mostConnections = 64;  // each keeps a thread; an app opens up to six

class Services {
public:
    Services() {
        cloud_.animals = zipped({{"animals_v1/readme.txt", "The app draws what is missing here.\n"}});
        // The callback keeps this, so the object must stay where it was built; the mutex member
        // already rules out copying and moving. It uses reports_ without a check, so it must not
        // run after end().
        cloud_.computeReport = [this](const auto& request, const auto& path, const Json& options) {
            return reports_->answer(cloud_, request, path, options, now());
        };
    }
    void end() {  // requests that still wait get no answer
        // Never unlocked: a request let in after the reset could reach the callback above and use
        // an empty optional. The process is left by _Exit, so the locked mutex is never destroyed.
        mutex_.lock();
        reports_.reset();
    }

    void answer(const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard lock(mutex_);
        // The headers are left empty here and added one by one, so a name that occurs twice is
        // passed on twice.
        standIn::Request same{request.method, request.target, {}, request.body};
        for (const auto& [name, value] : request.headers) same.addHeader(name, value);
        // "/1/..." goes to the file host, and everything else, such as "/animals_v1.zip", to the
        // cloud service.
        const bool isForFiles = request.target.starts_with("/1/");
        const standIn::Reply reply =
            isForFiles ? standIn::answer(files_, same, now()) : standIn::answer(cloud_, same, now());
        // Leaves before the mails are printed. told_ keeps its value, so the next reply that isn't
        // lost prints them.
        if (reply.isLost) return breakOff(response);
        response.status = reply.status;
        response.set_content(reply.body, reply.type.c_str());
        for (; told_ < cloud_.mails.size(); ++told_) std::cout << cloud_.mails[told_] << std::endl;
    }

    // "pullChangeRecords 502", "masterPushRowToServer refused OUT_OF_SYNC"
    void makeTrouble(const std::string& line) {
        using standIn::Trouble;
        static const std::map<std::string, Trouble::Kind> kinds = {
            {"401", Trouble::Unauthorized}, {"502", Trouble::BadGateway},  {"empty", Trouble::Empty},
            {"noise", Trouble::Noise},      {"refused", Trouble::Refused}, {"lost", Trouble::Lost},
            {"unheard", Trouble::Unheard}};
        // Words that the line lacks stay empty: "pullChangeRecords 502" has an empty reason, and a
        // blank line has an empty kind, which isn't known and brings the list of kinds. A fourth
        // word is ignored. The name of the request isn't checked.
        std::istringstream words(line);
        std::string request, kind, reason;
        words >> request >> kind >> reason;
        const auto known = kinds.find(kind);
        if (known == kinds.end()) {
            std::cout << "A line names a request and its trouble:";
            for (const auto& [name, _] : kinds) std::cout << ' ' << name;
            std::cout << std::endl;
            return;
        }
        const std::lock_guard lock(mutex_);
        cloud_.troubles[request].push_back({known->second, reason});
    }

private:
    static std::int64_t now() {
        using namespace std::chrono;
        return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    }
    static void breakOff(httplib::Response& response) {
        // Promises one byte and then gives none: when the provider returns false, httplib drops
        // the connection, so the app sees a reply that breaks off.
        response.set_content_provider(1, "text/plain", [](auto, auto, httplib::DataSink&) { return false; });
    }

    std::mutex mutex_;
    standIn::Service cloud_;
    standIn::FileHosting files_;
    // Optional so that end() can destroy the device, and with it its folder, although the process
    // then leaves without running destructors.
    std::optional<ReportingDevice> reports_{std::in_place};
    std::size_t told_ = 0;  // number of mails already printed
};

// The port must be the bound one. The address ends in a slash, so names are appended without
// another. The temporary stream is closed at the end of its statement, so the file is written
// before its path is returned.
std::string writeSettings(const std::filesystem::path& folder, const Identity& identity, int port) {
    const std::string address = "https://" + std::string(host) + ':' + std::to_string(port) + '/';
    const Json settings{{"cloudURL", address},
                        {"animalsZipURL", address + "animals_v1.zip"},
                        {"fileHostingWebURL", address},
                        {"fileHostingApiURL", address},
                        {"fileHostingContentURL", address},
                        {"trustedCertificate", identity.certificateText()}};
    std::filesystem::create_directories(folder);
    const std::string file = folder / "services.json";
    std::ofstream(file) << settings.dump(1) << '\n';
    return file;
}

void explain(const std::filesystem::path& folder, const std::string& settings, int port) {
    std::cout << "The cloud service, the file host and the animal pack answer at https://" << host << ':'
              << port << "/ until Ctrl+C. Two apps against them:\n\n";
    for (const char* device : {"phone", "tablet"})
        std::cout << "    ./run --services " << settings << " --device " << device << " --folder "
                  << (folder / device).string() << '\n';
    std::cout
        << "\nWhat the service mails follows here. \"pullChangeRecords 502\" makes the next such request "
           "fail.\n"
        << std::endl;
}

// Also deletes the folder of the device that computes the reports.
void endWhenAsked(Services& services) {
    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // also blocks them in all threads that start later
    // The set is copied because the thread outlives this call; services is a reference and must
    // last as long as the process. sigwait returns in an ordinary thread, where locking and
    // deleting files are allowed, unlike in a signal handler.
    std::thread([&services, ends] {
        int signal = 0;
        sigwait(&ends, &signal);
        services.end();
        // Skips the destructors of main's objects, which the server's threads may still be using.
        std::_Exit(0);
    }).detach();
}

}  // namespace

int main(int count, char** words) try {
    // Also catches "--help", as any word with a leading dash brings this text and exit code 2.
    if (count > 1 && words[1][0] == '-')
        throw std::runtime_error(
            "`./services FOLDER` keeps the settings for the apps, and their folders, there");
    if (count > 2) throw std::runtime_error("at most one word is understood: the folder for the apps");
    const std::filesystem::path folder = count > 1
                                             ? absolute(std::filesystem::path(words[1]))
                                             : std::filesystem::temp_directory_path() / "archer-services";

    const Identity identity;
    Services services;
    endWhenAsked(services);
    httplib::SSLServer server(identity.certificate.get(), identity.key.get());
    const auto answer = [&](const httplib::Request& request, httplib::Response& response) {
        services.answer(request, response);
    };
    server.Get(".*", answer).Post(".*", answer).Put(".*", answer);
    server.set_tcp_nodelay(true);
    server.set_keep_alive_max_count(1'000'000);
    server.set_keep_alive_timeout(600);
    // A kept connection occupies its thread even while idle, here for up to 600 seconds, so a
    // further one beyond the pool's size would have to wait.
    server.new_task_queue = [] { return new httplib::ThreadPool(mostConnections); };

    const int port = server.bind_to_any_port(host);
    if (port < 0) throw std::runtime_error("no free port");
    explain(folder, writeSettings(folder, identity, port), port);
    // When standard input ends, only this thread does; the server goes on.
    std::thread([&services] {
        for (std::string line; std::getline(std::cin, line);) services.makeTrouble(line);
    }).detach();
    return server.listen_after_bind() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "services: " << error.what() << '\n';
    return 2;
}
