#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <optional>

namespace Corvalenta::Application
{
class DefaultTweenedIconsUISource;
class ISoundsController;
struct UIServices;
}

namespace Corvalenta::Shared
{
// What a screen needs to sell a game's money.
struct OfferPurchase
{
    // Returns true if the purchase succeeded, after `Money` has been increased.
    std::function<Task<bool>(CancellationToken ct)> Buy;
    ReadOnlyProperty<int> Money;
    Application::ITweenedIconsController& TweenedIcons;
    // The counter to which the gained money flies. If no such counter is registered, nothing flies.
    const Application::TweenedIconsTargetKey& Counter;
};

// Buys an offer on a screen, then plays the sounds of the gained money and lets it fly to its counter.
class OfferPurchaseBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Returns whether the offer was bought, and after a purchase only once the money has arrived at its counter.
    // `services` are the screen's own.
    Task<bool> Buy(OfferPurchase purchase, const Application::UIServices& services, CancellationToken ct);

private:
    Task<> PlaySounds(Application::ISoundsController& sounds);

    Ref<Application::DefaultTweenedIconsUISource> _startLocation;
    Asset<AudioClip> _tweenedCoinStartSound;
    Asset<AudioClip> _tweenedCoinEndSound;
    bool _blocksInput = true; // whether input is blocked while the money flies
    std::optional<Application::TweenedIconsSourceKey> _sourceKey;
};
}
