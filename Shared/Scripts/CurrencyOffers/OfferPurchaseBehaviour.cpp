/*
 * Carries out a purchase and then presents the gained money. `Buy` awaits the purchase first, and
 * on failure returns without sound or animation. After a success the sounds run on their own
 * beside the flight of the icons, and only the flight delays the result.
 */
#include "Shared/Scripts/CurrencyOffers/OfferPurchaseBehaviour.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIServices.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// The sounds of the money that lands. Their number does not depend on the sum.
constexpr double SecondsToFirstLanding = 0.5;
constexpr double SecondsPerLanding = 0.05;
constexpr int LandingSounds = 8;
}

COMPONENT(OfferPurchaseBehaviour, Component, _startLocation, _tweenedCoinStartSound, _tweenedCoinEndSound, _blocksInput)

void OfferPurchaseBehaviour::OnCreated()
{
    // `Buy` dereferences this key, so it can only be called after `OnCreated`.
    _sourceKey.emplace("currency_offer", DestructionToken());
}

Task<bool> OfferPurchaseBehaviour::Buy(OfferPurchase purchase, const UIServices& services, CancellationToken ct)
{
    // Read before the purchase, which increases `Money`. The difference is what flies: with 100
    // before and 350 after, 250.
    const int before = purchase.Money;
    if (!co_await purchase.Buy(ct))
    {
        co_return false;
    }
    // Taken only after the purchase has succeeded, and held until this function returns, thus
    // throughout the flight.
    const auto block = _blocksInput ? services.UIBlocker.AddUIBlock(UIBlockType::Blocked) : nullptr;
    // Not awaited, so that the sounds play during the flight and do not hold up the result.
    PlaySounds(services.Sounds).Forget();
    if (purchase.TweenedIcons.GetTarget(purchase.Counter))
    {
        // The registration is kept in a local variable so that it lasts until the awaited
        // animation is over.
        const auto source = purchase.TweenedIcons.RegisterSource(*_sourceKey, *_startLocation);
        co_await purchase.TweenedIcons.PlayAnimation(*_sourceKey, purchase.Counter, purchase.Money.Get() - before, ct);
    }
    co_return true;
}

Task<> OfferPurchaseBehaviour::PlaySounds(ISoundsController& sounds)
{
    // The click that buys has just used the usual source, which would leave this sound out.
    sounds.Play(_tweenedCoinStartSound, /*pitch=*/1, /*volumeScale=*/1, ISoundsController::Source::FX3);
    co_await Delay(SecondsToFirstLanding);
    // The delay comes before each sound, so the first is heard after 0.55 seconds and the eighth
    // after 0.9.
    for (int landing = 0; landing < LandingSounds; ++landing)
    {
        co_await Delay(SecondsPerLanding);
        sounds.Play(_tweenedCoinEndSound);
    }
}
}
