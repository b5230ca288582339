#pragma once

#include "Engine/Scene/Component.h"
#include "Games/RiruRazadav/Scripts/Config/RiruRazadavGameSettings.h"

#include <optional>

namespace Corvalenta::RiruRazadav
{
class Island;
class IslandCamera;
class LevelTasks;
class RiruRazadavEngine;
class RiruRazadavUI;

// Leads a newcomer: the marker of the level's steps, and the hints to wait for coins, to erase land, to make room for
// fields and to turn the island.
class FirstTimePrompts final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The engine has its level by then.
    void SetUp(RiruRazadavUI& ui, bool hideTutorial);
    // No step is in force before this.
    void AllowIndicator();
    // After each change of the price: one who has only land and cannot pay has nobody to earn for him.
    Task<> CheckForErasePromt();

    // After a tap that has missed the marker.
    void ShakeIndicator();

    // Only the marked cell can be built, and nothing erased.
    bool RestrictsBuilding() const { return _ftueStep && _ftueStep->CanOnlyBuildOnIndicator; }
    bool AllowsBuildingAt(Vector3Int cell) const
    {
        return !RestrictsBuilding() || _ftueStep->IndicatorCoordinates == cell;
    }

private:
    void CheckFtueStep();
    // Fields come by themselves, but only on free land that a villager can walk to. The hint takes its time.
    void CheckFreeLandHint();
    // The last of those that fit the task's progress and point at a free cell.
    std::optional<RiruRazadavLevelData::FtueStep> FindStep() const;
    // Any other would lock him in for good, since it may forbid everything else.
    bool CanBeFollowed(const RiruRazadavLevelData::FtueStep& step) const;
    bool MustEraseToBuild() const;
    Task<> CheckForCoinsAndShowFtueCursor();
    void ShowIndicator(Vector3Int cell);
    Task<> RotateTutorial();

    Ref<RiruRazadavEngine> _engine;
    Ref<Island> _island;
    Ref<LevelTasks> _tasks;
    Ref<IslandCamera> _camera;
    Ref<Node> _ftueIndicator;

    Ref<RiruRazadavUI> _ui;
    std::optional<RiruRazadavLevelData::FtueStep> _ftueStep;
    bool _hideTutorial = false;
    bool _showFtueIndicator = false;
    bool _rotateTutorialStarted = false;
};
}
