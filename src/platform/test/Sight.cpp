#include "platform/test/Sight.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/Group.h"
#include "platform/inside/Finger.h"
#include "platform/inside/measures.h"

namespace test {

namespace {

// From the stage's groups down to the object: which child it is each time.
std::vector<std::size_t> order(const ui::Node& node) {
    std::vector<std::size_t> path;
    const ui::Node* below = &node;
    for (const ui::Group* group = node.parent(); group; below = group, group = group->parent()) {
        const auto& children = group->children();
        path.push_back(std::find_if(children.begin(), children.end(),
                                    [&](const auto& child) { return child.get() == below; }) -
                       children.begin());
    }
    const auto groups = ui::Stage::get().groups();
    path.push_back(std::find(groups.begin(), groups.end(), below) - groups.begin());
    std::reverse(path.begin(), path.end());
    return path;
}

bool isWithin(const ui::Node& node, const ui::Node& group) {
    const ui::Node* above = &node;
    while (above && above != &group) above = above->parent();
    return above;
}

// What its clips and the screen leave of it; a group's own bounds hold all that it shows.
ui::Rect visiblePart(const ui::Node& node) {
    const ui::Area& area = ui::Stage::get().area();
    ui::Rect part = ui::common(node.stageBounds(), {area.left, area.top, area.width, area.height});
    for (const ui::Group* group = node.parent(); group; group = group->parent())
        if (group->parent()) part = ui::common(part, group->stageBounds());
    return part;
}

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

// Who would get a touch that is meant for it. A text and what takes its touches often lie in one group.
const ui::Node* obstacle(const Seen& seen, bool isText) {
    if (!ui::Finger::hears(*seen.node)) return &ui::Stage::get().top();
    const auto listening = ui::Finger::get().listening(ui::middle(seen.at));
    if (listening.empty()) return nullptr;
    const ui::Node& first = *listening.front();
    const ui::Node& whole = isText && seen.node->parent() ? *seen.node->parent() : *seen.node;
    const bool isBehind = order(first) < order(*seen.node);
    return isBehind || isWithin(first, whole) ? nullptr : &first;
}

}  // namespace

std::optional<Seen> see(const std::string& what) {
    if (what.empty() || what == "#") return {};
    if (what.starts_with('#')) {
        for (const ui::Node* node : named(what.substr(1)))
            if (const ui::Rect part = visiblePart(*node); part.w > 0 && part.h > 0) return Seen{node, part};
        return {};
    }
    const auto texts = ui::Stage::get().texts();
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
    if (!seen && !isText && !named(what.substr(1)).empty())
        throw Error("\"" + what + "\" is off the screen, or clipped away");
    if (!seen) throw Error("nothing on the screen is called \"" + what + '"');
    if (const ui::Node* front = obstacle(*seen, isText))
        throw Error("\"" + what + "\" is behind something that takes the touch" +
                    (front->name.empty() ? "" : ": #" + front->name));
    return ui::middle(seen->at);
}

ui::Point reachButton(const std::string& label) {
    const auto texts = ui::Stage::get().texts();
    const auto found =
        std::find_if(texts.rbegin(), texts.rend(), [&](const auto& text) {  // buttons lie below
            return text.text == label && isWithin(*text.node, ui::Stage::get().top());
        });
    if (found == texts.rend()) throw Error("the button \"" + label + "\" of the alert cannot be seen");
    return ui::middle(found->at);
}

}  // namespace test
