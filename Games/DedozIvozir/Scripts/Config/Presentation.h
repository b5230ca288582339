#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Fields/Fields.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <string>
#include <vector>

namespace Corvalenta::DedozIvozir
{
struct SoundsConfig
{
    Asset<AudioClip> UpgradeSound;
    Asset<AudioClip> PassGateSound;
    Asset<AudioClip> CollectPositiveSound;
    Asset<AudioClip> CollectNegativeSound;
    Asset<AudioClip> CollectCoinSound;
    Asset<AudioClip> WallCollisionSound;
    Asset<AudioClip> PunchingSound;
    Asset<AudioClip> BossGroundCollisionSound;
    Asset<AudioClip> PlayerDieSound;
    Asset<AudioClip> WhooshSound;
    Asset<AudioClip> FinalBlowSound;
    std::vector<Asset<AudioClip>> FootstepSounds;

    void Fields(FieldVisitor& visit);
};

// How everything that has one of the game's colors shows it.
struct ColorMaterials : ICheckedAsset
{
    std::vector<Material> Materials; // by the color's value

    virtual ~ColorMaterials() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
    const Material& Of(PlayColor color) const { return Materials.at(static_cast<int>(color)); }
};

// "1.7", also for 1 + 7 x 0.1.
std::string MultiplierText(double multiplier);
}
