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
// A cell is (x, y, z) with z up; the floor layer is z = 0.
inline constexpr Vector3Int NoCell{-1};
inline constexpr Vector3Int CellUp{0, 0, 1};

// A cube of the sandbox, or several cells of one piece. It is known by the name of its template. What is seen of it is
// a node "Model" that holds a node "Model Rotator".
class Block final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _originalHealth = _health; }
    void OnStart() override;

    const std::string& Name() const { return GetNode().Name(); }
    // What buttons, stacks and signs copy: nothing of it goes on working there.
    Template<Node> Model() const { return Template<Node>(*GetNode().FindBelow("Model")); }
    Color GetColor() const;
    float IconScale() const;
    float StackScale() const { return _stackScale; }
    float Health() const { return _health; }
    // Mined or erased, but still on its way out.
    bool IsDead() const { return _dead; }

    // Its lowest cell on every axis.
    Vector3Int Coordinates() const { return _coordinates; }
    const std::vector<Vector3Int>& SubCoordinates() const { return _subCoordinates; }
    void SetCoordinates(Vector3Int coordinates);
    bool Occupies(Vector3Int cell) const;
    // Its moves play one after the other.
    TweenChain& Moves() { return _moves; }
    void SetColliding(bool isColliding);

    // Whether it is indestructible is for the attacker to ask.
    void TakeDamage(float amount, const Node* attacker, bool collect);
    void AnimTakeDamage(const Node* attacker, bool animScale);
    void Die(bool collect);
    void DieWithDelay(double delay);
    void DieNoJump();
    void BreakIntoSmaller(const Node* attacker);
    // It takes no more part in the game.
    void MarkDead();

    void GrowGreen(float speed);
    void RemoveGreen(bool instant);
    // Leaves a bare model of the size of an icon.
    void TurnIntoIcon();

    // For developers: a marker in each cell of a list.
    void showPlacementCells() const { ShowMarkers(_subCoordinates); }
    void showCheckedCoordinates() const { ShowMarkers(CheckedCoordinates); }
    void showCoordinatesToCHeck() const { ShowMarkers(CoordinatesToBeChecked); }

    // What it is made of.
    Vector3Int Size{1};
    bool Immovable = false;
    bool Indestructible = false;
    bool Solid = false; // sinks through liquid
    bool Sand = false;
    bool Liquid = false;
    bool Soil = false;
    bool BlockGrassGrowth = false; // of the soil below it
    bool SpeedBoost = false;       // mining it makes the digger faster
    bool EnemyGoal = false;
    std::string ConstructionID;

    // What the simulation notes.
    bool Moved = false;
    bool SetForRemoval = false; // promised to a merge
    bool AwaitsGrowth = false;
    Vector3Int LastMove{0}; // the previous cell minus the new one, without the height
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
    float _menuScale = 0; // 0: by its size
    float _stackScale = 1;
    Template<Block> _blockToBreakInto;
    bool _breakToCascading = false;  // the pieces are sand
    bool _breakToDeadBlocks = false; // the pieces are collected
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
    TweenSlot _tween; // of the grass
    TweenSlot _rotTween;
};

// The kinds of blocks. A kind's number is its place here.
struct GridPallette
{
    std::vector<Template<Block>> Blocks;

    void Fields(FieldVisitor& visit);
};

// The cells that a block of that size covers: x changes slowest, z fastest.
std::vector<Vector3Int> GetBlockSubCoordinates(Vector3Int coordinates, Vector3Int size);
// Of the first one with that name; also 0 where there is none.
int GetArrayIndexByName(const std::vector<Template<Block>>& array, std::string_view name);
// For the log.
std::string CellText(Vector3Int cell);
}
