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

// The materials for the game's colors, shared by everything that has one of them.
struct ColorMaterials : ICheckedAsset
{
    std::vector<Material> Materials; // by the value of `PlayColor`

    virtual ~ColorMaterials() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
    const Material& Of(PlayColor color) const { return Materials.at(static_cast<int>(color)); }
};

// Writes a multiplier such as "1.7" without the rounding error that 1 + 7 * 0.1 has.
std::string MultiplierText(double multiplier);
}
