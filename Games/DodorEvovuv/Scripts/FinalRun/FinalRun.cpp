/*
 * Splits a total health into walls, lines them up with a piece of ground under each, and moves the
 * level's end behind the last. `Setup` only stores the numbers and the monster memory, so it must
 * run before `Generate`, which passes them on to the walls. The goal sign reads the same
 * `TotalHealth` that the walls are built from, so the two agree as long as `Setup` has run before
 * the sign starts.
 */
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalBlockMonster.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
COMPONENT(FinalRun, Component, _wallPrefab, _groundPrefab, _end, _runContainer, _totalCount, _minCount)

void FinalRun::Setup(int count, std::shared_ptr<MonsterMemory> monsters)
{
    _totalCount = count;
    _monsters = std::move(monsters);
}

std::vector<int> FinalRun::CalculateWalls(int total)
{
    std::vector<int> walls;
    for (int k = 1; total > 0; ++k)
    {
        // A total of 7 gives 1, 1, 2, 2 and then only 1, since no more than the rest is taken.
        walls.push_back(std::min((k + 1) / 2, total));
        total -= walls.back();
    }
    // The last wall may get a small rest, so sorting is what keeps the walls ascending: 7 ends as
    // 1, 1, 1, 2, 2.
    std::ranges::sort(walls);
    return walls;
}

void FinalRun::Generate()
{
    // Clearing the container first lets `Generate` run again without doubling the track.
    Utils::DestroyChildren(*_runContainer);
    const float wallLength = RendererBounds(*_groundPrefab, Search::All).Size().z;
    const std::vector<int> walls = CalculateWalls(TotalHealth());
    const int count = static_cast<int>(walls.size());
    for (int i = 0; i < count; ++i)
    {
        // Each wall stands in the middle of its stretch: with a length of 10 they are at 5, 15,
        // 25, and the end is at 30.
        AddWall(i, walls[i], i == count - 1, wallLength * (static_cast<float>(i) + 0.5f));
    }
    _end->SetPosition(_runContainer->Position() + Axis::Forward * (wallLength * static_cast<float>(count)));
}

void FinalRun::HideLastWallBanner()
{
    if (_lastWallBanner)
    {
        _lastWallBanner->SetActive(false);
    }
}

void FinalRun::AddWall(int index, int health, bool isLast, float z)
{
    const Pose place = _runContainer->WorldPose() * Pose{{0, 0, z}};
    _groundPrefab.Instantiate(*_runContainer, place).SetName(fmt::format("{0} - Ground", index));
    Block& wall = _wallPrefab.Instantiate(*_runContainer, place);
    wall.GetNode().SetName(fmt::format("{0} - Wall: {1}hp", index, health));
    wall.SetHealth(health);
    // Only the last wall shows its banner, and a prefab without one is accepted.
    if (Node* const banner = isLast ? wall.GetNode().FindBelow("Text/Banner") : nullptr)
    {
        banner->SetActive(true);
        _lastWallBanner = banner;
    }
    if (auto* const monster = wall.Get<FinalBlockMonster>())
    {
        monster->SetMemory(_monsters);
        monster->SetDistance(static_cast<float>(index));
    }
}

REGISTER(FinalRunGoal)

void FinalRunGoal::OnStart()
{
    if (const auto* const finalRun = FindInScenes<FinalRun>(Search::Active))
    {
        Get<WorldText>()->SetText(std::to_string(finalRun->TotalHealth()));
    }
}

REGISTER(FinalRunStartTrigger)

COMPONENT(LevelEndTrigger, Component, _effects)

COMPONENT(EndPortal, Component, Optional(_animator), _camera)

void EndPortal::OnCreated()
{
    // An animator set in the scene takes precedence over the one on this node.
    if (!_animator)
    {
        _animator = Get<Animator>();
    }
}

void EndPortal::PlayGoToHomeAnimation(Shared::ICameraController& cameraController)
{
    _animator->SetTrigger("Portal");
    cameraController.ApplyCamera(*_camera);
}
}
