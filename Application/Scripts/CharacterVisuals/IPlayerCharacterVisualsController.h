#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Tasks/Task.h"

#include <memory>
#include <vector>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;

// Where a game keeps the model of a character: a component, or another `Object`.
class ICharacterVisuals
{
public:
    virtual void SetupAvatar(IAvatarBehaviour* avatar) = 0;
    // Null before the first model, and for one that has been destroyed: keep it as a `Ref`.
    virtual IAvatarBehaviour* Avatar() const = 0;
    // Avatars are made below it.
    virtual Node& CharacterContainer() const = 0;
    virtual void SetCharacterContainer(Node& container) = 0;

protected:
    ~ICharacterVisuals() = default;
};

// Dresses a character, and dresses it anew when the player's look changes, until the handle is disposed of or the
// character's holder is destroyed. Dropping the pointer changes nothing.
class ICharacterVisualsHandle
{
public:
    class IVisualChangeListener
    {
    public:
        virtual void OnStartOfAvatarChange() {}
        virtual Task<> OnAvatarChanged(IAvatarBehaviour& avatar, CancellationToken ct) { return {}; }
        virtual Task<> OnHatChanged(CancellationToken ct) { return {}; }
        // Also after the face and what is on the back.
        virtual Task<> OnOutfitChanged(CancellationToken ct) { return {}; }
        virtual void OnAllAccessoriesChanged(IAvatarBehaviour* avatar) {}

    protected:
        ~IVisualChangeListener() = default;
    };

    virtual ~ICharacterVisualsHandle() = default;
    virtual void Initialize() = 0;
    virtual Task<> InstantiateVisuals(CancellationToken ct) = 0;
    virtual void RegisterListener(IVisualChangeListener& listener) = 0;
    // A listener that is an `Object` may simply end instead.
    virtual void UnregisterListener(IVisualChangeListener& listener) = 0;
    // Destroys the model. A second call does nothing.
    virtual void Dispose() = 0;
};

class IPlayerCharacterVisualsController
{
public:
    using Handle = std::shared_ptr<ICharacterVisualsHandle>;

    // The caller registers its listeners and then awaits `InstantiateVisuals`.
    virtual Handle AddVisuals(ICharacterVisuals& visuals) = 0;
    virtual Task<Handle> AddVisualsAndUpdateAppearance(ICharacterVisuals& visuals, CancellationToken ct) = 0;
    virtual Task<Handle> AddRandomAvatarVisualsAndUpdateAppearance(std::vector<AvatarId> avatarIds,
                                                                   std::vector<AvatarExtensionId> hatIds,
                                                                   ICharacterVisuals& visuals,
                                                                   CancellationToken ct) = 0;
    virtual void ClearHandles() = 0;

protected:
    ~IPlayerCharacterVisualsController() = default;
};
}
