#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Pools/TweenChain.h"

#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class MeshRenderer;
class ParticleEmitter;
}

namespace Corvalenta::Legacy::SandBox
{
// Cells of the sandbox are (x, y, z) with z up. The lowest layer is z = 0.
inline constexpr Vector3Int NoCell{-1};
inline constexpr Vector3Int CellUp{0, 0, 1};

// A block of the sandbox, which covers one cell or several. The name of its template is its id. The visible part must
// be a node "Model" with a child "Model Rotator".
class Block final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _originalHealth = _health; }
    void OnStart() override;

    const std::string& Name() const { return GetNode().Name(); }
    // The part that buttons, stacks and signs show a copy of. It must not contain anything that runs by itself.
    Template<Node> Model() const { return Template<Node>(*GetNode().FindBelow("Model")); }
    Color GetColor() const;
    float IconScale() const;
    float StackScale() const { return _stackScale; }
    float Health() const { return _health; }
    // True if the block has been mined or erased, but is still visible while it disappears.
    bool IsDead() const { return _dead; }

    // The block's cell with the lowest x, y and z.
    Vector3Int Coordinates() const { return _coordinates; }
    const std::vector<Vector3Int>& SubCoordinates() const { return _subCoordinates; }
    void SetCoordinates(Vector3Int coordinates);
    bool Occupies(Vector3Int cell) const;
    // The block's movements, which are played one after the other.
    TweenChain& Moves() { return _moves; }
    void SetColliding(bool isColliding);

    // Also damages blocks that are `Indestructible`: the caller has to check that.
    void TakeDamage(float amount, const Node* attacker, bool collect);
    void AnimTakeDamage(const Node* attacker, bool animScale);
    void Die(bool collect);
    void DieWithDelay(double delay);
    void DieNoJump();
    void BreakIntoSmaller(const Node* attacker);
    // From now on the block no longer moves, collides or takes damage.
    void MarkDead();

    void GrowGreen(float speed);
    void RemoveGreen(bool instant);
    // Turns the node into a plain model in the size of an icon, without this component.
    void TurnIntoIcon();

    // For developers: each method puts a marker into every cell of a list.
    void showPlacementCells() const { ShowMarkers(_subCoordinates); }
    void showCheckedCoordinates() const { ShowMarkers(CheckedCoordinates); }
    void showCoordinatesToCHeck() const { ShowMarkers(CoordinatesToBeChecked); }

    // Properties of the block's material.
    Vector3Int Size{1};
    bool Immovable = false;
    bool Indestructible = false;
    bool Solid = false; // whether the block sinks in liquid
    bool Sand = false;
    bool Liquid = false;
    bool Soil = false;
    bool BlockGrassGrowth = false; // keeps the soil below from growing grass
    bool SpeedBoost = false;       // whether mining the block makes the digger faster
    bool EnemyGoal = false;
    std::string ConstructionID;

    // State that only the `BlockSimulation` uses.
    bool Moved = false;
    bool SetForRemoval = false; // the block will be merged with another one
    bool AwaitsGrowth = false;
    Vector3Int LastMove{0}; // previous cell minus current cell, with z = 0
    std::vector<Vector3Int> CheckedCoordinates;
    std::vector<Vector3Int> CoordinatesToBeChecked;

private:
    void Tilt(float degrees);
    void Vanish();
    void Collect();
    void ShowMarkers(const std::vector<Vector3Int>& cells) const;

    float _health = 1;
    float _minDamageScale = 0.6f;
    float _randomRotation = 0;
    float _damageRandomRotation = 0;
    float _menuScale = 0; // 0: depends on the block's size
    float _stackScale = 1;
    Template<Block> _blockToBreakInto;
    bool _breakToCascading = false;  // whether the pieces behave like sand
    bool _breakToDeadBlocks = false; // whether the player collects the pieces at once
    std::vector<Ref<MeshRenderer>> _rends;
    Ref<Node> _green;
    Ref<ParticleEmitter> _damageParticles;
    Template<Node> _testMarker;

    Vector3Int _coordinates{0};
    std::vector<Vector3Int> _subCoordinates;
    float _originalHealth = 1;
    bool _dead = false;
    bool _greenActive = false;
    bool _damageRotated = false;
    TweenChain _moves;
    TweenSlot _tween; // grows or shrinks the grass
    TweenSlot _rotTween;
};

// All kinds of blocks. The index in this list is the number of a kind.
struct GridPallette
{
    std::vector<Template<Block>> Blocks;

    void Fields(FieldVisitor& visit);
};

// All cells that a block of that size covers, sorted by x, then y, then z.
std::vector<Vector3Int> GetBlockSubCoordinates(Vector3Int coordinates, Vector3Int size);
// The index of the first block with that name, or 0 if there is none.
int GetArrayIndexByName(const std::vector<Template<Block>>& array, std::string_view name);
// The text of a cell for the log.
std::string CellText(Vector3Int cell);
}
