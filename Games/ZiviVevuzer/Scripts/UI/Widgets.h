#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

namespace Corvalenta
{
class Button;
class Image;
class ModelView;
class Text;
}

// The small parts that the lists of the screen are made of. Their callers give levels from 0, and the player sees them
// from 1.
namespace Corvalenta::ZiviVevuzer
{
class IZiviVevuzerEngine;

// "Quarry Lv. 2"
std::string NameWithLevel(const ZiviVevuzerBlock& kind, int level);

// Shows an amount of a resource: a price, a stock or a requirement.
class ZiviVevuzerResourceUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const ResourceAmount& resourceAmount);
    // Shows the required amount beside the amount that the player has.
    void SetupRequirement(const ResourceAmount& resourceAmount, const IZiviVevuzerEngine& engine);
    void SetAffortState(bool canAfford);

    const ResourceType& GetResourceType() const { return *_resourceType; }
    Node& FlyingResourceTarget() const { return _flyingResourceTarget ? *_flyingResourceTarget : GetNode(); }

private:
    Ref<Text> _resourceAmountText;
    Ref<Image> _resourceIcon;
    Ref<Node> _flyingResourceTarget;
    Ref<Node> _sufficentIcon;
    Ref<Node> _insufficentIcon;

    Asset<ResourceType> _resourceType;
};

// Shows the model of a kind with a line of text.
class ZiviVevuzerBuildingIcon final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const ZiviVevuzerBlock& kind, int level, int amount, bool showLevel, bool hasSufficentBuilding);

private:
    Ref<Text> _nameText;
    Ref<ModelView> _iconParent;
    Ref<Node> _sufficentIcon;
    Ref<Node> _insufficentIcon;
};

// The buttons that send villagers into a generator and take them out.
class ZiviVevuzerVillagerAssignmentUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Setup(const ZiviVevuzerBlock& block, bool showBuildingIcon, int level);
    // After this the buttons do nothing until the next `Setup`.
    void Release() { _production = nullptr; }
    void UpdateUI();

    Event<> Updated;

private:
    void OnAddVillagerButtonPressed();
    void OnRemoveVillagerButtonPressed();

    Ref<Text> _buildingName;
    Ref<Text> _villagerCount;
    Ref<Button> _addVillagerButton;
    Ref<Button> _removeVillagerButton;
    Ref<ZiviVevuzerBuildingIcon> _buildingIcon;
    Ref<Image> _resourceIcon;
    Ref<Text> _resourceText;
    Ref<Node> _villagerIconsParent;
    Template<Image> _villagerIconPrefab;
    Color _assignedVillagerColor = Color::White;
    Color _unAssignedVillagerColor{1, 0, 0, 1};

    Ref<BlockProduction> _production;
    std::vector<Ref<Image>> _villagerIcons;
};
}
