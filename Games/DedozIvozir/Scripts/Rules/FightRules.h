#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Node.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/UI/PlayUIs.h"
#include "Games/DedozIvozir/Scripts/UI/ResultUIs.h"

namespace Corvalenta::Application
{
class IMissionSystemController;
class ISaveStateController;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;
class IDedozIvozirAdsController;
class IDedozIvozirAnalyticsController;
class Stage;

// The rules from the end of the road until the player claims the reward: the fight, the final kick, the boss's flight
// and the reward.
class FightRules final : public Service,
                         public DedozIvozirFightingUiHandle::ICallbacks,
                         public DedozIvozirWinScreenUIHandle::ICallbacks
{
public:
    FightRules(Stage& stage, IDedozIvozirAnalyticsController& analytics, IDedozIvozirAdsController& ads,
               Application::ISaveStateController& saveState, Application::IMissionSystemController& missions);

    // Must be called for each level that has just been loaded.
    void Prepare();
    // Starts the fight. After a revive it is called again: the giant then has all his hit points, while the boss has
    // not recovered.
    Task<> EnterFightScene(bool enteredFromRun, CancellationToken ct);

    Task<> Attack() override;
    Task<> WinScreenClaim() override;
    Task<bool> MultipliedAdWatch(int multiplier) override;

private:
    bool IsFightOn() const;
    Task<> PlayerAttack(CancellationToken ct);
    Task<> FinalKick(CancellationToken ct);
    Task<> BossAttackLoop(CancellationToken ct);
    Task<> BossAttack(CancellationToken ct);
    Task<> FightTempoScoreLoop(CancellationToken ct);
    Task<> ScoreWallCollision(Ref<VirtualCamera> camera, Ref<Node> boss, bool hardWall, CancellationToken ct);
    Task<> WatchFlight(CancellationToken ct);
    Task<> LeaveLevel(CancellationToken ct);

    Stage& _stage;
    DedozIvozirState& _state;
    IDedozIvozirAnalyticsController& _analytics;
    IDedozIvozirAdsController& _ads;
    Application::ISaveStateController& _saveState;
    Application::IMissionSystemController& _missions;

    int _playerDamage = 0;
    int _bossDamage = 0;
    int _reward = 0; // coins paid for the won level, without those for an advertisement
    bool _attacking = false;
    bool _bossAttacking = false; // also true while the boss waits for the giant's blow to end
    bool _finalKickStarted = false;
};
}
