/*
 * Passes requests to exchanges made on first use; if they cannot be made, `send` answers with a
 * network error and the next one tries again.
 */
#include "platform/inside/sys/Http.h"

namespace sys {

void Http::send(Call call, const Request& request, std::function<void(const Reply&)> answer) {
    platform::Net* const net = exchanges_ ? nullptr : platform::Net::load();
    if (net) exchanges_ = net->exchanges();
    if (!exchanges_) return answer({.networkError = true});
    exchanges_->send(call, request, std::move(answer));
}

void Http::cancel(Call call) {
    if (exchanges_) exchanges_->cancel(call);
}

}  // namespace sys
