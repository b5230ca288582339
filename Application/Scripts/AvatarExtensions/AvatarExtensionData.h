#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"

namespace Corvalenta::Application
{
struct AvatarExtensionSaveState;

// What the player has of one kind, as subscribers see it. `Update` copies the saved record into this object, which is
// never replaced, so subscriptions stay valid.
class AvatarExtensionData final : public IAvatarExtensionData
{
public:
    const ReactiveList<AvatarExtensionId>& Items() const override { return _items; }
    const ReactiveList<AvatarExtensionId>& NewItems() const override { return _newItems; }
    const ReadOnlyProperty<std::optional<AvatarExtensionId>>& Current() const override { return _current; }

    void Update(const AvatarExtensionSaveState& record);

private:
    ReactiveList<AvatarExtensionId> _items;
    ReactiveList<AvatarExtensionId> _newItems;
    Property<std::optional<AvatarExtensionId>> _current;
};
}
