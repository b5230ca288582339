#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Random;
}

namespace Corvalenta::RaraDuvavad
{
struct SoundsConfig
{
    std::vector<Asset<AudioClip>> WoodCuttingSounds;
    Asset<AudioClip> TreeFelledSound;
    Asset<AudioClip> CarTransitionEnterSound;
    Asset<AudioClip> CarTransitionExitSound;
    Asset<AudioClip> CoinCollectingSound;
    Asset<AudioClip> WoodLogCollectingSound;
    Asset<AudioClip> CollectPowerUpSound;
    Asset<AudioClip> PowerUpSpawnSound;

    void Fields(FieldVisitor& visit);
};

// Plays the sounds of the levels. Silent until `Load` is done, and for good if the configuration is missing.
class GameSounds final : public Service
{
public:
    GameSounds(Application::IAddressableResourcesProvider<SoundsConfig>& provider,
               Application::ISoundsController& sounds, Random& random);

    Task<> Load(CancellationToken ct);
    void Play(Asset<AudioClip> SoundsConfig::* clip,
              Application::ISoundsController::Source source = Application::ISoundsController::Source::FX1);
    // Plays one blow for each tree that is hit, in short succession.
    Task<> PlayWoodCutting(int count);

private:
    Application::IAddressableResourcesProvider<SoundsConfig>& _provider;
    Application::ISoundsController& _sounds;
    Random& _random;
    const SoundsConfig* _config = nullptr;
};
}
