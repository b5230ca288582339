#include "Application/Scripts/AvatarExtensions/AvatarExtensionData.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"

namespace Corvalenta::Application
{
namespace
{
// Saved lists only grow or are emptied, so that is all that subscribers hear.
void Follow(ReactiveList<AvatarExtensionId>& list, const std::vector<std::string>& saved)
{
    if (saved.size() < list.Values().size())
    {
        list.Clear();
    }
    while (list.Values().size() < saved.size())
    {
        list.Add({saved[list.Values().size()]});
    }
}
}

void AvatarExtensionData::Update(const AvatarExtensionSaveState& record)
{
    Follow(_items, *record.UnlockedExtensions);
    Follow(_newItems, *record.NewItems);
    _current.Set(ExtensionIdOf(record.Current));
}
}
