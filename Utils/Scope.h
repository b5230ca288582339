#pragma once

#include <functional>
#include <utility>

namespace Corvalenta::Utils
{
// Calls a function once, at `End` or at the latest in the destructor. Returned by functions whose effect lasts until
// the caller gives it up, such as a registration or a lock.
class [[nodiscard]] Scope
{
public:
    Scope() = default;
    explicit Scope(std::move_only_function<void()> end) : _end(std::move(end)) {}
    Scope(Scope&& other) noexcept : _end(std::exchange(other._end, nullptr)) {}
    Scope& operator=(Scope&& other) noexcept
    {
        if (this != &other)
        {
            End();
            _end = std::exchange(other._end, nullptr);
        }
        return *this;
    }
    ~Scope() { End(); }

    void End()
    {
        if (auto end = std::exchange(_end, nullptr))
        {
            end();
        }
    }

private:
    std::move_only_function<void()> _end;
};
}
