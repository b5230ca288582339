#pragma once

#include "Engine/Core/Object.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
class Container;

// Makes services with arguments of the moment. They come first in the constructor; what follows them is resolved by the
// container in which the factory is bound, at each call. That is also how two services can need each other.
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

// Functions picked by an id, as the id itself compares: `FactoriesById<GameId, GameContext&()>`.
template <class Id, class Signature>
class FactoriesById
{
public:
    using Function = std::function<Signature>;

    // The first of equal ids counts.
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
