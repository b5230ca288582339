#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/UIElement.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
// Handles the coins that the player gains in a battle, from kills, from hits on the enemy's base and from air drops.
// Coins that are still flying end together with the battle's scene.
class BattleLootController final : public Service, public IAirDropCallback
{
public:
    BattleLootController(CurrentBattle& battle, IAdsController& ads, IUIController& ui,
                         ITweenedIconsController& tweenedIcons, IMissionSystemController& missions);

    Event<Ref<AirDropBehaviour>> OnAirDropLanded;

    // Drops one coin that is worth `coinCount`. After a moment it is counted and flies to the counter.
    void DropCoin(int coinCount, Vector2 position, CoinSplashType type);
    // Counts at once what has not been collected yet.
    void CountRemainingCoins();
    void HandleCoinForBaseHp(const ITroop& base, float damageTaken);
    void SpawnAirDrop();
    // An invisible element, which is placed over the first crate so that the tutorial can highlight it.
    void SetHighlightRect(Ref<UIElement> rect) { _highlightRect = std::move(rect); }

    void OnAidDropLanded(AirDropBehaviour& drop) override;
    void OnAirDropClicked(AirDropBehaviour& drop) override;
    void OnAirDropTimedOut(AirDropBehaviour& drop) override;

private:
    void Count(BattleState& state, int coins);
    Task<> HandleCoin(int coinCount, Vector2 position, CoinSplashType type, CancellationToken ct);
    Task<> Collect(Ref<AirDropBehaviour> drop, bool isFree, CancellationToken ct);
    void RemoveDrop(AirDropBehaviour& drop);

    CurrentBattle& _battle;
    IAdsController& _ads;
    IUIController& _ui;
    ITweenedIconsController& _tweenedIcons;
    IMissionSystemController& _missions;

    Ref<UIElement> _highlightRect;
};
}
