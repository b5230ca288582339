/*
 * Turns damage to a base and opened crates into coins, and keeps the battle's coin totals. Both
 * lead to `DropCoin`, which starts a separate `HandleCoin` task: it books the value in
 * `DroppedCoins`, waits until the coin is collected, counts it through `Count`, and lets icons fly
 * to the counter. Crates report back through three callbacks, and a click leads to `Collect`,
 * which may show an advertisement before it pays out. `LandedAirDrops` rises on landing and falls
 * in `RemoveDrop`, so a landed crate must be removed exactly once.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Window/Screen.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

#include <memory>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
constexpr int MostCoinsOfDrop = 10;
constexpr float HighlightedWidth = 1.1f; // width of a crate with its label, in units of the lane
const MissionTypeId COINS_COLLECTED_MISSION_ID{"collect-coins"};
const TweenedIconsSourceKey CoinSourceKey{"td-battle-coins"};
}

BattleLootController::BattleLootController(CurrentBattle& battle, IAdsController& ads, IUIController& ui,
                                           ITweenedIconsController& tweenedIcons, IMissionSystemController& missions)
    : _battle(battle), _ads(ads), _ui(ui), _tweenedIcons(tweenedIcons), _missions(missions)
{
}

void BattleLootController::DropCoin(int coinCount, Vector2 position, CoinSplashType type)
{
    HandleCoin(coinCount, position, type, _battle.Lane->DestructionToken()).Forget();
}

void BattleLootController::Count(BattleState& state, int coins)
{
    state.CoinCount.Set(Utils::AddSaturated(state.CoinCount, coins));
    _missions.AdvanceMission(COINS_COLLECTED_MISSION_ID, MissionProgress{coins}, SaveLater);
}

void BattleLootController::CountRemainingCoins()
{
    // With 50 dropped and 30 counted this adds 20, so that `CoinCount` catches up with
    // `DroppedCoins`.
    Count(*_battle.State, _battle.State->DroppedCoins - _battle.State->CoinCount);
}

Task<> BattleLootController::HandleCoin(int coinCount, Vector2 position, CoinSplashType type, CancellationToken ct)
{
    // The task shares ownership of the state, because `LoadBattleSetup` puts a new one into
    // `_battle` and `active` must stay valid until `counted` has run.
    const std::shared_ptr<BattleState> state = _battle.State;
    Property<int>& active = state->ActiveCoinsCounter;
    active.Set(active.Get() + 1);
    const Utils::Scope counted([&active] { active.Set(active.Get() - 1); });
    // Booked before the wait, so that `CountRemainingCoins` knows of coins that are not collected
    // yet.
    state->DroppedCoins = Utils::AddSaturated(state->DroppedCoins, coinCount);

    const CollectedCoin collected = co_await _battle.Lane->SpawnCoinAndWaitForCollect(position, type, ct);
    // Can run twice, when the icons start and when the task ends, hence the check.
    const auto removeCoin = [coin = collected.Coin]
    {
        if (coin)
        {
            Destroy(*coin);
        }
    };
    // Usually the coin is removed when its icons start to fly. A coin that is worth nothing has no icons.
    const Utils::Scope removed(removeCoin);
    Count(*state, coinCount);

    ScreenPositionTweenedIconsSource source(collected.ScreenPosition);
    const Utils::Scope registration = _tweenedIcons.RegisterSource(CoinSourceKey, source);
    co_await _tweenedIcons.PlayAnimation(CoinSourceKey, GameCurrencyTweenedIcon::TARGET_KEY, coinCount, removeCoin, ct);
}

void BattleLootController::HandleCoinForBaseHp(const ITroop& base, float damageTaken)
{
    // Fractions are lost: 3 coins per health and 2.5 damage give 7. A result of 0 still drops a
    // coin.
    const int coins = FloorToInt(static_cast<float>(_battle.EnemyAge->CoinsPerHealthLost) * damageTaken);
    DropCoin(coins, base.SeenAt(), CoinSplashType::BattleField);
}

void BattleLootController::SpawnAirDrop()
{
    if (_battle.Config)
    {
        _battle.Lane->SpawnAirDrop(*this, _battle.Config->AirDropDuration, _battle.State->IsFirstAirdrop);
    }
}

void BattleLootController::OnAidDropLanded(AirDropBehaviour& drop)
{
    BattleState& state = *_battle.State;
    // Raised before the event, because the tutorial that listens gives up when it finds no landed
    // crate.
    state.LandedAirDrops.Set(state.LandedAirDrops.Get() + 1);
    if (state.IsFirstAirdrop.Get() && _highlightRect)
    {
        const Vector2 pixel = _battle.Lane->WorldToScreenUsingCamera(drop.GetNode().Position());
        const Vector2 share = pixel / Vector2(Screen::Current().Size.Get());
        _highlightRect->SetAnchors({share, share});
        // The crate's size in pixels depends on the screen's width in another way than that of the UI, so the element
        // is resized.
        const Vector3 edge = drop.GetNode().Position() + Vector3(HighlightedWidth, 0, 0);
        const float pixels = _battle.Lane->WorldToScreenUsingCamera(edge).x - pixel.x;
        // An element 100 wide that covers 200 pixels becomes 75 wide for a crate of 150 pixels.
        // Its height changes by the same factor.
        _highlightRect->SetSize(_highlightRect->Size() * pixels / _highlightRect->ScreenRect().Size.x);
    }
    OnAirDropLanded.Raise(drop);
}

void BattleLootController::OnAirDropClicked(AirDropBehaviour& drop)
{
    // The first crate needs no advertisement and can be opened even while blocking UI is shown.
    const bool isFirst = _battle.State->IsFirstAirdrop;
    if (_battle.IsUndecided() && (isFirst || !_ui.HasBlockingUIRoots().Get()))
    {
        Collect(drop, isFirst, DestructionToken()).Forget();
    }
}

Task<> BattleLootController::Collect(Ref<AirDropBehaviour> drop, bool isFree, CancellationToken ct)
{
    if (!isFree && !co_await _ads.ShowPreloadedRewardedAd("td_airdrop", ct))
    {
        co_return;
    }
    if (!_battle.Lane)
    {
        co_return;
    }
    ++_battle.State->AirDropsCollected;
    // The crate may have timed out during the advertisement. Its coins then start at the origin,
    // and `RemoveDrop` is not called again, as that would lower `LandedAirDrops` twice.
    const Vector2 position = drop ? Vector2(drop->GetNode().Position()) : Vector2(0);
    if (drop)
    {
        RemoveDrop(*drop);
    }
    _battle.Lane->PlayAirdropOpenedSound();

    const double multiplier = _battle.Config ? _battle.Config->AirDropCoinsMultiplierComparedToFirstUnitOfAge : 1;
    // A reward of 13 gives nine coins of 1 and a tenth worth 4. A reward of 3 gives three coins.
    int left = ToInt(multiplier * _battle.EnemyAge->FirstUnit->CoinReward);
    // Each coin is worth 1. If there would be too many, the last one is worth all that is left.
    for (int slot = MostCoinsOfDrop; slot >= 1 && left > 0; --slot, --left)
    {
        DropCoin(slot == 1 ? left : 1, position, CoinSplashType::AirDropBox);
    }
}

void BattleLootController::OnAirDropTimedOut(AirDropBehaviour& drop)
{
    RemoveDrop(drop);
}

void BattleLootController::RemoveDrop(AirDropBehaviour& drop)
{
    drop.Burst();
    _battle.State->LandedAirDrops.Set(_battle.State->LandedAirDrops.Get() - 1);
}
}
