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

// This file holds the track from the finish line on, and the sign at the start that says how much power it takes.
namespace Corvalenta::DodorEvovuv
{
class Block;
struct MonsterMemory;

// Builds the row of walls behind the finish line, and moves the level's end behind them.
class FinalRun final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `count` is the health of all walls together.
    void Setup(int count, std::shared_ptr<MonsterMemory> monsters);
    int TotalHealth() const { return std::max(_totalCount, _minCount); }
    void Generate();
    void HideLastWallBanner();

    // The health of each wall: 1, 1, 2, 2, 3, and so on until `total` is spent, sorted in ascending order.
    static std::vector<int> CalculateWalls(int total);

private:
    void AddWall(int index, int health, bool isLast, float z);

    Template<Block> _wallPrefab;
    Template<Node> _groundPrefab;
    Ref<Node> _end;
    Ref<Node> _runContainer;
    int _totalCount = 5; // the health of all walls together
    int _minCount = 5;   // the least that this may be

    std::shared_ptr<MonsterMemory> _monsters;
    Ref<Node> _lastWallBanner;
};

// Shows on the text of its node how much power the walls of the level require.
class FinalRunGoal final : public Component
{
public:
    void OnStart() override;
};

// Marks the trigger of the finish line.
class FinalRunStartTrigger final : public Component
{
};

// The trigger behind the last wall, where the level ends. Its effects are hidden until a runner gets there.
class LevelEndTrigger final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _effects->SetActive(false); }

    void ShowEffects() { _effects->SetActive(true); }

private:
    Ref<Node> _effects;
};

// The portal at the end of the level, which is hidden until the level is won.
class EndPortal final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The game never calls this, because the home button of the screen after a level is always disabled.
    void PlayGoToHomeAnimation(Shared::ICameraController& cameraController);

private:
    Ref<Animator> _animator; // optional; if empty, the animator on the same node is used
    Ref<VirtualCamera> _camera;
};
}
