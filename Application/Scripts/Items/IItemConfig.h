#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// A decoration that the player can own, and place at home.
class IItemConfig
{
public:
    virtual ItemId Id() const = 0;
    virtual const AssetKey<Node>& Prefab() const = 0;
    // Whether the player's character can use the item, such as sit on a chair. The home then shows a button for it.
    virtual bool Interactable() const = 0;
    virtual const std::string& ItemName() const = 0;
    virtual const std::string& Description() const = 0;

protected:
    ~IItemConfig() = default;
};
}
