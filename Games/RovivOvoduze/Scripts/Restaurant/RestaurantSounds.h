#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
struct AudioClip;
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISoundsController;
}

namespace Corvalenta::RovivOvoduze
{
struct SoundsConfig
{
    Asset<AudioClip> MoneyCollectedSound;
    Asset<AudioClip> DepositMoneySound;
    Asset<AudioClip> UpgradeSound;
    Asset<AudioClip> SellBurgerSound;
    Asset<AudioClip> DoorOpenSound;
    Asset<AudioClip> DoorCloseSound;
    Asset<AudioClip> ConfettiSound;
    Asset<AudioClip> BuildSound;
    Asset<AudioClip> SizzleSound;

    void Fields(FieldVisitor& visit);
};

// Plays the restaurant's sounds.
class RestaurantSounds final : public Service
{
public:
    RestaurantSounds(Application::IAddressableResourcesProvider<SoundsConfig>& provider,
                     Application::ISoundsController& sounds);

    Task<> Load(CancellationToken ct);
    // Silent until `Load` has returned, and for good if the configuration is missing.
    void Play(Asset<AudioClip> SoundsConfig::* clip);
    // The sound of one thing in a row of pick-ups or put-downs. Each is one step higher on the musical scale than the
    // one before, up to a highest one.
    void PlayPickUp(int streak);
    void PlayPutDown(int streak);

private:
    void PlayOnScale(const Asset<AudioClip>& clip, int streak);

    Application::IAddressableResourcesProvider<SoundsConfig>& _provider;
    Application::ISoundsController& _sounds;
    const SoundsConfig* _config = nullptr;
};
}
