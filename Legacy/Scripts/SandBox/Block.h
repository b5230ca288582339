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

    // A block without health left dies, or breaks into smaller ones. `collect` tells whether the player gets a block
    // that dies. Also damages blocks that are `Indestructible`: the caller has to check that.
    void TakeDamage(float amount, const Node* attacker, bool collect);
    // With `animScale`, the model also shrinks to the size that fits the block's health.
    void AnimTakeDamage(const Node* attacker, bool animScale);
    void Die(bool collect);
    // `DieWithDelay` and `DieNoJump` always give the block to the player.
    void DieWithDelay(double delay);
    void DieNoJump();
    void BreakIntoSmaller(const Node* attacker);
    // From now on the block no longer moves, collides or takes damage.
    void MarkDead();

    // Despite its name, `speed` is a duration: the grass grows for 3 * `speed` seconds.
    void GrowGreen(float speed);
    void RemoveGreen(bool instant);
    // Turns the node into a plain model in the size of an icon, without this component. Nothing in the game calls this.
    void TurnIntoIcon();

    // For developers: each method puts a marker into every cell of a list. Nothing in the game calls them.
    void showPlacementCells() const { ShowMarkers(_subCoordinates); }
    void showCheckedCoordinates() const { ShowMarkers(CheckedCoordinates); }
    void showCoordinatesToCHeck() const { ShowMarkers(CoordinatesToBeChecked); }

    // Properties of the block's material.
    Vector3Int Size{1};
    bool Immovable = false;
    bool Indestructible = false;
    bool Solid = false; // whether the block sinks in liquid
    bool Sand = false;  // whether the block slides down slopes
    bool Liquid = false;
    bool Soil = false;             // whether grass grows on the block; soil sinks in liquid too
    bool BlockGrassGrowth = false; // keeps the soil below from growing grass
    bool SpeedBoost = false;       // whether mining the block makes the digger faster
    bool EnemyGoal = false;        // whether monsters head for the block
    std::string ConstructionID;    // the building site that the block belongs to, if any

    // State of the `BlockSimulation` and its `BlockArray`.
    bool Moved = false;                             // in the present pass
    bool SetForRemoval = false;                     // the block will be merged with another one
    bool AwaitsGrowth = false;                      // its grass will be checked when nothing moves any more
    Vector3Int LastMove{0};                         // previous cell minus current cell, with z = 0
    std::vector<Vector3Int> CheckedCoordinates;     // cells that a search for a drop need not visit again
    std::vector<Vector3Int> CoordinatesToBeChecked; // the cells that were too many for a search

private:
    void Tilt(float maxDegrees);
    void Vanish();
    void Collect();
    void ShowMarkers(const std::vector<Vector3Int>& cells) const;

    float _health = 1;
    float _minDamageScale = 0.6f;    // scale of the model when no health is left
    float _randomRotation = 0;       // how far the block may be tilted at the start, in degrees about each axis
    float _damageRandomRotation = 0; // how far the first blow may tilt the block
    float _menuScale = 0;            // scale on buttons and signs; 0: depends on the block's size
    float _stackScale = 1;           // scale in the backpack, relative to other blocks
    Template<Block> _blockToBreakInto;
    bool _breakToCascading = false;        // whether the pieces behave like sand
    bool _breakToDeadBlocks = false;       // whether the player collects the pieces at once
    std::vector<Ref<MeshRenderer>> _rends; // the first one gives the block's color
    Ref<Node> _green;
    Ref<ParticleEmitter> _damageParticles;
    Template<Node> _testMarker;

    Vector3Int _coordinates{0};
    std::vector<Vector3Int> _subCoordinates;
    float _originalHealth = 1;
    bool _dead = false;
    bool _greenActive = false;   // false as soon as the grass begins to shrink
    bool _damageRotated = false; // true from the first blow on
    TweenChain _moves;
    TweenSlot _tween; // grows or shrinks the grass
    TweenSlot _rotTween;
};

// The kinds of blocks that the player can own. The index in this list is the number of a kind.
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
