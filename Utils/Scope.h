#pragma once

#include <functional>
#include <utility>

namespace Corvalenta::Utils
{
// Undoes something once, when it is dropped: what registries return, and temporary states.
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
