#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

enum class Timer : std::uint64_t { None };

// A token: what it stands for lasts as long as any copy of it.
using Hold = std::shared_ptr<void>;

// A member of every class that starts timers, listens to signals or waits for answers. All of these end with
// it, so none reaches a dead owner. Times are milliseconds. No timer runs inside the call that started it.
class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    ~Scope();

    Timer after(double ms, std::function<void()>);
    Timer afterOpen(double ms, std::function<void()>);  // not before the database is open
    // Calls `step` with each frame for so long, last of all with 1.
    Timer run(double ms, std::function<void(double zeroToOne)> step, std::function<void()> done = {});
    Timer eachFrame(std::function<void(double ms)>);  // with the time since the last frame
    void keep(Hold);

    // Wraps the handler of an answer that comes later. Once the scope has ended or been cleared, a call does
    // nothing, and returns false, 0 or an empty value.
    template <class Call>
    [[nodiscard]] auto guard(Call handler) {
        return Guarded<Call>{weak(), std::make_shared<Call>(std::move(handler))};
    }
    // Runs when the scope ends or is cleared, unless the returned `Hold` has been let go before.
    [[nodiscard]] Hold atEnd(std::function<void()>);
    std::weak_ptr<Scope> weak();  // expires when the scope ends or is cleared

    void cancel(Timer&);  // does nothing if it is over, or another scope's
    void pause(Timer);    // the time left stays the same
    void resume(Timer);
    void clear();

private:
    template <class Call>
    struct Guarded {
        template <class... Answer>
        std::invoke_result_t<Call&, Answer...> operator()(Answer&&... answer) const {
            const auto call = handler;  // the call may destroy this object
            bool isHeard = !owner.expired();
            if constexpr (requires { typename Call::result_type; }) isHeard &= bool(*call);  // may be empty
            if (isHeard) return (*call)(std::forward<Answer>(answer)...);
            return std::invoke_result_t<Call&, Answer...>();
        }
        std::weak_ptr<Scope> owner;
        std::shared_ptr<Call> handler;
    };

    std::vector<Hold> connections_;
    std::vector<std::weak_ptr<std::function<void()>>> endings_;
    std::shared_ptr<Scope> life_;
};

// Lasts as long as the app: for handlers that must run even if the screen that asked is gone. They touch no
// screen.
Scope& appScope();

// Sets what `afterOpen` waits for: `app` passes "the database is open".
void gate(std::function<bool()> isOpen);
