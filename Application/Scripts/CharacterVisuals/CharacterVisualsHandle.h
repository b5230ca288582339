#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/CharacterVisuals/ListenerList.h"
#include "Engine/Services/Service.h"

#include <optional>

namespace Corvalenta::Application
{
class IAvatarsController;

// What all ways of dressing a character share. Whatever one of them is doing is cancelled when its life ends.
class CharacterVisualsHandle : public Service, public ICharacterVisualsHandle
{
public:
    void Initialize() override {}
    Task<> InstantiateVisuals(CancellationToken ct) final { return Dress(WhileAlive(ct)); }
    void RegisterListener(IVisualChangeListener& listener) final { _listeners.Add(listener); }
    void UnregisterListener(IVisualChangeListener& listener) final { _listeners.Remove(listener); }
    void Dispose() final;

    // Cancelled by `Dispose`, and with the holder.
    CancellationToken Life() const { return _life.Token(); }

protected:
    CharacterVisualsHandle(ICharacterVisuals& visuals, IAvatarsController& avatars);

    virtual Task<> Dress(CancellationToken ct) = 0;
    virtual void OnDisposed() {}

    CancellationToken WhileAlive(const CancellationToken& ct) const { return CancellationSource{ct, Life()}.Token(); }
    // Throws `Cancelled` once there is nobody to dress any more.
    ICharacterVisuals& Holder() const;
    IAvatarBehaviour* Avatar() const { return Holder().Avatar(); }
    const ListenerList<IVisualChangeListener>& Listeners() const { return _listeners; }

    void AnnounceAvatarChange() const;
    // For no id, the player's.
    Task<> ReplaceAvatar(std::optional<AvatarId> id, CancellationToken ct);

private:
    Ref<ICharacterVisuals> _visuals;
    IAvatarsController& _avatars;
    ListenerList<IVisualChangeListener> _listeners;
    CancellationSource _life;
    bool _isDisposed = false;
};
}
