#pragma once

#include "Engine/Core/Object.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
class Container;

// Makes services that need arguments which only the caller knows. These come first in the constructor; the parameters
// after them are resolved at each call, by the container in which the factory is bound. Two services can need each
// other if one of them takes a factory of the other.
template <class T, class... Args>
class Factory
{
public:
    Owned<T> Create(Args... args) const { return _create(*_container, static_cast<Args&&>(args)...); }

private:
    friend class Container;
    using Creator = Owned<T> (*)(Container&, Args...);

    Factory(Container& container, Creator create) : _container(&container), _create(create) {}

    Container* _container;
    Creator _create;
};

// Functions that are looked up by an id, such as `FactoriesById<GameId, GameContext&()>`. Ids are compared with `==`.
template <class Id, class Signature>
class FactoriesById
{
public:
    using Function = std::function<Signature>;

    // If an id is added twice, its first function stays.
    void Add(Id id, Function create) { _entries.push_back({std::move(id), std::move(create)}); }

    // Null for an unknown id.
    const Function* Find(const Id& id) const
    {
        for (const Entry& entry : _entries)
        {
            if (entry.Key == id)
            {
                return &entry.Create;
            }
        }
        return nullptr;
    }

private:
    struct Entry
    {
        Id Key;
        Function Create;
    };

    std::vector<Entry> _entries;
};
}
