/*
 * Puts the rafts of a loaded level on the water, first the player's and then the enemies', and
 * connects their events with the level's state, the rewards and the resources. The level must be
 * loaded before `Launch`, since the start, the area and the spawners come from it. The event
 * subscriptions made here get the cancellation token, while those to the stats are given the
 * raft's centre instead.
 */
#include "Games/RiviRuzozu/Scripts/Loop/LevelFleet.h"

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelRewards.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Objective/HomeDelivery.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftController.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResourceController.h"
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"

namespace Corvalenta::RiviRuzozu
{
// Returns without waiting for the enemies' AI loops and the resource areas, which it only starts.
// If the level has no start for the player, the enemies are still created, but neither of these is
// started.
Task<> LevelFleet::Launch(const RiviRuzozuConfig& config, CancellationToken ct)
{
    IRaft* const player = co_await CreatePlayerRaft(ct);
    _level.PlayerRaft = player;
    if (player)
    {
        _rewards.WatchPlayer(*player, config, ct);
    }
    // `CreatePlayerRaft` has done this already, unless the level has no start for the player.
    _resources.SetupAfterLevelLoad(player, _levels.GetLevelArea());

    // Kept in `_level` rather than in a local, because the entries own the navigators, whose loops
    // go on after `Launch` has returned.
    _level.Enemies = _levels.SpawnEnemies();
    for (const auto& [navigator, raft] : _level.Enemies)
    {
        LeaveWreckage(*raft, /*fromPlayer=*/false, ct);
        _rewards.WatchEnemy(*raft, config, ct);
        if (player)
        {
            navigator->StartAILoop(raft, player, ct).Forget();
        }
    }
    if (player)
    {
        _levels.RunResourceSpawnerAreas(*player, ct).Forget();
    }
}

Task<IRaft*> LevelFleet::CreatePlayerRaft(CancellationToken ct)
{
    const PlayerSpawnPoint* const spawnPoint = _levels.GetPlayerSpawnPoint();
    if (!spawnPoint)
    {
        LogError("No player spawn point found!");
        co_return nullptr;
    }
    const Ref<IRaft> raft = _rafts.CreateRaft(_joystick, spawnPoint->SpawnPoint());
    // Subscribed before the raft is built, so that no loss of a piece or cannon is missed.
    LeaveWreckage(*raft, /*fromPlayer=*/true, ct);
    _resources.SetupAfterLevelLoad(raft, _levels.GetLevelArea());

    const RaftPreset& preset = spawnPoint->Preset();
    const std::vector<CrewMember> crew = SpawnCrew(_resources, preset.CharacterIndexes);
    // The first of the crew becomes the captain and gets the player's looks. A preset without
    // characters leaves the raft without a captain.
    if (!crew.empty())
    {
        ICharacterResource& captain = *crew.front().Character;
        captain.SetAsMainCharacter();
        // Drop the returned handle, so that the captain's looks last as long as he does. If they were tied to the raft,
        // his model would vanish just as he falls into the sea.
        co_await _visuals.AddVisualsAndUpdateAppearance(*captain.GetPlayerCharacterVisuals(), ct);
    }

    raft->SetPlayerRaft(true);
    raft->ConstructPresetRaft(preset.Size, preset.CannonIndexes, crew);
    _delivery.DeliverOnArrival(*raft, ct);
    FollowStats(*raft);
    raft->Events().RaftDestroyed.Subscribe(ct, [this] { _level.Fail(); });
    co_return raft.Get();
}

// The callbacks hold the raft by reference, so they must not be called after it is gone.
void LevelFleet::FollowStats(IRaft& raft)
{
    _stats.MoveSpeed().Subscribe(&raft.Center(),
                                 [&raft](float speed)
                                 {
                                     LogInfo("Move speed set control {}", speed);
                                     raft.SetRaftSpeed(speed);
                                 });
    _stats.AttackSpeed().Subscribe(&raft.Center(),
                                   [&raft](float speed)
                                   {
                                       LogInfo("Attack speed set control {}", speed);
                                       // The stat counts shots per second, while the raft takes
                                       // seconds per charge: 2 becomes 0.5, and 0.25 becomes 4.
                                       raft.SetCannonChargeTime(1 / speed);
                                   });
}

void LevelFleet::LeaveWreckage(const IRaft& raft, bool fromPlayer, const CancellationToken& ct)
{
    // The callbacks run later, so they hold their own copies of `fromPlayer` and of the token,
    // which came in as a reference. `this` is captured as a plain pointer, so the fleet has to
    // live as long as the subscriptions.
    raft.Events().RaftPieceDestroyed.Subscribe(ct, [=, this](Vector2 place)
                                               { _resources.SpawnRaftPieceDeathResources(place, fromPlayer, ct); });
    raft.Events().CannonDestroyed.Subscribe(ct, [=, this](Vector2 place)
                                            { _resources.SpawnCannonDeathResources(place, fromPlayer, ct); });
}
}
