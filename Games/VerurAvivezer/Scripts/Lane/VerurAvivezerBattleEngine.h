#pragma once

#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Lane/AgeAssetReferencesLoaded.h"
#include "Games/VerurAvivezer/Scripts/Lane/AirDropBehaviour.h"
#include "Games/VerurAvivezer/Scripts/Lane/BaseStructureBehaviour.h"
#include "Games/VerurAvivezer/Scripts/Lane/LaneView.h"
#include "Games/VerurAvivezer/Scripts/Lane/Targeting.h"
#include "Games/VerurAvivezer/Scripts/Lane/TroopBehaviour.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
// Where a coin comes from, which decides in which direction it jumps.
enum class CoinSplashType
{
    BattleField,
    AirDropBox
};

struct CollectedCoin
{
    Vector2 ScreenPosition{0};
    Ref<Node> Coin;
};

// Belongs on the root of the battle's scene. Creates everything on the lane, and applies the rules of fighting. Used
// for one battle only.
class VerurAvivezerBattleEngine final : public Component,
                                        public IFightTrigger,
                                        public IProjectileCollisionHandler,
                                        public IOnBaseInteractionCallback
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    // Raised when a unit or a base begins to die.
    Event<Ref<ITroop>, Side> UnitKilled;
    // Passes on the damage of the whole hit, even if less health was left.
    Event<Ref<ITroop>, float> EnemyBaseHpLost;

    void Setup(ReadOnlyProperty<float> battleSpeed, ISoundsController& sounds, IHapticsController& haptics);
    void SetLoadedUnits(Side side, AgeAssetReferencesLoaded units) { Of(side).Loaded = std::move(units); }
    void SetupBackground(const Template<Node>& background);
    // Removes everything of that side from the lane and creates its base. Returns the component that will show the
    // character on the base, or null if the base has no template.
    Application::PlayerCharacterVisuals* SpawnBase(Side side);
    void ConfigureAtBattleStart(int playerBaseHealth, int enemyBaseHealth);
    // Null if the age of that side has no such unit.
    TroopBehaviour* SpawnTroop(TroopSpawn spawn);
    void SpawnAirDrop(IAirDropCallback& callback, float airDropTime, bool isFirstDrop);
    // Returns when the coin has been lying on the ground for a moment. The caller must destroy it.
    Task<CollectedCoin> SpawnCoinAndWaitForCollect(Vector2 position, CoinSplashType type, CancellationToken ct);

    // One step of the battle. Must be called once per frame until there is a winner.
    void UpdateCycle();
    // Ends the battle without a winner. Does nothing if it is decided already.
    void ConcludeFightByForfeit();

    const ReadOnlyProperty<std::optional<Side>>& WinningSide() const { return _winningSide; }
    // Also counts units that could not be created.
    int PlayerSpawnedUnits() const { return _playerSpawnedUnits; }
    bool LessThanTwoBasesAlive() const;
    const std::optional<std::string>& LastUnitIdThatDamagedABase() const { return _lastUnitIdThatDamagedABase; }
    const std::vector<std::string>& EnemyAvatarIds() const { return _enemyAvatarIds; }
    const std::vector<std::string>& EnemyHatIds() const { return _enemyHatIds; }
    Vector2 WorldToScreenUsingCamera(Vector3 point) const { return Vector2(_camera->WorldToScreen(point)); }

    void PlayRoundStartSound() const { Play(_startRound, Channel::FX1); }
    void PlayAirdropOpenedSound() const { Play(_airdropOpened, Channel::FX3); }

    Task<> TriggerAnAttack(TroopBehaviour& troop, CancellationToken ct) override;
    void OnProjectileHit(const Shot& shot, ITroop& target, std::optional<float> splashRadius) override;
    void OnDeath(ITroop& base) override;
    void OnDamageDealt(float damage, ITroop& base) override;

private:
    using Channel = ISoundsController::Source;

    struct Party
    {
        AgeAssetReferencesLoaded Loaded;
        Ref<BaseStructureBehaviour> Base;
        Army Units;
    };

    struct DamageInstance
    {
        Ref<TroopBehaviour> Damager;
        Ref<ITroop> Target;
        float Damage = 0;
    };

    static Channel ChannelOf(Side side) { return side == Side::Player ? Channel::FX1 : Channel::FX2; }
    Party& Of(Side side) { return side == Side::Player ? _player : _enemy; }
    Party& Against(Side side) { return side == Side::Player ? _enemy : _player; }
    float GroundTop() const;
    // Returns the nearest place on the ground that is visible and not covered by buttons.
    Vector2 InSight(Vector2 place) const;
    // Converts a place whose x is along the lane and whose y is the height above it. Areas in such coordinates fit
    // windows of all shapes.
    Vector3 AboveLane(Vector3 place) const;
    void Play(const Asset<AudioClip>& clip, Channel channel) const;

    void HandleSide(Side side);
    void HandleState(TroopBehaviour& unit);
    void SearchAndWalk(TroopBehaviour& unit);
    void HandleDeath(ITroop& entry);
    void ApplyPooledDamage();
    LookForTargetResult LookForTarget(TroopBehaviour& unit);
    Task<> Shoot(TroopBehaviour& troop, CancellationToken ct);

    Template<Node> _coinPrefab;
    Template<AirDropBehaviour> _airDropPrefab;
    Template<Application::PlayerCharacterVisuals> _characterVisualsPrefab;
    Targeting _targeting;
    Ref<LaneView> _lane;
    Ref<Node> _playerBasePosition;
    Ref<Node> _enemyBasePosition;
    Ref<Node> _playerSpawnPosition;
    Ref<Node> _enemySpawnPosition;
    float _varianceForTroopSpawnFromBase = 0.1f; // largest distance from the middle of the lane, to both sides
    float _groundTop = 1; // the highest y of a coin, measured from the backdrop; just below the end of its ground
    // In the coordinates that `AboveLane` converts.
    Vector3 _airDropAreaLeftBottom{0};
    Vector3 _airDropAreaRightTop{0};
    Vector3 _firstAirDropTarget{0};
    Vector3 _airDropDropSpot{0}; // where crates appear, in the coordinates of the world
    std::vector<std::string> _enemyAvatarIds;
    std::vector<std::string> _enemyHatIds;
    Asset<AudioClip> _meleeSwing;
    Asset<AudioClip> _startRound;
    Asset<AudioClip> _baseDefeated;
    Asset<AudioClip> _airdropOpened;
    Asset<AudioClip> _enemyDeathSound;
    Ref<Camera> _camera;

    ISoundsController* _sounds = nullptr;
    IHapticsController* _haptics = nullptr;
    ReadOnlyProperty<float> _battleSpeed{1.0f};
    Party _player;
    Party _enemy;
    Ref<Node> _background;
    int _playerSpawnedUnits = 0;
    std::vector<DamageInstance> _pooledDamage;
    int _damagePoolCounter = 1; // counts cycles from the first blow in `_pooledDamage` on
    Property<std::optional<Side>> _winningSide;
    std::optional<std::string> _lastUnitIdThatDamagedABase;
};
}
