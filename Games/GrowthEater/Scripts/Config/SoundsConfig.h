/*
 * Groups the game's sound clips in one resource, which the controller hands to the session
 * whenever a level begins.
 */
#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::GrowthEater
{
struct SoundsConfig
{
    Asset<AudioClip> EatingSound;
    Asset<AudioClip> GrowingSound;
    Asset<AudioClip> BossTakeDamageSound;
    Asset<AudioClip> BossDieSound;
    Asset<AudioClip> BossGroundSlamSound;
    Asset<AudioClip> LevelFailedSound;

    void Fields(FieldVisitor& visit);
};
}
