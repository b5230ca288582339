/*
 * Declares the screen that joins the wardrobe's tabs to the character on the podium. The tabs hold
 * the selection and preview, and this class turns changes of them into models, texts and sounds,
 * then hands the final selection to the handle's callbacks.
 */
#pragma once

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

#include <array>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class CharacterPreview;
class IAvatarBehaviour;
class WardrobeTab;
struct CloseTabUIs;

// The wardrobe. The player can try on anything. When the screen closes, it reports which of the player's own things are
// selected.
class PlayerCharacterCustomizationUIRoot final : public UIRoot<PlayerCharacterCustomizationUIHandle>,
                                                 public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

    std::array<WardrobeTab*, 5> AllTabs() const;
    std::array<WardrobeTab*, 4> ExtensionTabs() const;
    void OpenTab(WardrobeTab& opened);
    // Replaces the character, then dresses the new one through DressNewCharacter, because clothes
    // do not carry over from the old model.
    Task<> PreviewAvatar(CancellationToken ct);
    void DressNewCharacter(const IAvatarBehaviour& character);
    // Takes off the old piece before it loads the new one, so two pieces of one kind are never
    // worn together.
    Task<> PreviewExtension(WardrobeTab& tab, CancellationToken ct);
    void ShowItem(const WardrobeTab& tab, const std::optional<WardrobeEntry>& entry, const std::string& emptyText);
    void PlayEquipAnimation();
    WardrobeChoice Choice() const;
    void ReportChoice() const;

    Ref<Button> _closeButton;
    Ref<Node> _loadingScreen;
    Ref<Text> _ownedItemsTextField;
    Ref<Text> _itemName;
    Ref<Text> _itemOrigin; // where to get a thing that is only tried on
    Ref<CharacterPreview> _preview;
    Ref<WardrobeTab> _skinsTab;
    Ref<WardrobeTab> _hatsTab;
    Ref<WardrobeTab> _outfitsTab;
    Ref<WardrobeTab> _facesTab;
    Ref<WardrobeTab> _backAttachmentsTab;
    Asset<AudioClip> _equipSound;

    // Filled by LoadAssets and moved out by Idle once the loading screen is gone.
    std::vector<WardrobeEntry> _avatarsToLoadLater;
    // The frame of the last call that was allowed to play the equip sound. Calls behind the
    // loading screen do not change it.
    std::uint64_t _lastSoundFrame = 0;
};
}
