#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionHandlerControllers.h"
#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/CharacterVisuals/ListenerList.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAvatarExtensionsController;
class IAvatarsController;
class ISaveStateController;
class IUIBlockerController;
class IUIController;
class PlayerCharacterAnalyticsController;

// Owns the player's look as games show it, and opens the wardrobe. The look is read from the saved record at the start,
// when the first hat is put on, and when the wardrobe closes. Anything that is equipped in another way becomes visible
// at the next of these moments.
class PlayerCharacterCustomizationController final : public Service,
                                                     public IPlayerCharacterCustomizationController,
                                                     public PlayerCharacterCustomizationUIHandle::ICallbacks,
                                                     public IInitializable
{
public:
    PlayerCharacterCustomizationController(IUIController& ui, IUIBlockerController& uiBlocker,
                                           ISaveStateController& saveState, IHatsController& hats,
                                           PlayerCharacterAnalyticsController& analytics, IAvatarsController& avatars,
                                           CancellationToken cancellationToken, IAvatarExtensionsController& extensions,
                                           IOutfitsController& outfits, IAvatarFacesController& faces,
                                           IBackAttachmentsController& backAttachments);

    void Initialize() override;

    const ReadOnlyProperty<std::optional<CharacterCustomizationSetup>>& CurrentAppearance() const override
    {
        return _appearance;
    }
    Task<> ShowPlayerCustomizationUI(bool areThereHatNotifications, CancellationToken ct) override;
    void RegisterListener(ICharacterChangeListener& listener) override { _listeners.Add(listener); }
    void UnregisterListener(ICharacterChangeListener& listener) override { _listeners.Remove(listener); }

    void OnClose(Extensions avatarExtensions, const WardrobeChoice& choice) override;
    std::vector<std::string> CharacterUpdated(Extensions avatarExtensions) override;

private:
    void UpdateAppearanceProperty();
    Task<> TellListeners(CancellationToken ct);
    Task<std::shared_ptr<UIHandle>> LoadWardrobe(CancellationToken ct);
    void ClearNewMarks();

    IUIController& _ui;
    IUIBlockerController& _uiBlocker;
    ISaveStateController& _saveState;
    PlayerCharacterAnalyticsController& _analytics;
    IAvatarsController& _avatars;
    IAvatarExtensionsController& _extensions;
    ExtensionHandlerControllers _kinds;
    CancellationToken _cancellationToken; // the application's, because listeners go on after the wardrobe has closed

    ListenerList<ICharacterChangeListener> _listeners;
    Property<std::optional<CharacterCustomizationSetup>> _appearance;
};
}
