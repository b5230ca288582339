/*
 * Offers the generic operations of `ExtensionKindController` under the outfit names of
 * `IOutfitsController`. It keeps no state of its own: each method forwards to the base, which is
 * set to the outfits kind and their reward handler.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionKindController.h"
#include "Application/Scripts/Outfits/OutfitReward.h"

namespace Corvalenta::Application
{
class OutfitsController final
    : public ExtensionKindController<IOutfitsController, ExtensionKinds::Outfits, OutfitRewardHandler>
{
public:
    using ExtensionKindController::ExtensionKindController;

    const IAvatarExtensionData* Outfits() const override { return Data(); }
    bool OwnsOutfit(const std::optional<Id>& id) const override { return Owns(id); }

    Task<Config> GetOutfitConfig(Id id, CancellationToken ct) override { return GetConfig(id, ct); }
    Task<std::vector<Config>> GetAllOutfitConfigs(CancellationToken ct) override { return GetAllConfigs(ct); }

    void AddItem(const Id& id) override { Claim(id); }
    /* An empty `id` is passed on as it is. */
    void SetExtensionUsed(std::optional<Id> id) override { Equip(id); }
    void ClearNewOutfits() override { ClearNew(); }
};
}
