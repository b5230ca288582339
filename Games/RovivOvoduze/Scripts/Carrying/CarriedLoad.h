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
    Anything
};

std::string ToString(CarryableItemType type);

// What somebody has in his hands: things of one kind.
class CarriedLoad
{
public:
    int Count() const { return _count; }
    CarryableItemType Type() const { return _type; }

    // Both return how many it were. Trash ignores the capacity.
    int Add(int amount, CarryableItemType type, int capacity);
    int Remove(int amount, CarryableItemType type);

private:
    int _count = 0;
    CarryableItemType _type = CarryableItemType::Nothing;
};
}
