/*
 * Does the arithmetic of a load that holds one kind at a time: the first successful `Add` sets the
 * kind, which stays until `Remove` brings the count to zero.
 */
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"

#include <algorithm>
#include <array>

namespace Corvalenta::RovivOvoduze
{
std::string ToString(CarryableItemType type)
{
    constexpr std::array names{"Nothing", "Burger", "Trash", "BurgerBox", "Anything"};
    return names.at(static_cast<std::size_t>(type));
}

int CarriedLoad::Add(int amount, CarryableItemType type, int capacity)
{
    if (_type != CarryableItemType::Nothing && _type != type)
    {
        return 0;
    }
    // With 3 burgers carried and a capacity of 5, adding 4 takes 2. A capacity below the count
    // gives a negative number, which the next check turns into 0.
    const int taken = type == CarryableItemType::Trash ? amount : std::min(amount, capacity - _count);
    if (taken < 1)
    {
        return 0;
    }
    _count += taken;
    _type = type;
    return taken;
}

int CarriedLoad::Remove(int amount, CarryableItemType type)
{
    if (type != CarryableItemType::Anything && type != _type)
    {
        return 0;
    }
    const int given = std::min(amount, _count);
    _count -= given;
    if (_count == 0)
    {
        _type = CarryableItemType::Nothing;
    }
    return given;
}
}
