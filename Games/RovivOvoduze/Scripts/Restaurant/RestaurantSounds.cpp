/*
 * Sounds come from two sources. Clips named in the configuration need `Load` first, while the pops
 * for picking up and putting down come from the sounds controller and play without it.
 */
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

FIELDS(SoundsConfig, MoneyCollectedSound, DepositMoneySound, UpgradeSound, SellBurgerSound, DoorOpenSound,
       DoorCloseSound, ConfettiSound, BuildSound, SizzleSound)
REGISTER(SoundsConfig)

RestaurantSounds::RestaurantSounds(IAddressableResourcesProvider<SoundsConfig>& provider, ISoundsController& sounds)
    : _provider(provider), _sounds(sounds)
{
}

Task<> RestaurantSounds::Load(CancellationToken ct)
{
    _config = co_await _provider.Get(ct);
}

// The caller names a field, such as `&SoundsConfig::BuildSound`, and `->*` reads it from the
// loaded configuration. A new sound thus needs a field but no new method.
void RestaurantSounds::Play(Asset<AudioClip> SoundsConfig::* clip)
{
    if (_config)
    {
        _sounds.Play(_config->*clip);
    }
}

void RestaurantSounds::PlayPickUp(int streak)
{
    PlayOnScale(_sounds.DefaultPop(), streak);
}

void RestaurantSounds::PlayPutDown(int streak)
{
    PlayOnScale(_sounds.DefaultPop02(), streak);
}

void RestaurantSounds::PlayOnScale(const Asset<AudioClip>& clip, int streak)
{
    // Longer streaks repeat the highest pitch: a streak of 30 sounds like one of 24.
    constexpr int highestStep = 24;
    const float pitch =
        SoundPitchHelper::GetMusicalScalePitch(SoundPitchHelper::Scale::Major, std::min(streak, highestStep));
    _sounds.Play(clip, pitch, /*volumeScale=*/1, ISoundsController::Source::FX2);
}
}
