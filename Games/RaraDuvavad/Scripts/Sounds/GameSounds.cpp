/*
 * Resolves clips from a configuration fetched by `Load` and passes them to the sounds controller.
 * Callers name a clip by member pointer, so it is looked up only at the moment of playing.
 */
#include "Games/RaraDuvavad/Scripts/Sounds/GameSounds.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

FIELDS(SoundsConfig, WoodCuttingSounds, TreeFelledSound, CarTransitionEnterSound, CarTransitionExitSound,
       CoinCollectingSound, WoodLogCollectingSound, CollectPowerUpSound, PowerUpSpawnSound)
REGISTER(SoundsConfig)

GameSounds::GameSounds(IAddressableResourcesProvider<SoundsConfig>& provider, ISoundsController& sounds, Random& random)
    : _provider(provider), _sounds(sounds), _random(random)
{
}

Task<> GameSounds::Load(CancellationToken ct)
{
    _config = co_await _provider.Get(ct);
}

void GameSounds::Play(Asset<AudioClip> SoundsConfig::* clip, ISoundsController::Source source)
{
    if (_config)
    {
        _sounds.Play(_config->*clip, /*pitch=*/1, /*volumeScale=*/1, source);
    }
}

Task<> GameSounds::PlayWoodCutting(int count)
{
    for (int blow = 0; blow < count; ++blow)
    {
        // Tested anew for each blow: a configuration that arrives midway makes the remaining blows
        // audible.
        if (_config && !_config->WoodCuttingSounds.empty())
        {
            _sounds.Play(_random.Pick(_config->WoodCuttingSounds));
        }
        // Also awaited after the last blow, and when nothing is played, so three trees take at
        // least 0.15 seconds.
        co_await Delay(0.05);
    }
}
}
