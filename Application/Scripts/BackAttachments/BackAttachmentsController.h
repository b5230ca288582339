/*
 * Manages the things worn on the back. The generic base does the work, and this class gives its
 * operations the names that IBackAttachmentsController demands. The base also receives the reward
 * handler type, which links rewards of this kind to the controller.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionKindController.h"
#include "Application/Scripts/BackAttachments/BackAttachmentReward.h"

namespace Corvalenta::Application
{
/* Inherits the base's constructors, so a new dependency there needs no change here. */
class BackAttachmentsController final
    : public ExtensionKindController<IBackAttachmentsController, ExtensionKinds::Back, BackAttachmentRewardHandler>
{
public:
    using ExtensionKindController::ExtensionKindController;

    const IAvatarExtensionData* BackAttachments() const override { return Data(); }
    bool OwnsBackAttachment(const std::optional<Id>& id) const override { return Owns(id); }

    Task<Config> GetBackAttachmentConfig(Id id, CancellationToken ct) override { return GetConfig(id, ct); }
    Task<std::vector<Config>> GetAllBackAttachmentConfigs(CancellationToken ct) override { return GetAllConfigs(ct); }

    void AddItem(const Id& id) override { Claim(id); }
    /* The id is optional: without one, the base is asked to equip nothing. */
    void SetExtensionUsed(std::optional<Id> id) override { Equip(id); }
    void ClearNewBackAttachments() override { ClearNew(); }
};
}
