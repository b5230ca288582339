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
class WorldShape;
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

// The visible land of a cell. Its color depends on its distance from the player.
class Ground final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void PlayTween();

    // What may grow on the land. The `GridManager` chooses.
    const std::vector<Template<Node>>& Variations() const { return _variations; }
    void Grow(const Template<Node>& variation);
    // The variation that has grown on the land. An empty template if nothing has grown on the land.
    const Template<Node>& Grown() const { return _grown; }

private:
    Ref<ClipPlayer> _anim;
    Ref<MeshRenderer> _meshRend; // gets the mesh of a hexagon
    std::vector<Template<Node>> _variations;
    Ref<Node> _content; // parent of the chosen variation

    Template<Node> _grown;
};

// A cell of the island's grid: land, or water next to land. A cell of land on the shore offers to turn one neighbouring
// cell of water into land, for a price, unless other cells already offer that for all water beside it.
class Cell final : public Component
{
public:
    struct RequiredResource
    {
        ResourceType type = ResourceType::Wood; // makes no difference
        int amount = 0;                         // the price in units
        int filled = 0;                         // the units that have been paid

        float FilledShare() const { return static_cast<float>(filled) / static_cast<float>(amount); }

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;

    // The panel shows all required resources, but the player has to pay only the first one.
    RequiredResource& Price() { return _requiredResources.at(0); }
    const std::vector<RequiredResource>& RequiredResources() const { return _requiredResources; }
    Node& GetDepositPoint() const { return *_depositPoint; }
    // The middle of the arrow on the ground, where the player pays.
    Node& Arrow() const;
    Node& DepositIndicator() const { return *_depositIndicator; }
    // The panel with the cell's offer. Null without an offer, and once the offer has been paid.
    CellUI* GetCellUI() const { return _cellUI.Get(); }

    // Offers to fill the neighbour in that direction.
    void Offer(CellDirection direction);
    void AskForResources();
    // Fills the dial on the ground as far as the price has been paid.
    void ShowPayment();
    // Removes what is only there while the cell is water: the barrier that keeps the player from running into the sea.
    void EndWater() { _water->SetActive(false); }

    Vector3Int Coordinates{0};
    Vector3Int CellToFillCoodinates{0};
    Ref<Ground> Land;     // empty if the cell is water
    bool Tweened = false; // true if the cell does not move when a neighbour does

private:
    void SetUpCellUI();

    Template<CellUI> _cellUITemplate;
    Ref<Node> _depositPoint;
    Ref<Node> _depositIndicator;
    Ref<WorldShape> _depositDial;
    Ref<Node> _water;
    std::vector<RequiredResource> _requiredResources;
    Ref<CellUI> _cellUI;
};

// Starts the payment for its cell when the player enters its trigger.
class DepositPoint final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
};

// One required resource in the panel of a cell.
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

// The panel above the water that a cell offers to fill. Fades out as the player moves away, and where the edge of the
// window would cut it.
class CellUI final : public Component
{
public:
    // Returns where the bent world shows `position`, in pixels.
    static Vector2 GetCurvedPosition(Vector3 position);
    // For each axis, 1 if `a` is at most `x`, otherwise 0. Nothing in the game calls `GetCurvedPosition` or `Step`.
    static Vector3 Step(Vector3 a, Vector3 x) { return glm::step(a, x); }

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Setup(Cell& sourceCell);
    void Remove() { Destroy(GetNode()); }
    // The middle of the water that the cell offers to fill.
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
