#pragma once

#include "Application/Scripts/Items/IItemConfig.h"

#include <vector>

namespace Corvalenta::Application
{
class ItemConfig : public IItemConfig
{
public:
    void Fields(FieldVisitor& visit);

    ItemId Id() const override { return ItemId{_id}; }
    const AssetKey<Node>& Prefab() const override { return _prefab; }
    bool Interactable() const override { return _interactable; }
    const std::string& ItemName() const override { return _itemName; }
    const std::string& Description() const override { return _description; }

private:
    std::string _id;
    AssetKey<Node> _prefab;
    bool _interactable = false;
    std::string _itemName;
    std::string _description;
};

// The catalogue of all items. It holds keys instead of loaded configurations, so that one broken item does not make all
// others unavailable.
class ItemsResources
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<AssetKey<IItemConfig>>& ItemConfigs() const { return _itemConfigs; }

private:
    std::vector<AssetKey<IItemConfig>> _itemConfigs;
};
}
