#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Task.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// Listeners in the order of their registration; one may be listed twice. One that is removed before its turn is not
// told, nor is one that is an `Object` and has ended.
template <class T>
class ListenerList
{
public:
    void Add(T& listener)
    {
        std::erase_if(_entries, [](const auto& entry) { return !entry->IsListening(); });
        _entries.push_back(std::make_shared<Entry>(&listener, dynamic_cast<Object*>(&listener)));
    }

    // The first time that it is listed.
    void Remove(T& listener)
    {
        const auto isIt = [&](const auto& entry) { return entry->IsListening() && entry->Listener == &listener; };
        if (const auto found = std::ranges::find_if(_entries, isIt); found != _entries.end())
        {
            (*found)->Listener = nullptr;
            _entries.erase(found);
        }
    }

    void Clear()
    {
        for (const auto& entry : std::exchange(_entries, {}))
        {
            entry->Listener = nullptr;
        }
    }

    template <class Call>
    void Tell(Call call) const
    {
        for (const auto& entry : Entries{_entries})
        {
            if (entry->IsListening())
            {
                call(*entry->Listener);
            }
        }
    }

    // Waits for each before the next is told. A failure ends it; a listener that ends while it is told does not.
    template <class Call>
    Task<> TellInTurn(Call call, CancellationToken ct) const
    {
        for (const auto& entry : Entries{_entries})
        {
            try
            {
                co_await (entry->IsListening() ? call(*entry->Listener) : Task<>{});
            }
            catch (const Cancelled&)
            {
                // Either that listener has ended, or all of this has.
            }
            ct.ThrowIfCancelled();
        }
    }

private:
    struct Entry
    {
        Entry(T* listener, Object* object) : Listener(listener), Life(object) {}

        bool IsListening() const { return Listener && Life.State() != RefState::Destroyed; }

        T* Listener;
        Ref<Object> Life;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    Entries _entries;
};
}
