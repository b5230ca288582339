#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class ISoundsController;
}

namespace Corvalenta::GameHub
{
// The asset "GameHub/Sounds".
struct SoundsConfig
{
    Asset<AudioClip> RoomOpenedSound;           // when the whole price lies on the pad
    Asset<AudioClip> RoomBuildingCompleteSound; // when the player opens the room
    Asset<AudioClip> CollectSoftCurrencySound;
    Asset<AudioClip> DepositSoftCurrencyLoopSound; // once for each coin that leaves the player
    Asset<AudioClip> CancelDepositSound;
    Asset<AudioClip> EnterGameSound;
    Asset<AudioClip> UnlockNewRoomPurchaseZone;

    void Fields(FieldVisitor& visit);
};

// Plays the sounds of the hub. Silent until `Load` is done, and for good if the configuration is missing.
class HubSounds final : public Service
{
public:
    HubSounds(Application::IAddressableResourcesProvider<SoundsConfig>& provider,
              Application::ISoundsController& sounds)
        : _provider(provider), _sounds(sounds)
    {
    }

    Task<> Load(CancellationToken ct);
    void Play(Asset<AudioClip> SoundsConfig::* sound) const;

private:
    Application::IAddressableResourcesProvider<SoundsConfig>& _provider;
    Application::ISoundsController& _sounds;
    const SoundsConfig* _soundsConfig = nullptr;
};
}
