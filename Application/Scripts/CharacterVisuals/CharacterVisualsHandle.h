#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/CharacterVisuals/ListenerList.h"
#include "Engine/Services/Service.h"

#include <optional>

namespace Corvalenta::Application
{
class IAvatarsController;

// Base of the classes that give a character its avatar and clothes. `Dispose`, or the end of the character's holder,
// cancels whatever the handle is doing.
class CharacterVisualsHandle : public Service, public ICharacterVisualsHandle
{
public:
    void Initialize() override {}
    Task<> InstantiateVisuals(CancellationToken ct) final { return Dress(WhileAlive(ct)); }
    void RegisterListener(IVisualChangeListener& listener) final { _listeners.Add(listener); }
    void UnregisterListener(IVisualChangeListener& listener) final { _listeners.Remove(listener); }
    void Dispose() final;

    // Cancelled by `Dispose`, and when the character's holder is destroyed.
    CancellationToken Life() const { return _life.Token(); }

protected:
    CharacterVisualsHandle(ICharacterVisuals& visuals, IAvatarsController& avatars);

    virtual Task<> Dress(CancellationToken ct) = 0;
    virtual void OnDisposed() {}

    CancellationToken WhileAlive(const CancellationToken& ct) const { return CancellationSource{ct, Life()}.Token(); }
    // Throws `Cancelled` if the handle was disposed of or the character's holder was destroyed.
    ICharacterVisuals& Holder() const;
    IAvatarBehaviour* Avatar() const { return Holder().Avatar(); }
    const ListenerList<IVisualChangeListener>& Listeners() const { return _listeners; }

    void AnnounceAvatarChange() const;
    // Without an id, the character gets the player's avatar.
    Task<> ReplaceAvatar(std::optional<AvatarId> id, CancellationToken ct);

private:
    Ref<ICharacterVisuals> _visuals;
    IAvatarsController& _avatars;
    ListenerList<IVisualChangeListener> _listeners;
    CancellationSource _life;
    bool _isDisposed = false;
};
}
