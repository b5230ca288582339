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

// Helps newcomers: shows the markers of the level's first steps, and hints to wait for coins, to erase land, to leave
// room for fields and to turn the island.
class FirstTimePrompts final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The engine must have chosen its level before this call.
    void SetUp(RiruRazadavUI& ui, bool hideTutorial);
    // Before this call no marker is shown, and building is not restricted.
    void AllowIndicator();
    // Must be called after each change of the price. Tells a player who can't pay for a block, and has no house whose
    // villagers earn coins, to erase land.
    Task<> CheckForErasePromt();
    // While the player erases, neither the marker nor the hint to erase land is shown.
    void OnEraseModeChanged();

    // Draws attention to the marker after a tap beside it.
    void ShakeIndicator();

    // While this is true only the marked cell can be built on, and nothing can be erased.
    bool RestrictsBuilding() const { return _ftueStep && _ftueStep->CanOnlyBuildOnIndicator; }
    bool AllowsBuildingAt(Vector3Int cell) const
    {
        return !RestrictsBuilding() || _ftueStep->IndicatorCoordinates == cell;
    }

private:
    void CheckFtueStep();
    // While a task asks for fields, hints at what is missing: villagers plant them by themselves, but only on free land
    // that they can walk to. The hint appears after a delay.
    void CheckFieldHints();
    // The step for the current task and progress whose cell is still free. If several fit, the last one counts.
    std::optional<RiruRazadavLevelData::FtueStep> FindStep() const;
    // Whether the player is able to build on the marked cell. A step that can't be followed must not be used: it may
    // forbid everything else, and the player would be stuck.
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
