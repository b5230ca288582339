/*
 * Shows a pile of coins whose number also decides where the next coin goes. Setup places coins at
 * once, AddCurrency lets them jump in from a point, and CollectCurrency sends them off to a
 * target. All three share the vector of coins, so a position must be read before its coin is
 * added.
 */
#include "Games/GameHub/Scripts/Coins/VisitorCurrencyBankStack.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Games/GameHub/Scripts/Coins/CoinTumble.h"

#include <algorithm>

namespace Corvalenta::GameHub
{
COMPONENT(VisitorCurrencyBankStack, Component, _coinPrefab, _baseSize, _spacing, _maxStackHeight,
          _playerColliderTrigger)

Vector3 VisitorCurrencyBankStack::GetNextStackPosition() const
{
    const int n = CoinCount();
    // With a base of 5 by 5, coin number 32 gets x = 2, layer 1 and z = 6 % 5 = 1.
    const Vector3Int slot{n % _baseSize.x, n / (_baseSize.x * _baseSize.y), n / _baseSize.x % _baseSize.y};
    return GetNode().Position() + _spacing * Vector3(slot);
}

void VisitorCurrencyBankStack::Setup(int initialAmount)
{
    for (int i = 0; i < std::min(initialAmount, MaxStackCount()); ++i)
    {
        _currencyStack.emplace_back(_coinPrefab.Instantiate(GetNode(), {GetNextStackPosition()}));
    }
}

void VisitorCurrencyBankStack::AddCurrency(Vector3 start, int amount)
{
    for (int i = 0; i < amount; ++i)
    {
        Node& coin = _coinPrefab.Instantiate(GetNode(), {start, FromEuler(DrawCoinTumble(GetRandom()))});
        Tween jump = JumpTo(coin, GetNextStackPosition(), 2, 0.5).Delayed(i * 0.1);
        RotateTo(coin, Vector3(0), 0.4);
        // The coin joins the pile while still in the air, so the next one aims a slot further. In
        // a full pile the coin lands just above the top layer and is destroyed there.
        if (CoinCount() < MaxStackCount())
        {
            _currencyStack.emplace_back(coin);
        }
        else
        {
            jump.OnDone([&coin] { Destroy(coin); });
        }
    }
}

void VisitorCurrencyBankStack::CollectCurrency(Node& target, Application::IHapticsController& haptics)
{
    for (int i = 0; !_currencyStack.empty(); ++i)
    {
        FlyTo(*_currencyStack.back(), target, i * 0.02, haptics);
        _currencyStack.pop_back();
    }
}

void VisitorCurrencyBankStack::FlyTo(Node& coin, Node& target, double delay, Application::IHapticsController& haptics)
{
    // The coin may still be jumping onto the pile, and that tween would pull against the flight.
    KillTweens(coin);
    const Vector3 above = coin.Position() + 2.0f * Axis::Up + 0.5f * GetRandom().InSphere();

    // The flight ends with the coin, and the coin with its parent: first the pile, then the target.
    Sequence flight(coin);
    flight.AppendInterval(delay).AppendCall([&coin, target = Ref{target}] { coin.SetParent(target.Get()); });
    flight.Append(MoveTo(coin, above, 0.3)).Join(RotateTo(coin, DrawCoinTumble(GetRandom()), 0.4));
    // This jump is in the target's local space, so the coin follows a target that moves.
    flight.Append(LocalJumpTo(coin, Axis::Up, 1, 0.4)).Join(ScaleTo(coin, 0.6f, 0.4));
    flight.AppendCall(
        [&coin, &haptics]
        {
            haptics.LightFeedback();
            Destroy(coin);
        });
}
}
