#pragma once

#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/UI/PreGameUI.h"

namespace Corvalenta::Application
{
class IAdsController;
class IAdsTokenController;
class IHapticsController;
class ISaveStateController;
class ISoundsController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::DodorEvovuv
{
class ICharacterController;
class IDodorEvovuvAnalyticsController;
struct DodorEvovuvSaveState;
struct UpgradeKind;

// The game's own coins. Each change of `Amount` is saved.
class GameCoins final : public Service, public IInitializable
{
public:
    explicit GameCoins(Application::ISaveStateController& saveState) : _saveState(saveState) {}

    void Initialize() override;

    Property<int> Amount{0};

private:
    Application::ISaveStateController& _saveState;
};

// Sells the upgrades of fire rate and fire power before a run. After a purchase with coins, the player may get one more
// upgrade of each kind for an advertisement, if he has too few coins for it.
class UpgradesController final : public Service, public PreGameUIHandle::ICallbacks
{
public:
    UpgradesController(GameCoins& coins, ICharacterController& squad, Application::ISaveStateController& saveState,
                       IDodorEvovuvAnalyticsController& analytics, Shared::ISceneEnginesController& sceneEngines,
                       Application::IHapticsController& haptics, Application::IAdsTokenController& adTokens,
                       Application::IAdsController& ads, Application::ISoundsController& sounds,
                       CancellationToken cancellationToken);

    // Computes the offers for the round that is being set up, and returns the screen that shows them. The offers change
    // only when the player taps one of them.
    std::shared_ptr<PreGameUIHandle> MakeOffers(ReadOnlyProperty<bool> hasStartedRunning);

    void OnUpgradeFireRateTapped(bool byAd, const Asset<AudioClip>& playOnSuccess) override;
    void OnUpgradeFirePowerTapped(bool byAd, const Asset<AudioClip>& playOnSuccess) override;

private:
    Task<> HandleUpgrade(const UpgradeKind& kind, bool byAd, Asset<AudioClip> playOnSuccess, CancellationToken ct);
    void Pay(const UpgradeKind& kind, bool byAd, int cost);
    void RefreshOffers();
    int LevelOf(const UpgradeKind& kind) const;
    // Empty at the highest level, and in a scene without a `GameplayEngine`.
    std::optional<int> CostOf(const UpgradeKind& kind, int level) const;

    Property<int>& _gameCurrency;
    ICharacterController& _squad;
    Application::ISaveStateController& _saveState;
    IDodorEvovuvAnalyticsController& _analytics;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IHapticsController& _haptics;
    Application::IAdsTokenController& _adTokens;
    Application::IAdsController& _ads;
    Application::ISoundsController& _sounds;
    CancellationToken _cancellationToken; // ends with the game
    const DodorEvovuvSaveState& _record;

    Property<UpgradeOffer> _fireRate;
    Property<UpgradeOffer> _firePower;
    Property<bool> _hasUpgradeSectionEnabled{false};
    Property<bool> _isInUpgradeFirePowerTutorial{false};
};
}
