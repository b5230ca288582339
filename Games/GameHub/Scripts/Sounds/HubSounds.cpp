/*
 * Fetches the sound configuration and plays a clip from it, which the caller names by a pointer to
 * a member such as `&SoundsConfig::EnterGameSound`.
 */
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"

#include "Application/Scripts/Sounds/ISoundsController.h"

namespace Corvalenta::GameHub
{
FIELDS(SoundsConfig, RoomOpenedSound, RoomBuildingCompleteSound, CollectSoftCurrencySound, DepositSoftCurrencyLoopSound,
       CancelDepositSound, EnterGameSound, UnlockNewRoomPurchaseZone)
REGISTER(SoundsConfig)

Task<> HubSounds::Load(CancellationToken ct)
{
    _soundsConfig = co_await _provider.Get(ct);
}

void HubSounds::Play(Asset<AudioClip> SoundsConfig::* sound) const
{
    if (_soundsConfig)
    {
        _sounds.Play(_soundsConfig->*sound);
    }
}
}
