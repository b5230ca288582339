#include "Application/Scripts/CharacterVisuals/UpdateCharacterVisualsOnChangeHandle.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Outfits/OutfitBehaviour.h"

namespace Corvalenta::Application
{
Task<> UpdateCharacterVisualsOnChangeHandle::Dress(CancellationToken ct)
{
    co_await SetAvatar(ct);
    co_await HatChanged({}, ct);
    co_await OutfitChanged({}, ct);
    co_await FaceChanged({}, ct);
    co_await BackAttachmentChanged({}, ct);
    AnnounceEnd();
}

Task<> UpdateCharacterVisualsOnChangeHandle::SetAvatar(CancellationToken ct)
{
    AnnounceAvatarChange();
    if (const IAvatarBehaviour* const replaced = Avatar())
    {
        _outline = replaced->Outline();
    }
    co_await ReplaceAvatar(std::nullopt, ct);
}

Task<> UpdateCharacterVisualsOnChangeHandle::HatChanged(Id hat, CancellationToken ct)
{
    return Attach(_kinds.HatsController, &IVisualChangeListener::OnHatChanged, WhileAlive(ct));
}

Task<> UpdateCharacterVisualsOnChangeHandle::OutfitChanged(Id outfit, CancellationToken ct)
{
    return Attach(_kinds.OutfitsController, &IVisualChangeListener::OnOutfitChanged, WhileAlive(ct));
}

Task<> UpdateCharacterVisualsOnChangeHandle::FaceChanged(Id face, CancellationToken ct)
{
    return Attach(_kinds.FacesController, &IVisualChangeListener::OnOutfitChanged, WhileAlive(ct));
}

Task<> UpdateCharacterVisualsOnChangeHandle::BackAttachmentChanged(Id backAttachment, CancellationToken ct)
{
    return Attach(_kinds.BackAttachmentsController, &IVisualChangeListener::OnOutfitChanged, WhileAlive(ct));
}

Task<> UpdateCharacterVisualsOnChangeHandle::Attach(const IAvatarExtensionsHandler& kind, Notice notice,
                                                    CancellationToken ct)
{
    const Ref<IAvatarBehaviour> wearer = Avatar();
    const auto place = kind.GetSlotAndKeys(wearer.Get());
    if (!place)
    {
        co_return;
    }
    const Node* const item =
        co_await _extensions.AttachCurrentToObject(*place->Slot, place->ConfigKey, place->ExtensionType, ct);
    if (!wearer)
    {
        co_return; // the code that replaced the avatar also dresses the new one
    }
    if (IOutfitBehaviour* const outfit = item ? FitOutfit(*item, *wearer) : nullptr)
    {
        outfit->DisableOwnArmature();
    }
    co_await Listeners().TellInTurn([&](IVisualChangeListener& listener) { return (listener.*notice)(ct); }, ct);
}

Task<> UpdateCharacterVisualsOnChangeHandle::RestoreOutline(CancellationToken ct)
{
    if (IAvatarBehaviour* const avatar = Avatar(); avatar && _outline)
    {
        co_await avatar->ApplyOutlines(*_outline, ct);
    }
    AnnounceEnd();
}

void UpdateCharacterVisualsOnChangeHandle::AnnounceEnd() const
{
    Listeners().Tell([this](IVisualChangeListener& listener) { listener.OnAllAccessoriesChanged(Avatar()); });
}
}
