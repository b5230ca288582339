/*
 * Looks up and edits the part of the save state that records avatars and their extensions. Reading
 * never creates a record, while editing creates the one it needs.
 */
#include "Application/Scripts/Avatars/AvatarsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(AvatarExtensionSaveState, UnlockedExtensions, NewItems, Current)
FIELDS(AvatarsSaveState, Unknown, UnlockedAvatars, UnlockedAvatarExtensions, Current, NewItems)

bool AvatarsSaveState::OwnsItem(const std::string& kind, const std::string& id) const
{
    const auto& owned = *GetExtensions(kind).UnlockedExtensions;
    return std::ranges::find(owned, id) != owned.end();
}

const AvatarExtensionSaveState& AvatarsSaveState::GetExtensions(const std::string& kind) const
{
    // One shared empty record, static so that the returned reference stays valid. Asking for a
    // kind without an entry thus leaves the saved map unchanged.
    static const AvatarExtensionSaveState untouched;
    const auto extensions = UnlockedAvatarExtensions->find(kind);
    return extensions != UnlockedAvatarExtensions->end() ? extensions->second : untouched;
}

AvatarExtensionSaveState& AvatarsSaveState::EditExtensions(const std::string& kind)
{
    // The index operator inserts an empty record for a new kind. References into a std::map
    // survive later insertions, so editing "Hats" and then "Faces" leaves the first reference
    // valid.
    auto& extensions = UnlockedAvatarExtensions.Edit()[kind];
    extensions.UnlockedExtensions.Edit();
    extensions.NewItems.Edit();
    return extensions;
}

AvatarsSaveState& AvatarsSaveState::In(ApplicationSaveState& state)
{
    return state.AvatarsSaveState.Edit();
}
}
