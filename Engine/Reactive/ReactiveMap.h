#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"

#include <utility>
#include <vector>

namespace Corvalenta
{
// A map that reports its changes and keeps the order of insertion. It searches entry by entry, which is fast enough for
// the tens of entries that games keep.
template <class Key, class T>
class ReactiveMap
{
public:
    Event<Key, T> Added;
    Event<Key, T, T> Replaced; // key, old, new
    Event<Key, T> Removed;

    const ReadOnlyProperty<int>& Count() const { return _count; }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }

    // Null where there is no such key.
    const T* Find(const Key& key) const
    {
        const auto entry = FindEntry(key);
        return entry != _entries.end() ? &entry->second : nullptr;
    }
    bool Contains(const Key& key) const { return Find(key) != nullptr; }

    void Set(Key key, T value)
    {
        const auto entry = FindEntry(key);
        if (entry != _entries.end())
        {
            const T old = std::exchange(_entries[static_cast<std::size_t>(entry - _entries.begin())].second, value);
            Replaced.Raise(key, old, value);
            return;
        }
        _entries.emplace_back(key, value);
        Added.Raise(key, value);
        TellCount();
    }
    // False where there is no such key.
    bool Remove(const Key& key)
    {
        const auto entry = FindEntry(key);
        if (entry == _entries.end())
        {
            return false;
        }
        const std::pair<Key, T> removed = *entry;
        _entries.erase(entry);
        Removed.Raise(removed.first, removed.second);
        TellCount();
        return true;
    }

private:
    auto FindEntry(const Key& key) const
    {
        auto entry = _entries.begin();
        while (entry != _entries.end() && !(entry->first == key))
        {
            ++entry;
        }
        return entry;
    }
    void TellCount() { _count.Set(static_cast<int>(_entries.size())); }

    std::vector<std::pair<Key, T>> _entries;
    Property<int> _count;
};
}
