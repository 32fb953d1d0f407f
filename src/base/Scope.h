#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

enum class Timer : std::uint64_t { None };

// A member of whoever starts things: its end cancels what it started and ends its connections, so nothing
// reaches a dead owner. Times are milliseconds. Nothing runs inside the call that started it.
class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    ~Scope();

    Timer after(double ms, std::function<void()>);
    Timer afterOpen(double ms, std::function<void()>);  // also waits for the gate
    Timer run(double ms, std::function<void(double zeroToOne)> step, std::function<void()> done = {});
    Timer eachFrame(std::function<void(double ms)>);  // the time since the last frame
    void keep(std::shared_ptr<void> connection);

    // For an answer that comes later: it reaches the handler unless the scope has ended or been cleared
    // since.
    template <class Handler>
    [[nodiscard]] auto guard(Handler handler) {
        return [life = life(), handler = std::move(handler)](auto&&... answer) mutable {
            if constexpr (requires { typename Handler::result_type; })  // a `std::function` may be empty
                if (!handler) return;
            if (!life.expired()) handler(std::forward<decltype(answer)>(answer)...);
        };
    }

    void cancel(Timer&);  // harmless when it is over, or another scope's
    void pause(Timer);    // keeps the rest of the time
    void resume(Timer);
    void clear();

private:
    std::weak_ptr<void> life();

    std::vector<std::shared_ptr<void>> connections_;
    std::shared_ptr<void> life_;
};

// What `afterOpen` waits for; the app passes "the database is open".
void gate(std::function<bool()> isOpen);
