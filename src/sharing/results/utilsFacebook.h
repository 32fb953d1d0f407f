#pragma once

#include <functional>
#include <string>

#include "base/Scope.h"
#include "base/storage/files.h"

namespace sharing {

// One of them is called at the end of a post.
struct PostEnd {
    std::function<void()> success{}, failure{};
};

}  // namespace sharing

// Posts through the phone's own login to Facebook.
namespace utilsFacebook {

void postImage(Scope& owner, const std::string& message, const File& picture, sharing::PostEnd);
// Posts no picture, but a line `mention` and, if it isn't empty, a caption below the text.
void postAppMessage(Scope& owner, const std::string& message, const std::string& mention,
                    const std::string& caption, sharing::PostEnd);

}  // namespace utilsFacebook
