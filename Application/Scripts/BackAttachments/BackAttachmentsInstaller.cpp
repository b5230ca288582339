/*
 * Registers the back attachments controller under its interface, and a factory that makes reward
 * handlers from a reward config, in the given container.
 */
#include "Application/Scripts/BackAttachments/BackAttachmentsInstaller.h"

#include "Application/Scripts/BackAttachments/BackAttachmentsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void BackAttachmentsInstaller::InstallBindings(Container& container) const
{
    container.Bind<BackAttachmentsController, IBackAttachmentsController>();
    container.BindFactory<BackAttachmentRewardHandler, const IBackAttachmentRewardConfig&>();
}
}
