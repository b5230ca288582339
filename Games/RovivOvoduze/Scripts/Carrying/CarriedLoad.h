#pragma once

#include <string>

namespace Corvalenta::RovivOvoduze
{
enum class CarryableItemType
{
    Nothing,
    Burger,
    Trash,
    BurgerBox,
    Anything // for the trash can, which takes every kind
};

std::string ToString(CarryableItemType type);

// What a player or worker carries: any number of things of one kind.
class CarriedLoad
{
public:
    int Count() const { return _count; }
    CarryableItemType Type() const { return _type; }

    // `Add` and `Remove` return how many things were really added or removed. Trash ignores the capacity.
    int Add(int amount, CarryableItemType type, int capacity);
    int Remove(int amount, CarryableItemType type);

private:
    int _count = 0;
    CarryableItemType _type = CarryableItemType::Nothing;
};
}
