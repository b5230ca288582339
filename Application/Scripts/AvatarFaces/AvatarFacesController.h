/*
 * Implements the faces interface by forwarding its methods to the base class that the kinds of
 * extensions share, here set to faces.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionKindController.h"
#include "Application/Scripts/AvatarFaces/AvatarFaceReward.h"

namespace Corvalenta::Application
{
/* Has no state of its own, and inherits its constructor, so a new dependency belongs in the base. */
class AvatarFacesController final
    : public ExtensionKindController<IAvatarFacesController, ExtensionKinds::Faces, AvatarFaceRewardHandler>
{
public:
    using ExtensionKindController::ExtensionKindController;

    const IAvatarExtensionData* Faces() const override { return Data(); }
    bool OwnsFace(const std::optional<Id>& id) const override { return Owns(id); }

    Task<Config> GetFaceConfig(Id id, CancellationToken ct) override { return GetConfig(id, ct); }
    Task<std::vector<Config>> GetAllFaceConfigs(CancellationToken ct) override { return GetAllConfigs(ct); }

    void AddItem(const Id& id) override { Claim(id); }
    void SetExtensionUsed(std::optional<Id> id) override { Equip(id); }
    void ClearNewFaces() override { ClearNew(); }
};
}
