#pragma once

#include <cassert>
#include <cstdint>
#include <memory>
#include <ranges>
#include <vector>

namespace Corvalenta::Detail
{
// Stores records by id. A record keeps its address until it is removed.
template <class Record>
class Slots
{
public:
    using Id = decltype(Record::Id);

    // The number must be a new one: it tells the record from those that were in its slot before.
    Record& Add(std::uint32_t number)
    {
        if (_free.empty())
        {
            _free.push_back(static_cast<std::uint32_t>(_records.size()));
            _records.emplace_back();
        }
        const std::uint32_t slot = _free.back();
        _free.pop_back();
        _records[slot] = std::make_unique<Record>();
        _records[slot]->Id = {slot, number};
        return *_records[slot];
    }

    void Remove(Id id)
    {
        _records[id.Slot].reset();
        _free.push_back(id.Slot);
    }

    Record* Find(Id id) const
    {
        Record* record = id.Slot < _records.size() ? _records[id.Slot].get() : nullptr;
        return record && record->Id == id ? record : nullptr;
    }

    Record& Get(Id id) const
    {
        Record* record = Find(id);
        assert(record && "removed from the physics world, or never in it");
        return *record;
    }

    // All records, in an order that is the same in every run.
    auto All() const
    {
        return _records | std::views::filter([](const auto& record) { return record != nullptr; }) |
               std::views::transform([](const auto& record) -> Record& { return *record; });
    }

private:
    std::vector<std::unique_ptr<Record>> _records;
    std::vector<std::uint32_t> _free;
};
}
