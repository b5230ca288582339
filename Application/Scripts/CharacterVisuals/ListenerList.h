#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Task.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// Calls listeners in the order in which they were added. One that was added twice is called twice. Listeners may be
// removed during a call, and those that derive from `Object` also destroyed; they are skipped then.
template <class T>
class ListenerList
{
public:
    void Add(T& listener)
    {
        std::erase_if(_entries, [](const auto& entry) { return !entry->IsListening(); });
        _entries.push_back(std::make_shared<Entry>(&listener, dynamic_cast<Object*>(&listener)));
    }

    // If the listener was added several times, removes the first entry only.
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

    // Calls one listener after another, and waits for each. An exception of a listener ends the call; a listener that
    // is destroyed while it works does not.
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
                // Either this listener was destroyed, or `ct` was cancelled. The next line finds out.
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
