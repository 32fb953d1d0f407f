#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

enum class Timer : std::uint64_t { None };

// A token: what it stands for lasts until its last copy is let go.
using Hold = std::shared_ptr<void>;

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
    void keep(Hold);

    // For an answer that comes later: it reaches the handler unless the scope has ended or been cleared
    // since. Else its result, if it has one, is empty: false, 0.
    template <class Call>
    [[nodiscard]] auto guard(Call handler) {
        return Guarded<Call>{weak(), std::make_shared<Call>(std::move(handler))};
    }
    // Called when the scope ends or is cleared, provided that the answer is still held by then.
    [[nodiscard]] Hold atEnd(std::function<void()>);
    std::weak_ptr<Scope> weak();  // expires likewise; a locked one does not keep the scope

    void cancel(Timer&);  // harmless when it is over, or another scope's
    void pause(Timer);    // keeps the rest of the time
    void resume(Timer);
    void clear();

private:
    template <class Call>
    struct Guarded {
        template <class... Answer>
        std::invoke_result_t<Call&, Answer...> operator()(Answer&&... answer) const {
            const auto call = handler;  // it may end whoever holds it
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

// Lasts as long as the app: for an answer that counts whoever has asked, and that touches no screen.
Scope& appScope();

// What `afterOpen` waits for; the app passes "the database is open".
void gate(std::function<bool()> isOpen);
