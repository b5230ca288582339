#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Shared/Scripts/WaypointGuide/CompassCrowd.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

#include <string>

namespace Corvalenta::Application
{
class IAdsController;
class IBoostTokensController;
class ISaveStateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::RiviRuzozu
{
class IHomeIsland;
class ILevelController;
class IResourceController;
class LevelRewards;
class LevelState;
class ObjectiveController;
class RaftStats;

// Opens the screens of a level. Screens that block no others stay open until the level's token ends.
class LevelScreens final : public Service
{
public:
    LevelScreens(LevelState& level, ILevelController& levels, Application::IUIController& ui,
                 Shared::ICameraController& cameras, IResourceController& resources, ObjectiveController& objective,
                 RaftStats& stats, LevelRewards& rewards, Application::IAdsController& ads,
                 Application::IBoostTokensController& boostTokens, Application::ISaveStateController& saveState)
        : _level(level),
          _levels(levels),
          _ui(ui),
          _cameras(cameras),
          _resources(resources),
          _objective(objective),
          _stats(stats),
          _rewards(rewards),
          _ads(ads),
          _boostTokens(boostTokens),
          _saveState(saveState)
    {
    }

    // Opens the screens with the markers, the name tags and the progress text. `homeIsland` may be null.
    void ShowOverlays(const IHomeIsland* homeIsland, const CancellationToken& ct);
    // Opens the two boost buttons. Returns when they are visible.
    Task<> ShowUpgradeUI(ReadOnlyProperty<bool> isInBattle, CancellationToken ct);
    // `ShowLevelCompletedUI` and `ShowLevelFailedUI` return when the player has closed the screen. If the stars are
    // doubled by an advertisement, there is also a pause in which they fly.
    Task<> ShowLevelCompletedUI(CancellationToken ct);
    Task<> ShowLevelFailedUI(CancellationToken ct);

private:
    void SetupRescueWaypointTargetUI(const CancellationToken& ct);
    void SetupHomeWaypointTargetUI(const IHomeIsland& homeIsland, const CancellationToken& ct);
    void SetupEnemyRaftWaypointTargetUI(const CancellationToken& ct);
    void ShowCompass(std::string_view key, std::shared_ptr<const Shared::WaypointTargets> targets,
                     const CancellationToken& ct);
    void ShowNameTagUI(const CancellationToken& ct);
    void ShowObjectiveUI(const CancellationToken& ct);
    std::string DescribeProspect() const;

    LevelState& _level;
    ILevelController& _levels;
    Application::IUIController& _ui;
    Shared::ICameraController& _cameras;
    IResourceController& _resources;
    ObjectiveController& _objective;
    RaftStats& _stats;
    LevelRewards& _rewards;
    Application::IAdsController& _ads;
    Application::IBoostTokensController& _boostTokens;
    Application::ISaveStateController& _saveState;

    // Keeps the markers of all compass screens from covering each other.
    std::shared_ptr<Shared::CompassCrowd> _markers = std::make_shared<Shared::CompassCrowd>();
};
}
