#include "Application/Scripts/AvatarExtensions/AvatarExtensionData.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"

namespace Corvalenta::Application
{
namespace
{
// Makes `list` equal to the saved one. Saved lists only ever grow at their end or are cleared, so no other change has
// to be told to subscribers.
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
