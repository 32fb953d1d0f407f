/*
 * Lets another program drive a Device through lines of JSON. Each line of the standard input is an
 * array of a name and its arguments; `call` looks the name up in the table `calls`, checks the
 * number of arguments and runs the entry, and `remote` writes the answer as JSON to the standard
 * output. One Device lives through the whole loop, so a call acts on the state that earlier ones
 * left. `call` itself throws on a malformed call, while `answerTo` turns exceptions into answers
 * with an "error".
 */
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/Run.h"
#include "platform/test/Device.h"

namespace test {

namespace {

// `call` checks `least` and `most` before it calls `run`, so an entry may index its required
// arguments without a test. The lambdas capture nothing, which lets them turn into plain function
// pointers.
struct Call {
    std::string_view name;
    std::size_t least, most;                               // arguments
    void (*run)(Device&, const Json& line, Json& answer);  // the line's arguments count from 1
};

// The type of `otherwise` decides how the argument is read: with 200. a given 150.5 stays whole,
// with 200 it would become 150. A null is not an omission; reading it as a number throws.
template <class T>
T optional(const Json& line, std::size_t index, T otherwise) {
    return index < line.size() ? line[index].get<T>() : otherwise;
}

// Reads two arguments in a row. The entry's `least` must cover both, as indexing a const array
// past its end is undefined.
ui::Point point(const Json& line, std::size_t index) {
    return {line[index], line[index + 1]};
}

template <class Value>
Value oneOf(const Json& word, std::initializer_list<std::pair<std::string_view, Value>> choices) {
    for (const auto& [name, value] : choices)
        if (word == name) return value;
    throw Error("no such choice: " + word.dump());
}

Json asJson(const ui::Rect& at) {
    return {{"x", at.x}, {"y", at.y}, {"w", at.w}, {"h", at.h}};
}

Json asJson(const Where& where) {
    // A name that is empty is sent as null, so the reader need not know that "" stands for none.
    const auto orNull = [](const std::string& text) { return text.empty() ? Json() : Json(text); };
    return {{"scene", orNull(where.scene)},
            {"overlay", orNull(where.overlay)},
            {"popups", where.popups},
            {"toast", orNull(where.toast)},
            {"busy", where.isBusy}};
}

Json asJson(const std::vector<Control>& controls) {
    Json list = Json::array();
    for (const Control& control : controls) {
        // The reference leads into `list` and is good only until the next element is added. Name
        // and hint join the place in one flat object.
        Json& entry = list.emplace_back(asJson(control.at));
        entry["name"] = control.name;
        if (!control.hint.empty()) entry["hint"] = control.hint;
    }
    return list;
}

constexpr Call calls[] = {
    {"start", 0, 0, [](Device&, const Json&, Json&) {}},  // does nothing: the device has started by itself
    {"suspend", 0, 0, [](Device& device, const Json&, Json&) { device.suspend(); }},
    {"resume", 0, 0, [](Device& device, const Json&, Json&) { device.resume(); }},
    {"restart", 0, 0, [](Device& device, const Json&, Json&) { device.restart(); }},
    {"kill", 0, 0, [](Device& device, const Json&, Json&) { device.kill(); }},
    {"settle", 0, 0, [](Device& device, const Json&, Json&) { device.settle(); }},
    {"advance", 1, 1, [](Device& device, const Json& line, Json&) { device.advance(line[1]); }},

    {"tap", 1, 2, [](Device& device, const Json& line, Json&) { device.tap(line[1], optional(line, 2, 1)); }},
    {"tapAt", 2, 3,
     [](Device& device, const Json& line, Json&) { device.tapAt(point(line, 1), optional(line, 3, 1)); }},
    {"drag", 4, 5,
     [](Device& device, const Json& line, Json&) {
         // Arguments 1 and 2 are the start, 3 and 4 the end: ["drag", 10, 20, 10, 300] goes from
         // (10, 20) to (10, 300) with the default of 200.
         device.drag(point(line, 1), point(line, 3), optional(line, 5, 200.));
     }},
    {"hold", 3, 3, [](Device& device, const Json& line, Json&) { device.hold(point(line, 1), line[3]); }},
    {"down", 2, 2, [](Device& device, const Json& line, Json&) { device.down(point(line, 1)); }},
    {"move", 2, 2, [](Device& device, const Json& line, Json&) { device.move(point(line, 1)); }},
    {"up", 0, 0, [](Device& device, const Json&, Json&) { device.up(); }},
    {"wheel", 3, 3, [](Device& device, const Json& line, Json&) { device.wheel(point(line, 1), line[3]); }},
    {"rest", 1, 1, [](Device& device, const Json& line, Json& answer) { answer = device.rest(line[1]); }},
    {"type", 1, 1, [](Device& device, const Json& line, Json&) { device.type(line[1]); }},
    {"key", 1, 1, [](Device& device, const Json& line, Json&) { device.key(line[1]); }},

    {"photo", 1, 1,
     [](Device& device, const Json& line, Json&) {
         // null is passed on as nullopt, but it has to be written: ["photo"] alone has too few
         // arguments.
         device.photo(line[1].is_null() ? std::nullopt : std::optional(line[1].get<std::string>()));
     }},
    {"camera", 1, 1, [](Device& device, const Json& line, Json&) { device.camera(line[1]); }},
    {"lose", 1, 1, [](Device& device, const Json& line, Json&) { device.lose(line[1]); }},
    {"keyRing", 1, 1,
     [](Device& device, const Json& line, Json&) {
         device.keyRing(oneOf<KeyRing>(
             line[1], {{"asks", KeyRing::Asks}, {"opens", KeyRing::Opens}, {"refuses", KeyRing::Refuses}}));
     }},
    {"web", 1, 1, [](Device& device, const Json& line, Json& answer) { answer = device.web(line[1]); }},

    {"share", 1, 1,
     [](Device& device, const Json& line, Json&) {
         device.share(oneOf<ShareEnd>(line[1], {{"done", ShareEnd::Done},
                                                {"cancelled", ShareEnd::Cancelled},
                                                {"unserved", ShareEnd::Unserved}}));
     }},
    {"social", 1, 1,
     [](Device& device, const Json& line, Json&) {
         device.social(oneOf<sys::SocialReply::End>(line[1], {{"ok", sys::SocialReply::Done},
                                                              {"error", sys::SocialReply::Failed},
                                                              {"abandoned", sys::SocialReply::Abandoned}}));
     }},

    {"alert", 0, 0,
     [](Device& device, const Json&, Json& answer) {
         // Without an alert the answer stays null, which tells it from an alert with empty texts.
         if (const auto alert = device.alert())
             answer = {{"title", alert->title}, {"text", alert->text}, {"buttons", alert->buttons}};
     }},
    {"answer", 1, 1, [](Device& device, const Json& line, Json&) { device.answer(line[1]); }},

    {"where", 0, 0, [](Device& device, const Json&, Json& answer) { answer = asJson(device.where()); }},
    {"controls", 0, 0, [](Device& device, const Json&, Json& answer) { answer = asJson(device.controls()); }},
    {"flaws", 0, 0, [](Device& device, const Json&, Json& answer) { answer = device.flaws(); }},
    {"texts", 0, 0, [](Device& device, const Json&, Json& answer) { answer = device.texts(); }},
    {"find", 1, 1,
     [](Device& device, const Json& line, Json& answer) {
         if (const auto at = device.find(line[1])) answer = asJson(*at);
     }},
    {"picture", 1, 1, [](Device& device, const Json& line, Json&) { device.picture(line[1]); }},
    {"log", 0, 1,
     [](Device& device, const Json& line, Json& answer) {
         answer = line.size() > 1 ? Json(device.newlyLogged(line[1])) : device.log();
     }},
    {"ended", 0, 0, [](Device& device, const Json&, Json& answer) { answer = device.ended(); }},
};

// A std::exception from parsing or from the call becomes the answer, so a bad line doesn't end the
// loop. An empty line is no JSON and gets an error too, which keeps one answer to each line.
Json answerTo(const std::string& text, Device& device) try {
    return call(device, Json::parse(text, nullptr, true, true));  // a comment may follow the call
} catch (const std::exception& e) {
    return {{"error", e.what()}};
}

}  // namespace

Json call(Device& device, const Json& line) {
    if (!line.is_array() || line.empty() || !line[0].is_string())
        throw Error(R"(a call looks like this: ["tap", "OK"])");
    const auto name = line[0].get<std::string>();
    const Call* call = std::ranges::find(calls, name, &Call::name);
    if (call == std::end(calls)) throw Error("there is no call \"" + name + '"');
    // The name doesn't count: ["tap", "OK", 2] has 2 arguments, the most that "tap" takes.
    const std::size_t count = line.size() - 1;
    if (count < call->least || count > call->most)
        throw Error("wrong number of arguments for \"" + name + "\": " + std::to_string(count));
    // Starts as null, and that is what the caller gets from an entry that sets no answer.
    Json answer;
    call->run(device, line, answer);
    return answer;
}

int remote(const StartOptions& options) {
    // The answers keep the standard output to themselves, whatever a library may print.
    std::FILE* const answers = fdopen(dup(STDOUT_FILENO), "w");
    if (!answers) throw Error("there is no standard output for the answers");
    // Must follow the `dup`, or the way to the real output would be lost, and precede the Device,
    // so that nothing printed while it starts gets among the answers.
    dup2(STDERR_FILENO, STDOUT_FILENO);

    Device device(options);
    device.start();
    for (std::string line; std::getline(std::cin, line);) {
        const std::string answer = jsonText(answerTo(line, device));
        // Flushed after every answer: a pipe is buffered, and a caller that waits for the answer
        // before it sends the next call would wait for ever.
        std::fprintf(answers, "%s\n", answer.c_str());
        std::fflush(answers);
    }
    // Calls that were answered with an error don't change the exit status; only `folderTrouble`
    // does.
    return folderTrouble() ? EXIT_FAILURE : EXIT_SUCCESS;
}

}  // namespace test
