#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"

namespace Corvalenta::Application
{
class IMissionSystemController;
struct MissionTypeId;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RiviRuzozu
{
class IRaft;
class IRiviRuzozuAnalyticsController;
class LevelState;
struct RiviRuzozuConfig;

// Pays stars and advances missions for what happens to the rafts of a level, until the level's token ends.
class LevelRewards final : public Service
{
public:
    LevelRewards(LevelState& level, Shared::IUniversalMetaController& meta,
                 Application::IMissionSystemController& missions, IRiviRuzozuAnalyticsController& analytics,
                 CancellationToken cancellationToken)
        : _level(level),
          _meta(meta),
          _missions(missions),
          _analytics(analytics),
          _cancellationToken(std::move(cancellationToken))
    {
    }

    void WatchPlayer(const IRaft& raft, const RiviRuzozuConfig& config, const CancellationToken& ct);
    void WatchEnemy(const IRaft& raft, const RiviRuzozuConfig& config, const CancellationToken& ct);
    // Must be called after a win. From then on, building and rescuing pay no more stars.
    void StopPayingPlayer() { _paying.Cancel(); }
    // Pays all stars of this level a second time, for an advertisement on the victory screen.
    void PayStarsAgain(const CancellationToken& ct);

private:
    // The stars count at once. `flight` only ends the way of their icons to the counter.
    void GainStars(int points, const char* source, const CancellationToken& flight);
    void Advance(const Application::MissionTypeId& mission);
    void OnEnemyDestroyed();

    LevelState& _level;
    Shared::IUniversalMetaController& _meta;
    Application::IMissionSystemController& _missions;
    IRiviRuzozuAnalyticsController& _analytics;
    CancellationToken _cancellationToken; // cancelled when the game ends

    CancellationSource _paying;
};
}
