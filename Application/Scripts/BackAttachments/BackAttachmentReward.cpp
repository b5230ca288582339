/*
 * Reads the back attachment reward's configuration field.
 */
#include "Application/Scripts/BackAttachments/BackAttachmentReward.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
void BackAttachmentRewardConfig::Fields(FieldVisitor& visit)
{
    // The key is written out because it differs from the member's name.
    visit("_backAttachmentConfig", _config);
}
REGISTER(BackAttachmentRewardConfig)
}
