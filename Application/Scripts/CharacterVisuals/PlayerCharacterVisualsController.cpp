#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisualsController.h"

#include "Application/Scripts/CharacterVisuals/RandomAvatarFromGivenPoolHandle.h"
#include "Application/Scripts/CharacterVisuals/UpdateCharacterVisualsOnChangeHandle.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
using Handle = IPlayerCharacterVisualsController::Handle;

Task<Handle> Dress(Handle handle, CancellationToken ct)
{
    co_await handle->InstantiateVisuals(ct);
    co_return handle;
}
}

Handle PlayerCharacterVisualsController::AddVisuals(ICharacterVisuals& visuals)
{
    return Add(MakeOwned<UpdateCharacterVisualsOnChangeHandle>(visuals, _avatars, _extensions, _kinds, _customization));
}

Task<Handle> PlayerCharacterVisualsController::AddVisualsAndUpdateAppearance(ICharacterVisuals& visuals,
                                                                             CancellationToken ct)
{
    return Dress(AddVisuals(visuals), std::move(ct));
}

Task<Handle> PlayerCharacterVisualsController::AddRandomAvatarVisualsAndUpdateAppearance(
    std::vector<AvatarId> avatarIds, std::vector<AvatarExtensionId> hatIds, ICharacterVisuals& visuals,
    CancellationToken ct)
{
    return Dress(Add(MakeOwned<RandomAvatarFromGivenPoolHandle>(visuals, std::move(avatarIds), std::move(hatIds),
                                                                _avatars, _kinds.HatsController, _random)),
                 std::move(ct));
}

void PlayerCharacterVisualsController::ClearHandles()
{
    for (const Handle& handle : std::exchange(_handles, {}))
    {
        handle->Dispose();
    }
}

Handle PlayerCharacterVisualsController::Add(Owned<CharacterVisualsHandle> made)
{
    // The pointer owns the `Owned`, not the object itself. A coroutine of the handle may drop the last pointer: `Owned`
    // then ends the object, but its memory stays until that coroutine has returned.
    CharacterVisualsHandle& object = *made;
    Handle handle{std::make_shared<Owned<CharacterVisualsHandle>>(std::move(made)), &object};
    handle->Initialize();
    Keep(handle, object.Life()).Forget();
    return handle;
}

Task<> PlayerCharacterVisualsController::Keep(Handle handle, CancellationToken life)
{
    _handles.push_back(handle);
    const Utils::Scope forget{[&]
                              {
                                  handle->Dispose();
                                  std::erase(_handles, handle);
                              }};
    co_await Forever();
}
}
