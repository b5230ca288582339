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

// Implemented by the class with which a game holds a character's model: a component, or another `Object`.
class ICharacterVisuals
{
public:
    virtual void SetupAvatar(IAvatarBehaviour* avatar) = 0;
    // Null before the first model is set, and after the model was destroyed. That happens for instance when the player
    // chooses another avatar, so keep it as a `Ref`.
    virtual IAvatarBehaviour* Avatar() const = 0;
    // The node below which the avatar's model is created.
    virtual Node& CharacterContainer() const = 0;
    virtual void SetCharacterContainer(Node& container) = 0;

protected:
    ~ICharacterVisuals() = default;
};

// Gives a character its avatar and clothes. Unless the look is random, updates them when the player's look changes.
// That goes on until `Dispose` is called or the character's holder is destroyed, even if the caller drops its pointer
// to the handle.
class ICharacterVisualsHandle
{
public:
    class IVisualChangeListener
    {
    public:
        // Called before the old model, if there is one, is destroyed.
        virtual void OnStartOfAvatarChange() {}
        virtual Task<> OnAvatarChanged(IAvatarBehaviour& avatar, CancellationToken ct) { return {}; }
        virtual Task<> OnHatChanged(CancellationToken ct) { return {}; }
        // Called when the outfit, the face or the thing on the character's back has changed.
        virtual Task<> OnOutfitChanged(CancellationToken ct) { return {}; }
        // Called last, when the character has put everything on. Never called for a random look. `avatar` is
        // null if the character has no model.
        virtual void OnAllAccessoriesChanged(IAvatarBehaviour* avatar) {}

    protected:
        ~IVisualChangeListener() = default;
    };

    virtual ~ICharacterVisualsHandle() = default;
    // Called once, by the controller that makes the handle.
    virtual void Initialize() = 0;
    virtual Task<> InstantiateVisuals(CancellationToken ct) = 0;
    virtual void RegisterListener(IVisualChangeListener& listener) = 0;
    // Not needed for a listener that derives from `Object`: it is forgotten when it is destroyed.
    virtual void UnregisterListener(IVisualChangeListener& listener) = 0;
    // Destroys the character's model. Further calls do nothing.
    virtual void Dispose() = 0;
};

// Gives the characters in games their avatars and clothes.
class IPlayerCharacterVisualsController
{
public:
    using Handle = std::shared_ptr<ICharacterVisualsHandle>;

    // Does not create the model yet: the caller can first register its listeners, and then awaits `InstantiateVisuals`.
    virtual Handle AddVisuals(ICharacterVisuals& visuals) = 0;
    virtual Task<Handle> AddVisualsAndUpdateAppearance(ICharacterVisuals& visuals, CancellationToken ct) = 0;
    // Gives the character a random avatar and a random hat from these lists, which it keeps when the player's look
    // changes.
    virtual Task<Handle> AddRandomAvatarVisualsAndUpdateAppearance(std::vector<AvatarId> avatarIds,
                                                                   std::vector<AvatarExtensionId> hatIds,
                                                                   ICharacterVisuals& visuals,
                                                                   CancellationToken ct) = 0;
    // Disposes of all handles, and with them of all models.
    virtual void ClearHandles() = 0;

protected:
    ~IPlayerCharacterVisualsController() = default;
};
}
