/*
 * Loads a face reward's config, whose stored field name differs from the member's.
 */
#include "Application/Scripts/AvatarFaces/AvatarFaceReward.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
void AvatarFaceRewardConfig::Fields(FieldVisitor& visit)
{
    visit("_faceConfig", _config);
}
REGISTER(AvatarFaceRewardConfig)
}
