/*
 * Describes changes to the saved avatars and extensions as small values, each with an `Execute`
 * that edits the record it is given. `AvatarsController` hands the avatar commands to the save
 * state's `ModifyState`. Most extension data is split by kind, so those commands also name the
 * kind, and `EditExtensions` picks its part of the record.
 */
#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/SaveState/OwnedIds.h"

namespace Corvalenta::Application
{
struct UnlockAvatarCommand
{
    AvatarId Avatar;
    // Lists the avatar among the new ones too; the default avatar is unlocked without this.
    bool IsNewAvatar = false;

    void Execute(AvatarsSaveState& avatars) const
    {
        UnlockOnce(avatars.UnlockedAvatars, avatars.NewItems, Avatar.Value, IsNewAvatar);
    }
};

struct SetCurrentAvatarCommand
{
    AvatarId Avatar;

    // An id without a value is saved as `default`, so this command cannot leave the player without
    // an avatar.
    void Execute(AvatarsSaveState& avatars) const { avatars.Current = Avatar.Value.value_or(*DefaultAvatarId.Value); }
};

struct ClearNewAvatars
{
    void Execute(AvatarsSaveState& avatars) const { avatars.NewItems.Edit().clear(); }
};

// Adds the extension to the saved lists without checking whether the player has it already: it is then listed twice.
struct UnlockAvatarExtensionCommand
{
    std::string ExtensionType;
    AvatarExtensionId Extension;
    bool IsNew = false;

    void Execute(AvatarsSaveState& avatars) const
    {
        AvatarExtensionSaveState& kind = avatars.EditExtensions(ExtensionType);
        kind.UnlockedExtensions.Edit().push_back(Extension.Id);
        if (IsNew)
        {
            kind.NewItems.Edit().push_back(Extension.Id);
        }
    }
};

struct ClearNewExtensionsByTypeCommand
{
    std::string ExtensionType;

    void Execute(AvatarsSaveState& avatars) const { avatars.EditExtensions(ExtensionType).NewItems.Edit().clear(); }
};

struct SetCurrentExtensionCommand
{
    std::string ExtensionType;
    std::optional<AvatarExtensionId> Extension; // empty to take off what is worn

    // An empty `Extension` stays empty through `TextOf`, which is how a thing is taken off.
    void Execute(AvatarsSaveState& avatars) const { avatars.EditExtensions(ExtensionType).Current = TextOf(Extension); }
};
}
