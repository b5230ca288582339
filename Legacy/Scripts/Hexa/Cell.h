#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"

#include <vector>

namespace Corvalenta
{
class ClipPlayer;
class Collider;
class MeshRenderer;
class Text;
}

namespace Corvalenta::Legacy::Hexa
{
class CellUI;

enum class ResourceType : std::int32_t
{
    Wood,
    Stone,
    Gem,
};

// A piece of land. It is the paler the nearer the player is.
class Ground final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void PlayTween();

private:
    Ref<ClipPlayer> _anim;
    Ref<MeshRenderer> _meshRend; // is given the shape of a hexagon
};

// A place of the grid: land, or the water next to it. Land on the shore offers to fill one cell of water.
class Cell final : public Component
{
public:
    struct RequiredResource
    {
        ResourceType type = ResourceType::Wood;
        int amount = 0;
        int filled = 0;

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;

    // All are shown, but only the first is paid.
    RequiredResource& Price() { return _requiredResources.at(0); }
    const std::vector<RequiredResource>& RequiredResources() const { return _requiredResources; }
    Node& GetDepositPoint() const { return *_depositPoint; }
    Node& DepositIndicator() const { return *_depositIndicator; }
    // Null without an offer, and from the moment that it is paid.
    CellUI* GetCellUI() const { return _cellUI.Get(); }

    void Offer(CellDirection direction);
    void AskForResources();

    Vector3Int Coordinates{0};
    Vector3Int CellToFillCoodinates{0};
    Ref<Ground> Land;     // empty: water
    bool Tweened = false; // it does not wobble with its neighbours

private:
    void SetUpCellUI();

    Template<CellUI> _cellUITemplate;
    Ref<Node> _depositPoint;
    Ref<Node> _depositIndicator;
    std::vector<RequiredResource> _requiredResources;
    Ref<CellUI> _cellUI;
};

// Whatever enters its trigger starts a payment.
class DepositPoint final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
};

// A row of a cell's panel.
class RequirementUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show(Cell& cell, std::size_t index);
    void UpdateUI();

private:
    Ref<Text> _requiredAmountText;
    Ref<Cell> _cell;
    std::size_t _index = 0;
};

// The panel over the water that a cell offers to fill. It fades as the player goes away.
class CellUI final : public Component
{
public:
    // In pixels of the screen.
    static Vector2 GetCurvedPosition(Vector3 position);
    // For each axis 1 where `a` is at most `x`, otherwise 0.
    static Vector3 Step(Vector3 a, Vector3 x) { return glm::step(a, x); }

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Setup(Cell& sourceCell);
    void Remove() { Destroy(GetNode()); }
    Vector3 WorldPos() const { return _worldPos; }
    RequirementUI& FirstRow() const { return *_requirementUIs.at(0); }

private:
    Template<RequirementUI> _row;
    Ref<Node> _resourceListTransform;
    std::vector<Ref<RequirementUI>> _requirementUIs;
    Ref<Cell> _cell;
    Vector3 _worldPos{0};
};
}
