#include "Application/Scripts/CharacterVisuals/RandomAvatarFromGivenPoolHandle.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::Application
{
Task<> RandomAvatarFromGivenPoolHandle::Dress(CancellationToken ct)
{
    co_await SetAvatar(ct);
    co_await SetHat(ct);
}

Task<> RandomAvatarFromGivenPoolHandle::SetAvatar(CancellationToken ct)
{
    AnnounceAvatarChange();
    if (_avatarIds.empty())
    {
        LogError("AvatarIds given to RandomAvatarFromGivenPoolHandle is empty");
        co_return;
    }
    co_await ReplaceAvatar(_random.Pick(_avatarIds), ct);
}

Task<> RandomAvatarFromGivenPoolHandle::SetHat(CancellationToken ct)
{
    Node* const slot = Avatar() ? Avatar()->PropSlot() : nullptr;
    if (!slot)
    {
        co_return;
    }
    if (_hatIds.empty())
    {
        LogError("HatIds given to RandomAvatarFromGivenPoolHandle is empty");
        co_return;
    }
    co_await _hats.AttachHatToObject(_random.Pick(_hatIds), *slot, ct);
    co_await Listeners().TellInTurn([&](IVisualChangeListener& listener) { return listener.OnHatChanged(ct); }, ct);
}
}
