#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

namespace ui {
class Node;
}

struct ChoiceItem {
    std::string text{}, detail{};
    bool selected = false;
    bool editable = false;  // it has buttons to edit and to delete it
};

namespace route {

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

}  // namespace route
