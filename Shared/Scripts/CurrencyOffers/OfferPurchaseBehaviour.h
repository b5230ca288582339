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
    // True if it was bought; `Money` has grown by then.
    std::function<Task<bool>(CancellationToken ct)> Buy;
    ReadOnlyProperty<int> Money;
    Application::ITweenedIconsController& TweenedIcons;
    // Of the money's counter. Nothing flies while there is none.
    const Application::TweenedIconsTargetKey& Counter;
};

// Buys an offer on a screen, and lets what was gained ring and fly to its counter.
class OfferPurchaseBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // True, once the money has arrived, if it was bought. `services` are those of the screen.
    Task<bool> Buy(OfferPurchase purchase, const Application::UIServices& services, CancellationToken ct);

private:
    Task<> PlaySounds(Application::ISoundsController& sounds);

    Ref<Application::DefaultTweenedIconsUISource> _startLocation;
    Asset<AudioClip> _tweenedCoinStartSound;
    Asset<AudioClip> _tweenedCoinEndSound;
    bool _blocksInput = true; // while the money flies
    std::optional<Application::TweenedIconsSourceKey> _sourceKey;
};
}
