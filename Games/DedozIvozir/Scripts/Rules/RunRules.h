#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Character/IRunContacts.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/UI/PlayUIs.h"
#include "Games/DedozIvozir/Scripts/UI/ResultUIs.h"

#include <memory>

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;
class FightRules;
class IDedozIvozirAdsController;
class IDedozIvozirAnalyticsController;
class Stage;

// The rules from the first touch to the end of the road: size, color and rage. Also the giant's death and revive, on
// the road and in the fight.
class RunRules final : public Service,
                       public IRunContacts,
                       public DedozIvozirMovementInputUIHandle::ICallbacks,
                       public DedozIvozirFailScreenUIHandle::ICallbacks
{
public:
    RunRules(Stage& stage, FightRules& fight, IDedozIvozirAnalyticsController& analytics,
             IDedozIvozirAdsController& ads, Application::ISaveStateController& saveState,
             Shared::IUniversalMetaController& meta);

    // Must be called for each level that has just been loaded.
    void Prepare();
    // Starts the rage. Its time begins to run when the level has started, so a rage from the menu isn't used up there.
    void StartRageMode();

    void OnMovement(float amount) override;

    void CollectableCollected(CollectableType type, PlayColor color) override;
    void ColorGatePass(PlayColor color) override;
    bool SizeColorGatePass(PlayColor color, int sizeScore) override;
    std::shared_ptr<CancellationSource> WallCollision(PlayColor color, int wallLevel) override;
    void TrapCollision(VirtualCamera& camera, DeathSource source) override;
    void RunSegmentCompleted() override;

    void FailScreenContinueClick() override;
    void FailScreenAutomaticContinue() override;
    Task<bool> ReviveAdWatch() override;

private:
    void StartOrContinueLevel(bool isFromStart);
    void Grow(int amount);
    void Rumble();
    void CollectCharacter(PlayColor color);
    void AddToRageScore();
    Task<> ResetRageModeAfterDelay(CancellationToken ct);
    Task<> CancellableWallCollisionTask(PlayColor color, CancellationToken ct);
    Task<> Die(DeathSource source, CancellationToken ct);
    void PlayerDiedVisually();
    void CloseFailScreen(DedozIvozirStatic::CloseSource source);
    Task<> Revive(CancellationToken ct);

    Stage& _stage;
    DedozIvozirState& _state;
    FightRules& _fight;
    IDedozIvozirAnalyticsController& _analytics;
    IDedozIvozirAdsController& _ads;
    Application::ISaveStateController& _saveState;
    Shared::IUniversalMetaController& _meta;
    std::shared_ptr<DedozIvozirFailScreenUIHandle> _failScreen; // of the last death
};
}
