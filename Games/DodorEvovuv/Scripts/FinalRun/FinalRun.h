#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Corvalenta
{
class Animator;
class VirtualCamera;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

// What lies between the finish line and the end of a level.
namespace Corvalenta::DodorEvovuv
{
class Block;
struct MonsterMemory;

// Builds the row of walls, each on a tile of its own, and puts the level's end behind them.
class FinalRun final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `count` is the health of all walls together.
    void Setup(int count, std::shared_ptr<MonsterMemory> monsters);
    int TotalHealth() const { return std::max(_totalCount, _minCount); }
    void Generate();
    void HideLastWallBanner();

    // Healths along the run: 1, 1, 2, 2, 3, ... until the total is spent, in ascending order.
    static std::vector<int> CalculateWalls(int total);

private:
    void AddWall(int index, int health, bool isLast, float z);

    Template<Block> _wallPrefab;
    Template<Node> _groundPrefab;
    Ref<Node> _end;
    Ref<Node> _runContainer;
    int _totalCount = 5;
    int _minCount = 5;

    std::shared_ptr<MonsterMemory> _monsters;
    Ref<Node> _lastWallBanner;
};

// Writes on its text how much power the walls of its level ask for.
class FinalRunGoal final : public Component
{
public:
    void OnStart() override;
};

// Marks the trigger of the finish line.
class FinalRunStartTrigger final : public Component
{
};

class LevelEndTrigger final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _effects->SetActive(false); }

    void ShowEffects() { _effects->SetActive(true); }

private:
    Ref<Node> _effects;
};

// Hidden until the level is won.
class EndPortal final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void PlayGoToHomeAnimation(Shared::ICameraController& cameraController);

private:
    Ref<Animator> _animator; // left out: that of the own node
    Ref<VirtualCamera> _camera;
};
}
