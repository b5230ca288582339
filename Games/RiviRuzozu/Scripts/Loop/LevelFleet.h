#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IPlayerCharacterVisualsController;
}

namespace Corvalenta::RiviRuzozu
{
class HomeDelivery;
class ILevelController;
class IRaft;
class IRaftController;
class IResourceController;
class JoystickRaftNavigator;
class LevelRewards;
class LevelState;
class RaftStats;
struct RiviRuzozuConfig;

// Creates the rafts of a loaded level and everything that floats around them, and connects them with rewards, stats and
// rules.
class LevelFleet final : public Service
{
public:
    LevelFleet(LevelState& level, ILevelController& levels, IRaftController& rafts, IResourceController& resources,
               JoystickRaftNavigator& joystick, RaftStats& stats, HomeDelivery& delivery, LevelRewards& rewards,
               Application::IPlayerCharacterVisualsController& visuals)
        : _level(level),
          _levels(levels),
          _rafts(rafts),
          _resources(resources),
          _joystick(joystick),
          _stats(stats),
          _delivery(delivery),
          _rewards(rewards),
          _visuals(visuals)
    {
    }

    // Returns when the rafts are in the `LevelState`. If the level has no start for the player's raft, the enemies lie
    // still and nothing else floats.
    Task<> Launch(const RiviRuzozuConfig& config, CancellationToken ct);

private:
    Task<IRaft*> CreatePlayerRaft(CancellationToken ct);
    void FollowStats(IRaft& raft);
    void LeaveWreckage(const IRaft& raft, bool fromPlayer, const CancellationToken& ct);

    LevelState& _level;
    ILevelController& _levels;
    IRaftController& _rafts;
    IResourceController& _resources;
    JoystickRaftNavigator& _joystick;
    RaftStats& _stats;
    HomeDelivery& _delivery;
    LevelRewards& _rewards;
    Application::IPlayerCharacterVisualsController& _visuals;
};
}
