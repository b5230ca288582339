#include "Games/RiviRuzozu/Scripts/Loop/LevelRewards.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/RiviRuzozuConstants.h"
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::RiviRuzozu
{
using namespace RiviRuzozuConstants;

void LevelRewards::WatchPlayer(const IRaft& raft, const RiviRuzozuConfig& config, const CancellationToken& ct)
{
    _paying = CancellationSource{ct};
    const auto pay = [this](const Event<>& event, bool isPaid, const char* source)
    { event.Subscribe(_paying.Token(), [=, this] { GainStars(isPaid ? 1 : 0, source, _cancellationToken); }); };

    const RaftEvents& events = raft.Events();
    pay(events.RaftPieceConstructed, config.StarsFromRaftBuilding, "rb_raft_construct");
    pay(events.CharacterRescued, config.StarsFromRescuing, "rb_character_rescue");
    pay(events.CannonConstructed, config.StarsFromCannons, "rb_cannon_construct");
    events.WoodCollected.Subscribe(ct, [this] { Advance(COLLECT_WOOD_MISSION_ID); });
    events.MetalCollected.Subscribe(ct, [this] { Advance(COLLECT_METAL_MISSION_ID); });
}

void LevelRewards::WatchEnemy(const IRaft& raft, const RiviRuzozuConfig& config, const CancellationToken& ct)
{
    const auto pay = [&](const auto& event, int points, const char* source)
    { event.Subscribe(ct, [=, this] { GainStars(points, source, ct); }); };

    const RaftEvents& events = raft.Events();
    events.RaftDestroyed.Subscribe(ct, [this] { OnEnemyDestroyed(); });
    pay(events.RaftDestroyed, config.StarsFromRaftDestroy, "rb_raft_destroy");
    pay(events.RaftPieceDestroyed, config.StarsFromPieceDestroying ? 1 : 0, "rb_raft_piece_destroy");
    pay(events.CannonDestroyed, config.StarsFromCannonDestroy ? 1 : 0, "rb_cannon_destroy");
}

void LevelRewards::PayStarsAgain(const CancellationToken& ct)
{
    _meta.GainStarPassPoints(_level.StarsCollected, "rb_double_win_stars_ad", Shared::FromMiddleOfScreen, ct).Forget();
}

void LevelRewards::GainStars(int points, const char* source, const CancellationToken& flight)
{
    if (points >= 1)
    {
        _meta.GainStarPassPoints(points, source, Shared::FromMiddleOfScreen, flight).Forget();
        _level.StarsCollected = Utils::AddSaturated(_level.StarsCollected, points);
    }
}

void LevelRewards::Advance(const Application::MissionTypeId& mission)
{
    _missions.AdvanceMission(mission, Application::MissionProgress{1}, Application::SaveLater);
}

void LevelRewards::OnEnemyDestroyed()
{
    ++_level.KillCount;
    _analytics.SendEnemyRaftDefeat(_level.Report());
    Advance(DESTROY_ENEMY_RAFT_MISSION_ID);
}
}
