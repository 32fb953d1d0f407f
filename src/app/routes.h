#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;
class XLogicSet;
namespace ui {
class Node;
}

struct ChoiceItem {
    std::string text{}, detail{};
    bool selected = false;
    bool editable = false;  // it has buttons to edit and to delete it
};

// The screens that other modules open, each with what it must be told: `nav().go(route::SceneMenu{})`. A
// screen that only its own module opens keeps its route there.
//
// A route carries identifiers, not records: it outlives a suspend on the way back. Only a summary takes a
// record, which may be another archer's and not stored here. A field without a default is `Required<…>`.
namespace route {

struct SceneMenu {
    static constexpr std::string_view name = "sceneMenu";
};

struct SceneBrowserEvent {
    static constexpr std::string_view name = "sceneBrowserEvent";
    Required<Uuid> archer;
    std::optional<Uuid> event{}, round{};  // to be opened, and selected in it; none: as it was left
    bool refresh = false;                  // reads the list anew
};

struct SceneEditEnd {
    static constexpr std::string_view name = "sceneEditEnd";
    Required<Uuid> endSet;
    std::optional<Uuid> end{};  // none: the scene chooses
};

struct SceneSummaryRound {
    static constexpr std::string_view name = "sceneSummaryRound";
    Required<Ptr<XLogicRound>> round;
};

struct XDisplayShowImage {  // an overlay with one picture
    static constexpr std::string_view name = "XDisplayShowImage";
    std::optional<Uuid> media{};
    Required<double> width, height;
};

// Overlays give one answer, after they have hidden.
struct OverlayEditableChoice {  // items count from 0
    static constexpr std::string_view name = "overlayEditableChoice";
    std::string title{}, description{};
    std::string addLabel{};  // empty: no button adds an item
    bool canChoose = true;
    Required<std::function<std::vector<ChoiceItem>()>> items;  // asked again after each change
    std::function<void(int)> chosen{};
    std::function<void()> cancelled{};
    std::function<void(std::optional<int>, std::function<void()> saved)> edit{};  // none: a new one
    std::function<void(int, std::function<void(bool isDeleted)>)> remove{};
};

struct OverlayEndList {
    static constexpr std::string_view name = "overlayEndList";
    Required<Uuid> archer, endSet;
    Required<std::function<void(Uuid end)>> chosen;
    std::function<void()> cancelled{};
};

struct OverlayRoundSummary {
    static constexpr std::string_view name = "overlayRoundSummary";
    Required<Uuid> archer;
    Required<Ptr<XLogicRound>> round;
};

struct OverlayScrollingView {
    static constexpr std::string_view name = "overlayScrollingView";
    struct Host {  // what the content is told
        double maxWidth = 0;
        std::function<void()> okCallback{}, dismissCallback{}, recallSelfCallback{};
    };
    std::string title{}, titleImage{}, subtitle{};
    std::optional<Uuid> archer{};  // whose picture the header shows
    bool hideSubmit = false;
    Required<std::function<Ptr<ui::Node>(const Host&)>> content;
    std::function<void()> confirmed{}, dismissed{};
};

// Panels are the contents of a quick tab or a pop-up: `nav().panel(route, room)`.
struct XDWidgetEndSetConfig {
    static constexpr std::string_view name = "XDWidgetEndSetConfig";
    Required<Uuid> endSet;
    Required<std::function<void()>> toFace, toCard;  // change how its arrows are entered
};

struct XDWidgetSummaryEndSet {
    static constexpr std::string_view name = "XDWidgetSummaryEndSet";
    Required<Ptr<XLogicSet>> endSet;
    Required<Uuid> archer;
};

}  // namespace route
