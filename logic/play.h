#pragma once
#include "logic/time.h"

#include <coroutine>
#include <memory>
#include <type_traits>

// Something that is played tick by tick, written down as one function. What stands before its first co_await is done at
// once; the rest is played. It may be dropped at any time, also by what it plays itself.
class play {
public:
    struct promise_type;
    using handle = std::coroutine_handle<promise_type>;

    play() = default;
    explicit operator bool() const { return frame != nullptr; }
    bool operator()(tickTime dt);                // plays one tick; true when it is over

private:
    explicit play(handle h) : frame(h.address(), [](void* p) { handle::from_address(p).destroy(); }) {}
    std::shared_ptr<void> frame;
};

// co_await after{time}: goes on in the first tick after that time, this tick counted. With a play it also waits for the
// end of that play, and with a flag no longer than until the flag is set. Without a time: in the next tick.
struct after {
    tickTime nTime{};
    play* with = nullptr;
    const bool* pUnless = nullptr;
    bool await_ready() const noexcept { return false; }
    void await_suspend(play::handle h) const;
    void await_resume() const noexcept {}
};
// g++ 12 destroys the members of an awaited aggregate twice; there must be nothing to destroy.
static_assert(std::is_trivially_destructible_v<after>);
inline constexpr std::suspend_always begin;      // co_await begin: planned so far, played from here on
inline constexpr std::suspend_always nextTick;

struct play::promise_type {
    tickTime dt{};
    timer time;
    play* with = nullptr;
    const bool* pUnless = nullptr;

    play get_return_object() { return play(handle::from_promise(*this)); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { throw; }
    void pass() {
        time.advance(dt);
        if (with && (*with)(dt)) with = nullptr;
    }
};

inline void after::await_suspend(play::handle h) const {
    auto& p = h.promise();
    p.time = {nTime};
    p.with = with;
    p.pUnless = pUnless;
    p.pass();
}

inline bool play::operator()(tickTime dt) {
    const auto keep = frame;
    const auto h = handle::from_address(keep.get());
    auto& p = h.promise();
    if (h.done()) return true;
    p.dt = dt;
    if ((!p.time.isOver() || p.with) && !(p.pUnless && *p.pUnless)) {
        p.pass();
        return false;
    }
    p.time = {};
    p.with = nullptr;
    p.pUnless = nullptr;
    h.resume();
    return h.done();
}
