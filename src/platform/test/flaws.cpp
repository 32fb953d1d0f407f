#include "platform/test/flaws.h"

#include "platform/test/Survey.h"

namespace test {

std::vector<std::string> findFlaws() {
    std::vector<std::string> flaws;
    const ui::Survey survey;
    for (const auto& control : survey.listeners)
        if (const ui::Node* cover = ui::Survey::obstacle(control); cover && !control.node->name.empty())
            flaws.push_back('#' + control.node->name + " is wholly covered");
    return flaws;
}

}  // namespace test
