#include "Application/Scripts/CharacterVisuals/CharacterVisualsHandle.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"

namespace Corvalenta::Application
{
CharacterVisualsHandle::CharacterVisualsHandle(ICharacterVisuals& visuals, IAvatarsController& avatars)
    : _visuals(visuals), _avatars(avatars), _life({_visuals.TargetObject()->DestructionToken()})
{
}

void CharacterVisualsHandle::Dispose()
{
    if (std::exchange(_isDisposed, true))
    {
        return;
    }
    _listeners.Clear();
    OnDisposed();
    const IAvatarBehaviour* const avatar = _visuals ? _visuals->Avatar() : nullptr;
    if (Node* const model = avatar ? avatar->GameObject() : nullptr)
    {
        Destroy(*model);
    }
    // This must come last, and use a copy of the source: cancelling makes the controller drop its pointer to this
    // handle, which may destroy it.
    CancellationSource life = _life;
    life.Cancel();
}

ICharacterVisuals& CharacterVisualsHandle::Holder() const
{
    if (_isDisposed || !_visuals)
    {
        throw Cancelled{};
    }
    return *_visuals;
}

void CharacterVisualsHandle::AnnounceAvatarChange() const
{
    _listeners.Tell([](IVisualChangeListener& listener) { listener.OnStartOfAvatarChange(); });
}

Task<> CharacterVisualsHandle::ReplaceAvatar(std::optional<AvatarId> id, CancellationToken ct)
{
    Node& container = Holder().CharacterContainer();
    const Ref<IAvatarBehaviour> avatar =
        co_await (id ? _avatars.UpdateAvatar(*id, container, ct) : _avatars.UpdateAvatar(container, ct));
    if (!avatar)
    {
        co_return;
    }
    Holder().SetupAvatar(avatar.Get());
    // The model may be replaced again while one of the listeners is still working.
    co_await _listeners.TellInTurn([&](IVisualChangeListener& listener)
                                   { return avatar ? listener.OnAvatarChanged(*avatar, ct) : Task<>{}; }, ct);
}
}
