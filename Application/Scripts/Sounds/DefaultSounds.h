/*
 * Groups the clips that `SoundsController` loads as a single asset and hands out as defaults.
 */
#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::Application
{
struct DefaultSounds
{
    Asset<AudioClip> GenericPopSound;
    Asset<AudioClip> GenericPop02Sound;
    Asset<AudioClip> UIShowSound;
    Asset<AudioClip> UIHideSound;
    Asset<AudioClip> UIButtonTapSound;
    Asset<AudioClip> UIButtonCloseSound;
    Asset<AudioClip> GainExperienceSound;

    /* Defined by the `FIELDS` list in SoundsController.cpp, which has to name a new clip too. */
    void Fields(FieldVisitor& visit);
};
}
