/*
 * Builds what a battle needs in its scene, and changes it when a side moves to another age.
 * `LoadBattleSetup` takes the lane from the loaded scene, creates a fresh `BattleState` and then
 * calls the same two switch methods that callers can use later. Each switch loads its assets
 * first, then stores the age, hands the units to the lane and spawns the base with its character.
 * `_playerCharacter` and `_enemyCharacter` own these characters, and the returned scope empties
 * both.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleSetupController.h"

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Draws outlines around the character on a base, again after each change of its looks. Removes the character when
// this object ends.
class CharacterVisualsChangeHandler final : public Object, public ICharacterVisualsHandle::IVisualChangeListener
{
public:
    CharacterVisualsChangeHandler(IPlayerCharacterVisualsController::Handle handle, Ref<PlayerCharacterVisuals> visuals)
        : _handle(std::move(handle)), _visuals(std::move(visuals))
    {
        _handle->RegisterListener(*this);
        // Drawn once here for the look that the character already has, without waiting for a
        // change.
        ApplyOutlines().Forget();
    }

    ~CharacterVisualsChangeHandler() override { _handle->Dispose(); }

    // All three changes redraw the outlines on the avatar that the visuals hold at that moment, so
    // the arguments are not needed.
    Task<> OnAvatarChanged(IAvatarBehaviour& avatar, CancellationToken ct) override { return ApplyOutlines(); }
    Task<> OnHatChanged(CancellationToken ct) override { return ApplyOutlines(); }
    Task<> OnOutfitChanged(CancellationToken ct) override { return ApplyOutlines(); }

private:
    // The returned task is done at once: nobody waits for the outlines.
    Task<> ApplyOutlines()
    {
        if (IAvatarBehaviour* const avatar = _visuals ? _visuals->Avatar() : nullptr)
        {
            // Bound to the token of the visuals, because this work can run on after the method has
            // returned.
            avatar
                ->ApplyOutlines({OutlineMode::OutlineVisible, Color::Black, OutlineWidth}, _visuals->DestructionToken())
                .Forget();
        }
        return {};
    }

    // In hundredths of a unit. Characters are a third of their normal size here, so it looks like 3 elsewhere.
    static constexpr int OutlineWidth = 1;

    IPlayerCharacterVisualsController::Handle _handle;
    Ref<PlayerCharacterVisuals> _visuals;
};
}

BattleSetupController::BattleSetupController(CurrentBattle& battle, ISceneEnginesController& sceneEngines,
                                             EnemyPlayerBattleController& enemyPlayer,
                                             IPlayerCharacterVisualsController& characterVisuals,
                                             IAddressableResourcesProvider<BattleConfig>& battleConfig,
                                             ISoundsController& sounds, IHapticsController& haptics)
    : _battle(battle),
      _sceneEngines(sceneEngines),
      _enemyPlayer(enemyPlayer),
      _characterVisuals(characterVisuals),
      _battleConfig(battleConfig),
      _sounds(sounds),
      _haptics(haptics)
{
}

Task<Utils::Scope> BattleSetupController::LoadBattleSetup(const VerurAvivezerConfig& config, int playerAgeIndex,
                                                          int enemyAgeIndex, CancellationToken ct)
{
    // Created before the first wait, so that the characters are also removed if loading is
    // cancelled or throws.
    Utils::Scope cleanUp(
        [this]
        {
            _enemyCharacter.Reset();
            _playerCharacter.Reset();
        });
    _battle.Lane = _sceneEngines.RequireEngineAtSceneRoot<VerurAvivezerBattleEngine>();
    _battle.State = std::make_shared<BattleState>();
    // Both stay null if one of the indices has no age. `BattlePhaseController::Run` checks for
    // that and does not start the battle.
    _battle.PlayerAge = _battle.EnemyAge = nullptr;
    _battle.Config = co_await _battleConfig.Get(ct);
    co_await _enemyPlayer.SetupAfterLevelLoad(_battle.Lane, ct);

    const AgeConfig* const playerAge = config.TryGetAge(playerAgeIndex);
    const AgeConfig* const enemyAge = config.TryGetAge(enemyAgeIndex);
    if (playerAge && enemyAge)
    {
        // The product lets a pause win over a boost: 0 times 2 is 0, while 1 times 2 runs at
        // double speed.
        const auto speed = CombineLatest([](float pause, float boost) { return pause * boost; },
                                         _battle.State->BattlePauseSpeed, _battle.BattleSpeedBoost.Multiplier);
        _battle.Lane->Setup(ToProperty(speed), _sounds, _haptics);
        co_await SwitchPlayerAge(*playerAge, ct);
        co_await SwitchEnemyAge(*enemyAge, ct);
    }
    co_return std::move(cleanUp);
}

Task<> BattleSetupController::SwitchPlayerAge(const AgeConfig& age, CancellationToken ct)
{
    // Loading comes before the first change, so an error here leaves the old age and its units in
    // place.
    auto units = co_await AgeAssetReferencesLoaded::Load(age, ct);
    _battle.PlayerAge = &age;
    _battle.Lane->SetLoadedUnits(Side::Player, std::move(units));
    co_await SpawnBase(Side::Player, ct);
}

Task<> BattleSetupController::SwitchEnemyAge(const AgeConfig& age, CancellationToken ct)
{
    // The background belongs to the enemy's age, so only this switch replaces it. It is loaded up
    // front together with the units, so that a failure of either changes nothing.
    const Template<Node> background = co_await LoadTemplate(age.BackgroundPrefab, ct);
    auto units = co_await AgeAssetReferencesLoaded::Load(age, ct);
    _battle.EnemyAge = &age;
    _battle.Lane->SetLoadedUnits(Side::Enemy, std::move(units));
    _battle.Lane->SetupBackground(background);
    co_await SpawnBase(Side::Enemy, ct);
}

Task<> BattleSetupController::SpawnBase(Side side, CancellationToken ct)
{
    Owned<Object>& character = side == Side::Player ? _playerCharacter : _enemyCharacter;
    // The old character goes before the new base is spawned. If that base has no visuals, the side
    // is left without a character.
    character.Reset();
    const Ref<PlayerCharacterVisuals> visuals = _battle.Lane->SpawnBase(side);
    if (!visuals)
    {
        co_return;
    }
    IPlayerCharacterVisualsController::Handle handle;
    // The player's base shows the player's own appearance. The enemy's base gets a random one from
    // the avatars and hats that the lane lists.
    if (side == Side::Player)
    {
        handle = co_await _characterVisuals.AddVisualsAndUpdateAppearance(*visuals, ct);
    }
    else
    {
        std::vector<AvatarId> avatars;
        for (const std::string& id : _battle.Lane->EnemyAvatarIds())
        {
            avatars.emplace_back(id);
        }
        std::vector<AvatarExtensionId> hats;
        for (const std::string& id : _battle.Lane->EnemyHatIds())
        {
            hats.push_back({id});
        }
        handle = co_await _characterVisuals.AddRandomAvatarVisualsAndUpdateAppearance(avatars, hats, *visuals, ct);
    }
    // From here on the side's field owns the character, until the next `SpawnBase` for this side
    // or the scope of `LoadBattleSetup` removes it.
    character = MakeOwned<CharacterVisualsChangeHandler>(handle, visuals);
}
}
