/*
 * Keeps the player character's look in step with the save state, and runs the wardrobe in which
 * the player changes it. `UpdateAppearanceProperty` reads the saved look, marks what differs from
 * the previous one, stores the result in `_appearance` and then tells the listeners.
 * `ShowPlayerCustomizationUI` loads and shows the wardrobe, and afterwards clears the marks of new
 * things. `OnClose` hands the allowed choices to their controllers and runs the same update, so
 * listeners get what the record holds and not the raw choice.
 */
#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationController.h"

#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeShelves.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterAnalyticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Tasks/Flows.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
using Look = CharacterCustomizationSetup;
using Listener = IPlayerCharacterCustomizationController::ICharacterChangeListener;

// In seconds. The world's curvature is removed while the wardrobe fades in over it, so that the player hardly sees the
// change.
constexpr double CurvatureDelay = 0.15;

// For one kind of thing to wear: its members in `CharacterCustomizationSetup`, and the callback that tells listeners of
// a change.
const struct LookPart
{
    AvatarExtensionKind Kind;
    std::optional<AvatarExtensionId> Look::* Item;
    bool Look::* IsChanged;
    // A pointer to a member function, so that one loop can call a different callback for each
    // kind.
    Task<> (Listener::*Tell)(Listener::Id, CancellationToken);
} LookParts[] = {
    {ExtensionKinds::Hats, &Look::Hat, &Look::HatChanged, &Listener::HatChanged},
    {ExtensionKinds::Outfits, &Look::Outfit, &Look::OutfitChanged, &Listener::OutfitChanged},
    {ExtensionKinds::Faces, &Look::Face, &Look::FaceChanged, &Listener::FaceChanged},
    {ExtensionKinds::Back, &Look::BackAttachment, &Look::BackAttachmentChanged, &Listener::BackAttachmentChanged},
};

// Marks each part by comparing it with `previous`. If the hat goes from A to B and the face stays
// C, `HatChanged` is true and `FaceChanged` is false.
Look ReadLook(const AvatarsSaveState& record, const Look& previous)
{
    Look look;
    look.Avatar = AvatarId{record.Current};
    look.AvatarChanged = look.Avatar != previous.Avatar;
    for (const LookPart& part : LookParts)
    {
        look.*part.Item = ExtensionIdOf(record.GetExtensions(part.Kind.Key).Current);
        look.*part.IsChanged = look.*part.Item != previous.*part.Item;
    }
    return look;
}

bool IsAnythingChanged(const Look& look)
{
    return look.AvatarChanged ||
           std::ranges::any_of(LookParts, [&](const LookPart& part) { return look.*part.IsChanged; });
}

Task<> KeepWorldFlat(CancellationToken ct)
{
    co_await Delay(CurvatureDelay, TimeBase::Unscaled);
    // The world stays flat for as long as this object lives, so it must be created before the
    // endless wait and not inside a shorter scope.
    const FlatWorld flat;
    // Never finishes by itself, so this task cannot win the race against the wardrobe and close
    // it.
    co_await Forever();
}
}

PlayerCharacterCustomizationController::PlayerCharacterCustomizationController(
    IUIController& ui, IUIBlockerController& uiBlocker, ISaveStateController& saveState, IHatsController& hats,
    PlayerCharacterAnalyticsController& analytics, IAvatarsController& avatars, CancellationToken cancellationToken,
    IAvatarExtensionsController& extensions, IOutfitsController& outfits, IAvatarFacesController& faces,
    IBackAttachmentsController& backAttachments)
    : _ui(ui),
      _uiBlocker(uiBlocker),
      _saveState(saveState),
      _analytics(analytics),
      _avatars(avatars),
      _extensions(extensions),
      _kinds{hats, outfits, faces, backAttachments},
      _cancellationToken(std::move(cancellationToken))
{
}

void PlayerCharacterCustomizationController::Initialize()
{
    // This command can change the hat without passing through `OnClose`, which makes its own call
    // to update.
    _saveState.SubscribeToChanges<FirstHatEquipSaveCommand>(this, [this] { UpdateAppearanceProperty(); });
    UpdateAppearanceProperty();
}

void PlayerCharacterCustomizationController::UpdateAppearanceProperty()
{
    if (const AvatarsSaveState& record = *_saveState.GetCurrentState().AvatarsSaveState; record.Current)
    {
        // On the first read there is no previous look, so the comparison is made with a default
        // one, in which any thing worn counts as changed if the default lacks it.
        _appearance.SetAndNotify(ReadLook(record, _appearance->value_or(Look{})));
    }
    // `TellListeners` dereferences the look without a check, so it must not start before an avatar
    // has been recorded.
    if (_appearance->has_value())
    {
        TellListeners(_cancellationToken).Forget();
    }
}

Task<> PlayerCharacterCustomizationController::TellListeners(CancellationToken ct)
{
    // `look` is a reference to the property's value, which may change to a later look during any of the waits below.
    const std::optional<Look>& look = _appearance.Get();
    // The avatar goes first, since the things in the loop below are worn on it. If only the face
    // has changed, this step is skipped, and listeners get `FaceChanged` and then
    // `AllAttachmentsChanged`.
    if (look->AvatarChanged)
    {
        co_await _listeners.TellInTurn([&](Listener& listener) { return listener.AvatarChanged(look->Avatar, ct); },
                                       ct);
    }
    for (const LookPart& part : LookParts)
    {
        // A new avatar wears nothing yet, so listeners have to put on everything again.
        if (look->AvatarChanged || (*look).*part.IsChanged)
        {
            co_await _listeners.TellInTurn([&](Listener& listener)
                                           { return (listener.*part.Tell)((*look).*part.Item, ct); }, ct);
        }
    }
    // Comes after all the single parts, as the sign that the whole look has been announced. If
    // nothing differs, listeners hear nothing at all.
    if (IsAnythingChanged(*look))
    {
        co_await _listeners.TellInTurn([&](Listener& listener) { return listener.AllAttachmentsChanged(ct); }, ct);
    }
}

Task<> PlayerCharacterCustomizationController::ShowPlayerCustomizationUI(bool areThereHatNotifications,
                                                                         CancellationToken ct)
{
    const std::shared_ptr<UIHandle> wardrobe = co_await LoadWardrobe(ct);
    // Sent after loading, so a wardrobe that fails to load or is cancelled is not reported as
    // opened.
    _analytics.SendOpenPlayerCustomizationUI(areThereHatNotifications);
    // When the wardrobe closes, the race ends `KeepWorldFlat` too, and the curvature returns.
    co_await Race([&](CancellationToken showing) { return _ui.ShowUI(wardrobe, showing); }, &KeepWorldFlat);
    // If `ct` has closed the wardrobe, the player has not looked at everything: the marks of new things stay.
    ct.ThrowIfCancelled();
    ClearNewMarks();
}

Task<std::shared_ptr<UIHandle>> PlayerCharacterCustomizationController::LoadWardrobe(CancellationToken ct)
{
    // While the wardrobe loads, another touch would open a second one, or another tab's screen beside it.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // Bound by position, so the names must follow the order of the members of `_kinds`.
    const auto& [hats, outfits, faces, backAttachments] = _kinds;
    // The five lists load together, and the results come back in the order of the calls. Swapping
    // two calls means swapping their names as well.
    auto [allAvatars, allHats, allOutfits, allFaces, allBackAttachments] =
        co_await WhenAll(_avatars.GetAllAvatarConfigs(ct), hats.GetAllHatConfigs(ct), outfits.GetAllOutfitConfigs(ct),
                         faces.GetAllFaceConfigs(ct), backAttachments.GetAllBackAttachmentConfigs(ct));

    const auto wardrobe = std::make_shared<PlayerCharacterCustomizationUIHandle>(*this);
    wardrobe->Avatars = MakeShelf(std::move(allAvatars), _avatars, _saveState);
    // The shelves of things to wear are each built from one object of their own controller, while
    // the avatars' shelf above also needs the save state.
    wardrobe->Hats = MakeShelf(std::move(allHats), *hats.Hats());
    wardrobe->Outfits = MakeShelf(std::move(allOutfits), *outfits.Outfits());
    wardrobe->Faces = MakeShelf(std::move(allFaces), *faces.Faces());
    wardrobe->BackAttachments = MakeShelf(std::move(allBackAttachments), *backAttachments.BackAttachments());
    co_return wardrobe;
}

void PlayerCharacterCustomizationController::ClearNewMarks()
{
    _kinds.HatsController.ClearNewHats();
    _avatars.ClearNewAvatars();
    _kinds.FacesController.ClearNewFaces();
    _kinds.OutfitsController.ClearNewOutfits();
    _kinds.BackAttachmentsController.ClearNewBackAttachments();
}

std::vector<std::string> PlayerCharacterCustomizationController::CharacterUpdated(Extensions avatarExtensions)
{
    return _extensions.ResetUnapplicableExtensions(std::move(avatarExtensions));
}

void PlayerCharacterCustomizationController::OnClose(Extensions avatarExtensions, const WardrobeChoice& choice)
{
    // An avatar that the player only tried on is not owned, so the one used before stays.
    if (choice.Skin && _avatars.OwnsAvatar(*choice.Skin))
    {
        _avatars.SetAvatarUsed(*choice.Skin);
    }

    // Holds the keys of the kinds that may be worn, and is checked for each thing below.
    const std::vector<std::string> wearable = _extensions.FilterUnallowedExtensions(std::move(avatarExtensions));
    // Things can always be taken off. To be put on, a thing must be owned by the player and fit the avatar.
    const auto isAllowed = [&](const AvatarExtensionKind& kind, const std::optional<AvatarExtensionId>& item)
    { return !item || (_extensions.OwnsExtensionByType(kind.Key, *item) && Utils::Contains(wearable, kind.Key)); };
    // A refused hat leaves the saved one as it was. For example, an owned hat is skipped if
    // `wearable` lacks the key of hats, while an empty choice passes and takes the hat off.
    if (isAllowed(ExtensionKinds::Hats, choice.Hat))
    {
        _kinds.HatsController.SetHatUsed(choice.Hat);
    }
    if (isAllowed(ExtensionKinds::Outfits, choice.Outfit))
    {
        _kinds.OutfitsController.SetExtensionUsed(choice.Outfit);
    }
    if (isAllowed(ExtensionKinds::Faces, choice.Face))
    {
        _kinds.FacesController.SetExtensionUsed(choice.Face);
    }
    if (isAllowed(ExtensionKinds::Back, choice.BackAttachment))
    {
        _kinds.BackAttachmentsController.SetExtensionUsed(choice.BackAttachment);
    }

    // Must follow all the setters above, so that the avatar and the things chosen together reach
    // the listeners as one change.
    UpdateAppearanceProperty();
    // Reports what was chosen, even if it was refused above.
    _analytics.SendClosePlayerCustomizationUI(choice.Skin, choice.Hat);
}
}
