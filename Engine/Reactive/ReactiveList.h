#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"

#include <vector>

namespace Corvalenta
{
// A list that reports its changes. Each change first raises its event and then updates `Count`.
template <class T>
class ReactiveList
{
public:
    Event<int, T> Added;       // index, value
    Event<int, T, T> Replaced; // index, old, new
    Event<int, T> Removed;     // index, value
    // `Clear` raises this event once, and not `Removed` for each value.
    Event<> Cleared;

    const ReadOnlyProperty<int>& Count() const { return _count; }
    bool IsEmpty() const { return _values.empty(); }
    const T& operator[](int index) const { return _values.at(static_cast<std::size_t>(index)); }
    const std::vector<T>& Values() const { return _values; }
    auto begin() const { return _values.begin(); }
    auto end() const { return _values.end(); }

    void Add(T value) { Insert(static_cast<int>(_values.size()), std::move(value)); }
    void Insert(int index, T value)
    {
        _values.insert(_values.begin() + index, value);
        Added.Raise(index, value);
        TellCount();
    }
    void Set(int index, T value)
    {
        const T old = std::exchange(_values.at(static_cast<std::size_t>(index)), value);
        Replaced.Raise(index, old, value);
    }
    void RemoveAt(int index)
    {
        const T value = std::move(_values.at(static_cast<std::size_t>(index)));
        _values.erase(_values.begin() + index);
        Removed.Raise(index, value);
        TellCount();
    }
    // False where the list holds no such value.
    bool Remove(const T& value)
    {
        for (std::size_t i = 0; i < _values.size(); ++i)
        {
            if (_values[i] == value)
            {
                RemoveAt(static_cast<int>(i));
                return true;
            }
        }
        return false;
    }
    void Clear()
    {
        _values.clear();
        Cleared.Raise();
        TellCount();
    }

private:
    void TellCount() { _count.Set(static_cast<int>(_values.size())); }

    std::vector<T> _values;
    Property<int> _count;
};
}
