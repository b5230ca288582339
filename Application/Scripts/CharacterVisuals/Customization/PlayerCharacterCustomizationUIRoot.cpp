/*
 * Runs the wardrobe screen: tabs of tiles, and a character on a podium that tries things on. Init
 * hands the handle's shelves to the tabs and subscribes to each tab's Previewed property; a change
 * of that property, by a tile, a tab switch or a new avatar, loads a model and puts it on the
 * podium. LoadAssets has to run before Idle, because it sets aside the avatars that Idle loads
 * later. Idle fills in the worn clothes, waits for the close button and reports what is Selected.
 */
#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIRoot.h"

#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/CharacterVisuals/Customization/CharacterPreview.h"
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeTab.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
// The number of avatar tiles that are wholly visible when the screen opens. The others load later.
constexpr std::ptrdiff_t FirstAvatarCount = 9;
constexpr float YawForBags = 160; // in degrees; shows the character's back
}

COMPONENT(PlayerCharacterCustomizationUIRoot, UIRoot, _closeButton, _loadingScreen, _ownedItemsTextField, _itemName,
          _itemOrigin, _preview, _skinsTab, _hatsTab, _outfitsTab, _facesTab, _backAttachmentsTab, _equipSound)

std::array<WardrobeTab*, 5> PlayerCharacterCustomizationUIRoot::AllTabs() const
{
    return {&*_hatsTab, &*_skinsTab, &*_outfitsTab, &*_facesTab, &*_backAttachmentsTab};
}

// Leaves out the tab of the avatars, which has no `_blocker`. SetWearable dereferences that field,
// so call it only for the tabs returned here.
std::array<WardrobeTab*, 4> PlayerCharacterCustomizationUIRoot::ExtensionTabs() const
{
    return {&*_hatsTab, &*_outfitsTab, &*_facesTab, &*_backAttachmentsTab};
}

void PlayerCharacterCustomizationUIRoot::Init()
{
    _preview->Setup();
    _skinsTab->Setup(Handle().Avatars);
    _hatsTab->Setup(Handle().Hats);
    _outfitsTab->Setup(Handle().Outfits);
    _facesTab->Setup(Handle().Faces);
    _backAttachmentsTab->Setup(Handle().BackAttachments);

    // Must come before the OpenTab call at the end of Init, which copies Selected to Previewed and
    // thereby starts loading the player's avatar.
    _skinsTab->Selection.Selected.Set(Handle().Avatars.Current);
    _skinsTab->Selection.Previewed.OnChange(this, [this] { PreviewAvatar(_skinsTab->BeginPreview()).Forget(); });
    for (WardrobeTab* const tab : ExtensionTabs())
    {
        // Each tab has its own preview token, so a new hat cancels the token of the previous hat's
        // load but not that of an outfit.
        tab->Selection.Previewed.OnChange(this, [this, tab] { PreviewExtension(*tab, tab->BeginPreview()).Forget(); });
    }
    for (WardrobeTab* const tab : AllTabs())
    {
        tab->TabButton().Clicked.Subscribe(this, [this, tab] { OpenTab(*tab); });
    }
    OpenTab(*_skinsTab);
}

Task<> PlayerCharacterCustomizationUIRoot::LoadAssets(CancellationToken ct)
{
    const std::vector<WardrobeEntry> avatars = _skinsTab->Entries();
    // With 12 avatars, 9 load now and 3 later. With 5, `rest` is the end of the list and nothing
    // is left for later.
    const auto rest = avatars.begin() + std::min(FirstAvatarCount, std::ssize(avatars));
    _avatarsToLoadLater.assign(rest, avatars.end());
    return _skinsTab->LoadTiles({avatars.begin(), rest}, std::move(ct));
}

Task<> PlayerCharacterCustomizationUIRoot::Idle(CancellationToken ct)
{
    {
        // The screen cannot be closed before it knows what the player wears. Another tab of the bar that is touched
        // until then would open beside it.
        const auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
        co_await WhenAll(_hatsTab->SelectInitial(ct), _outfitsTab->SelectInitial(ct), _facesTab->SelectInitial(ct),
                         _backAttachmentsTab->SelectInitial(ct));
    }
    _loadingScreen->SetActive(false);

    // Not awaited, so that the player can use and close the screen while tiles are still loading.
    _skinsTab->LoadTiles(std::move(_avatarsToLoadLater), ct).Forget();
    for (WardrobeTab* const tab : ExtensionTabs())
    {
        tab->LoadTiles(tab->Entries(), ct).Forget();
    }

    // A cancel during the wait above leaves Idle without a report, at a time when Selected may
    // still lack what the player wears.
    try
    {
        co_await NextClick(_closeButton);
    }
    catch (const Cancelled&)
    {
        // Something else than the player has closed the wardrobe, such as the end of the program. Without this report
        // his choice would be lost, and with it the clothes that came off for an avatar that cannot wear them.
        ReportChoice();
        throw;
    }
    ReportChoice();
}

// Without a character on the podium there are no extensions to hand over, and nothing is reported.
void PlayerCharacterCustomizationUIRoot::ReportChoice() const
{
    if (const IAvatarBehaviour* const character = _preview->Character())
    {
        Handle().Callbacks.OnClose(character->AvatarExtensions(), Choice());
    }
}

WardrobeChoice PlayerCharacterCustomizationUIRoot::Choice() const
{
    const auto selected = [](const Ref<WardrobeTab>& tab) { return ExtensionIdOf(tab->Selection.Selected); };
    // The order must match the fields of WardrobeChoice. The last four have the same type, so a
    // swap would compile and report a hat as an outfit. Selected is read, not Previewed: if the
    // player owns hat A and tries on hat B without owning it, A is reported.
    return {AvatarId{_skinsTab->Selection.Selected.Get()}, selected(_hatsTab), selected(_outfitsTab),
            selected(_facesTab), selected(_backAttachmentsTab)};
}

void PlayerCharacterCustomizationUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (query.OpenedTab != BottomMetaBarState::Avatar)
    {
        // Clicking the button ends the wait in Idle, so the choice is reported just as after the
        // player's own click.
        _closeButton->Click();
    }
}

void PlayerCharacterCustomizationUIRoot::OpenTab(WardrobeTab& opened)
{
    for (WardrobeTab* const tab : AllTabs())
    {
        // Ends every try-on: a hat that the player does not own gives way to the selected one,
        // even if the same tab is opened again. ShowItem below reads the preview, so this has to
        // come first.
        tab->ResetPreviewToSelection();
    }
    for (WardrobeTab* const tab : AllTabs())
    {
        tab->SetOpen(tab == &opened);
    }
    _preview->TurnTo(opened.SectionType() == ExtensionKinds::Back.Key ? YawForBags : 0);
    const std::vector<WardrobeEntry> entries = opened.Entries();
    // Counts the entries that are not teasers: 12 entries with 5 teasers give "Owned 7/12".
    _ownedItemsTextField->Set(
        fmt::format("Owned {}/{}", std::ranges::count(entries, false, &WardrobeEntry::IsTeaser), entries.size()));
    ShowItem(opened, opened.Previewed(), "Nothing selected");
}

void PlayerCharacterCustomizationUIRoot::ShowItem(const WardrobeTab& tab, const std::optional<WardrobeEntry>& entry,
                                                  const std::string& emptyText)
{
    _itemName->Set(entry ? entry->Name : emptyText);
    // Cleared for owned things too, or the origin of the last teaser would stay on the screen.
    _itemOrigin->Set(entry && entry->IsTeaser ? tab.OriginText() : "");
}

Task<> PlayerCharacterCustomizationUIRoot::PreviewAvatar(CancellationToken ct)
{
    // The podium stays empty until the new model has loaded, and also afterwards if the load
    // fails.
    _preview->RemoveCharacter();
    if (const std::optional<WardrobeEntry> entry = _skinsTab->Previewed())
    {
        const Asset<Node> model = co_await entry->Prefab.Load();
        if (const IAvatarBehaviour* const character = model ? _preview->ShowCharacter(model) : nullptr)
        {
            DressNewCharacter(*character);
            ShowItem(*_skinsTab, entry, "");
        }
    }
    PlayEquipAnimation();
}

void PlayerCharacterCustomizationUIRoot::DressNewCharacter(const IAvatarBehaviour& character)
{
    SetUpPart(*character.GameObject());
    for (WardrobeTab* const tab : ExtensionTabs())
    {
        // Subscribers must be called even if the value stays the same, because the new character wears nothing yet.
        tab->Selection.Previewed.SetAndNotify(tab->Selection.Selected.Get());
    }

    // Has to follow the loop above, which previews the selected clothes without asking whether
    // this avatar can wear them. SetWearable then empties the preview of the other kinds, and the
    // change cancels the token of the load just started.
    const std::vector<std::string> wearable = Handle().Callbacks.CharacterUpdated(character.AvatarExtensions());
    for (WardrobeTab* const tab : ExtensionTabs())
    {
        tab->SetWearable(Utils::Contains(wearable, tab->SectionType()));
    }
}

Task<> PlayerCharacterCustomizationUIRoot::PreviewExtension(WardrobeTab& tab, CancellationToken ct)
{
    _preview->TakeOff(tab.SectionType());
    const std::optional<WardrobeEntry> entry = tab.Previewed();
    // Without an entry there is no wait, so a piece that is only taken off gets its empty text at
    // once.
    const Asset<Node> model = entry ? co_await entry->Prefab.Load() : Asset<Node>{};
    // A new avatar makes all extension tabs preview together, but the name and origin on the
    // screen belong to the open one.
    if (tab.IsOpen())
    {
        ShowItem(tab, entry, tab.EmptyText());
    }
    if (model)
    {
        _preview->PutOn(tab.SectionType(), model);
        SetUpPart(_preview->GetNode());
    }
    if (entry)
    {
        PlayEquipAnimation();
    }
}

void PlayerCharacterCustomizationUIRoot::PlayEquipAnimation()
{
    _preview->PlayEquipAnimation();
    // One sound for an avatar and all that it puts on in the same frame, and none while the screen is still loading.
    const std::uint64_t frame = GetClock().FrameCount();
    // If an avatar and its hat both arrive in frame 500 and the last sound was in frame 420, the
    // first call gets 420 back and plays, and the second gets 500 and stays silent.
    if (!_loadingScreen->IsSelfActive() && std::exchange(_lastSoundFrame, frame) != frame)
    {
        Services().Sounds.Play(_equipSound);
    }
}
}
