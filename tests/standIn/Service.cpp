/*
 * Turns a request into a reply without a network. `answer` splits the target, looks up the route
 * by method and name, and takes at most one waiting trouble for that name; some troubles reply at
 * once, others let the request through. `handle` then builds the `Call`, checks the device's keys
 * for paths under "secure/" and runs the route's function. Such a function reports failure by an
 * exception, which `handle` turns into a reply.
 */
#include "standIn/Service.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "standIn/inside/Call.h"

namespace standIn {

namespace {

std::string decoded(std::string_view text) {
    // `c | 32` makes a capital letter small. "%2B" becomes 2 * 16 + 11 = 43, a plus sign, which
    // stays one because only a literal '+' is turned into a space.
    const auto digit = [](char c) { return c <= '9' ? c - '0' : (c | 32) - 'a' + 10; };
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A malformed or cut-off escape, such as "%4" at the end, is kept as it is written.
        const bool isEscape =
            text[i] == '%' && i + 2 < text.size() && std::isxdigit(text[i + 1]) && std::isxdigit(text[i + 2]);
        if (isEscape) {
            plain += char(digit(text[i + 1]) * 16 + digit(text[i + 2]));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

// Returns at least one part, and empty ones too: "/secure/x" gives "", "secure" and "x". The parts
// point into `text`, which has to outlive them.
std::vector<std::string_view> split(std::string_view text, char at) {
    std::vector<std::string_view> parts;
    for (;;) {
        const std::size_t end = text.find(at);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::map<std::string, std::string> formOf(std::string_view body) {
    std::map<std::string, std::string> form;
    for (const std::string_view field : split(body, '&')) {
        // Without a '=' the whole field is the name and the value is empty; the two `min` keep
        // `substr` within its range. Splitting comes before decoding, so an escaped '&' stays
        // inside its value. Of two fields with the same name the last one counts.
        const std::size_t equals = std::min(field.find('='), field.size());
        form[decoded(field.substr(0, equals))] = decoded(field.substr(std::min(equals + 1, field.size())));
    }
    return form;
}

std::string headerOf(const Request& request, const char* name) {
    const auto header = request.headers.find(name);
    return header == request.headers.end() ? "" : header->second;
}

void identify(Call& call, const Request& request) {
    const auto device = call.service.devices.find(call.deviceId);
    if (device == call.service.devices.end() || device->second.key != headerOf(request, "x_accesskey") ||
        device->second.secret != headerOf(request, "x_secret"))
        throw WrongCredentials();
    // This points into the `devices` map and holds until that entry is erased.
    call.device = &device->second;
    call.device->heardAt = call.now;
}

Reply handle(Service& service, const Route& route, std::vector<std::string> path, const Request& request,
             std::int64_t now) {
    const bool isForm = headerOf(request, "content-type").starts_with("application/x-www-form-urlencoded");
    // A body that is no valid JSON becomes a discarded value instead of an exception; a form or an
    // empty body leaves `body` null.
    Call call{.service = service,
              .now = now,
              .path = std::move(path),
              .form = isForm ? formOf(request.body) : std::map<std::string, std::string>(),
              .body = isForm || request.body.empty() ? Json() : Json::parse(request.body, nullptr, false),
              .deviceId = headerOf(request, "x_deviceuuid")};
    Json reply;
    try {
        // Inside the `try`, so that wrong keys end in the same 401 as a login that fails in a
        // route's function.
        if (route.path.starts_with("secure/")) identify(call, request);
        reply = route.handle(call);
        if (reply.is_string()) return {.body = reply.get<std::string>(), .type = "text/html"};
        // An object or null takes the status. An array would throw here and end as an error reply
        // below.
        reply["status"] = "ok";
    } catch (const Refusal& refusal) {
        // No HTTP status is set, so a refusal goes out with 200.
        reply = refusal.reply;
    } catch (const WrongCredentials&) {
        return {.status = 401, .body = R"({"status":"error","message":"Who is it?"})"};
    } catch (const Json::exception& error) {
        reply = {{"status", "error"}, {"message", error.what()}};
    }
    // Invalid UTF-8 is replaced because `dump` would otherwise throw, and out here no `catch`
    // would take it.
    return {.body = reply.dump(-1, ' ', false, Json::error_handler_t::replace)};
}

const Route* routeTo(const std::string& method, const std::string& name) {
    for (const auto* routes :
         {&accountRoutes, &firstSyncRoutes, &exchangeRoutes, &peopleRoutes, &matchRoutes, &reportRoutes})
        for (const Route& route : *routes)
            if (route.method == method && route.path == name) return &route;
    return nullptr;
}

std::optional<Trouble> nextTrouble(Service& service, const std::string& name) {
    // Troubles of a name are used up in order, one by each request that has a route, whichever
    // device sends it.
    auto& waiting = service.troubles[name];
    if (waiting.empty()) return {};
    const Trouble next = waiting.front();
    waiting.pop_front();
    return next;
}

Json asked(const std::string& reason) {
    return {{"status", "error"}, {"reason", reason}, {"message", "This was asked for."}};
}

}  // namespace

const std::string& Call::segment(std::size_t index) const {
    if (index >= path.size()) refuse("The address is too short.");
    return path[index];
}

const std::string& Call::field(const std::string& name) const {
    // Static, because a reference to it is returned.
    static const std::string none;
    const auto known = form.find(name);
    return known == form.end() ? none : known->second;
}

void refuse(const std::string& message, Json more) {
    more["status"] = "error";
    if (!more.contains("userMessage")) more["message"] = message;
    throw Refusal{std::move(more)};
}

void Request::addHeader(std::string name, const std::string& value) {
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    headers[name] = value;
}

Reply answer(Service& service, const Request& request, std::int64_t nowMs) {
    std::vector<std::string> path;
    // The query is cut off first, and parts are decoded only after the split, so an escaped '/'
    // does not divide one. The leading '/' makes the first part empty: "/secure/fetchDevice/abc"
    // has "secure" in path[1], the name in path[2] and what `segment(0)` returns in path[3].
    for (const auto part : split(std::string_view(request.target).substr(0, request.target.find('?')), '/'))
        path.push_back(decoded(part));
    if (path.size() == 2 && path[1] == "animals_v1.zip" && !service.animals.empty())
        return {.body = service.animals, .type = "application/zip"};
    const Route* const route = path.size() < 3 ? nullptr : routeTo(request.method, path[1] + '/' + path[2]);
    if (!route) return {.status = 404, .body = R"({"status":"error","message":"There is no such page."})"};

    const auto trouble = nextTrouble(service, path[2]);
    // No trouble counts as `Late` here, since both go on to `handle`; the delay below is set only
    // if there is a trouble.
    switch (trouble ? trouble->kind : Trouble::Late) {
        case Trouble::Unauthorized:
            return {.status = 401, .body = asked("").dump()};
        case Trouble::BadGateway:
            return {.status = 502, .body = "<html>Bad gateway</html>"};
        case Trouble::Empty:
            return {};
        case Trouble::Noise:
            return {.body = "<html>Welcome to the hotel!</html>"};
        case Trouble::Refused:
            return {.body = asked(trouble->reason).dump()};
        // Returns before `handle`, so the request changes no records, whereas `Unheard` is carried
        // out and only then marked as lost.
        case Trouble::Lost:
            return {.isLost = true};
        case Trouble::Late:
        case Trouble::Unheard:
            break;
    }
    Reply reply = handle(service, *route, {path.begin() + 3, path.end()}, request, nowMs);
    if (trouble) reply.afterMs = trouble->ms;
    reply.isLost = trouble && trouble->kind == Trouble::Unheard;
    return reply;
}

}  // namespace standIn
