/*
 * Finds things on the stage by name or text and works out where a finger must go to reach them.
 * `see` looks a thing up, and `reach` builds on it: it turns the place into a point, or throws
 * when something else would get the touch. `reachableControls` goes the other way, from what
 * listens to touches back to a name that `see` could look up. Nothing is kept between calls: each
 * one reads the stage as it is at that moment, so a result is stale once the program has moved on.
 */
#include "platform/test/Sight.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>

#include "base/Error.h"
#include "platform/Group.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/measures.h"
#include "platform/inside/sys/Outside.h"
#include "platform/scenes.h"
#include "platform/test/inside/Survey.h"

namespace test {

namespace {

// Collects matches front to back: children are walked from last to first, since later ones lie in
// front, and a group comes after all that it holds. A hidden or wholly transparent node ends the
// walk there, so nothing inside it is found either.
void findNamed(const std::string& name, const ui::Node& node, std::vector<const ui::Node*>& found) {
    if (!node.visible() || node.get(ui::Prop::Alpha) == 0) return;
    if (const auto* group = dynamic_cast<const ui::Group*>(&node))
        for (auto child = group->children().rbegin(); child != group->children().rend(); ++child)
            findNamed(name, **child, found);
    if (node.name == name) found.push_back(&node);
}

std::vector<const ui::Node*> named(const std::string& name) {  // front to back
    std::vector<const ui::Node*> found;
    const auto groups = ui::Stage::get().groups();
    for (auto group = groups.rbegin(); group != groups.rend(); ++group) findNamed(name, **group, found);
    return found;
}

// What would take a touch that is meant for it; nullptr: nothing. A text and what takes its touches often lie
// in one group.
const ui::Node* obstacle(const Seen& seen, bool isText) {
    // When `hears` says no, the stage's top is given as the obstacle, whatever lies at that point.
    if (!ui::Finger::hears(*seen.node)) return &ui::Stage::get().top();
    const auto listening = ui::Finger::get().listening(ui::middle(seen.at));
    if (listening.empty()) return nullptr;
    const ui::Node& first = *listening.front();
    // For a text the whole parent group counts as the target, so a label beside the area that
    // listens is still reachable. A named node has to take the touch itself or through something
    // inside it.
    const ui::Node& whole = isText && seen.node->parent() ? *seen.node->parent() : *seen.node;
    return isBehind(first, *seen.node) || isWithin(first, whole) ? nullptr : &first;
}

std::string classOf(const ui::Node& node) {
    // The demangled name is allocated with malloc, so it is released with `free` and not with
    // `delete`. `typeid` on a reference gives the class the node really has, not `ui::Node`.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), &std::free);
    return name.get();
}

// What `tap` takes for it: its own name, else a text on it, or the name of a group around it.
std::string nameOf(const ui::Node& control, const std::vector<ui::Written>& texts) {
    if (!control.name.empty()) return '#' + control.name;
    // A text or a group name is offered only if a touch in its middle ends at this very control,
    // because `reach` aims at the middle too.
    const auto leadsToIt = [&](const ui::Rect& at) {
        return ui::Survey::frontListener(ui::middle(at)) == &control;
    };
    for (const ui::Written& text : texts)
        if (isWithin(*text.node, *control.parent()) && leadsToIt(text.at)) return text.text;
    // Stops at a group with fewer than two ancestors, so the names of the outermost two levels are
    // not offered for a single control.
    for (const ui::Node* group = control.parent(); group->parent() && group->parent()->parent();
         group = group->parent())
        if (!group->name.empty() && leadsToIt(ui::visiblePart(*group))) return '#' + group->name;
    return {};
}

}  // namespace

// Goes depth first and takes the first child that yields words; a group's own texts count only
// when no child has any. Visibility is not looked at.
std::string firstWords(const ui::Node& node) {
    if (const auto* group = dynamic_cast<const ui::Group*>(&node))
        for (const ui::NodeRef& child : group->children())
            if (std::string words = firstWords(*child); !words.empty()) return words;
    const std::vector<ui::Written> texts = ui::Survey::textsOf(node);
    return texts.empty() ? "" : texts.front().text;
}

std::optional<Seen> see(const std::string& what) {
    // An empty search would be found in every text, and a bare "#" would match every node without
    // a name.
    if (what.empty() || what == "#") return {};
    if (what.starts_with('#')) {
        // Several nodes may share a name. The frontmost with some part on show wins, so one that
        // is scrolled away does not hide another that can be seen.
        for (const ui::Node* node : named(what.substr(1)))
            if (const ui::Rect part = ui::visiblePart(*node); part.w > 0 && part.h > 0)
                return Seen{node, part};
        return {};
    }
    const auto texts = ui::Stage::get().texts();
    // Whole matches are tried over all texts before partial ones: "OK" finds a button "OK" even if
    // "LOOK" comes earlier in the list.
    auto found =
        std::find_if(texts.begin(), texts.end(), [&](const auto& text) { return text.text == what; });
    if (found == texts.end())
        found = std::find_if(texts.begin(), texts.end(),
                             [&](const auto& text) { return text.text.find(what) != std::string::npos; });
    return found == texts.end() ? std::nullopt : std::optional(Seen{found->node, found->at});
}

ui::Point reach(const std::string& what) {
    const bool isText = !what.starts_with('#');
    const std::optional<Seen> seen = see(what);
    // Asks `named` again only to choose the message: the name exists, but `see` found no visible
    // part of it.
    if (!seen && !isText && !named(what.substr(1)).empty())
        throw Error("\"" + what + "\" is off the screen, or clipped away");
    if (!seen) throw Error("nothing on the screen is called \"" + what + '"');
    if (const ui::Node* front = obstacle(*seen, isText))
        throw Error("\"" + what + "\" is behind something that takes the touch" +
                    (front->name.empty() ? "" : ": #" + front->name));
    return ui::middle(seen->at);
}

ui::Point reachButton(const std::string& label) {
    // Searches from the end of the list and only within the stage's top, so a message that has the
    // same words as the button does not win. Unlike `reach`, it does not ask what would take the
    // touch.
    const auto texts = ui::Stage::get().texts();
    const auto found =
        std::find_if(texts.rbegin(), texts.rend(), [&](const auto& text) {  // buttons lie below
            return text.text == label && isWithin(*text.node, ui::Stage::get().top());
        });
    if (found == texts.rend()) throw Error("the button \"" + label + "\" of the alert cannot be seen");
    return ui::middle(found->at);
}

Where whereabouts() {
    const auto nameOf = [](const ui::Scene* scene) { return scene ? scene->view->name : ""; };
    Where where{.scene = nameOf(ui::scenes().current()),
                .overlay = nameOf(ui::scenes().overlay()),
                .popups = {},
                .toast = firstWords(ui::layer(ui::Layer::Toast)),
                .isBusy = isBusy()};
    // Keeps the order of the layer's children. A pop-up without a name is told by its class, so
    // that no entry is left blank.
    for (const ui::NodeRef& popup : ui::layer(ui::Layer::Popup).children())
        where.popups.push_back(popup->name.empty() ? classOf(*popup) : popup->name);
    return where;
}

bool isBusy() {
    return sys::Outside::get().isBusy() || !ui::layer(ui::Layer::Splash).children().empty();
}

std::vector<Control> reachableControls() {
    // Read once for the whole list, as each call of `nameOf` searches the same texts.
    const std::vector<ui::Written> texts = ui::Stage::get().texts();
    const ui::Survey survey(ui::Survey::Depth::Controls);
    std::vector<Control> controls;
    // The survey lists back to front, so it is walked in reverse. Its `obstacle` accepts a control
    // if one of many points on it is free, whereas `reach` tests just the middle.
    for (auto one = survey.controls.rbegin(); one != survey.controls.rend(); ++one)
        if (!ui::Survey::obstacle(*one)) {
            const ui::Node* const named = ui::Hint::withHint(*one->node);
            controls.push_back({nameOf(*one->node, texts), one->seen, named ? named->hint : ""});
        }
    return controls;
}

}  // namespace test
