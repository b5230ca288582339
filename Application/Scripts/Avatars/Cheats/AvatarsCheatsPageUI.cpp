/*
 * Lets developers add, select or unlock avatars and wearables by id. The page gives each group
 * three callbacks bound to one controller, and the group's buttons call them with the typed id or
 * with the ids of all configurations. Setup must run before the buttons do anything, since it both
 * stores the callbacks and subscribes to the clicks.
 */
#include "Application/Scripts/Avatars/Cheats/AvatarsCheatsPageUI.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"

namespace Corvalenta::Application
{
namespace
{
using Id = std::optional<std::string>;

// What developers give themselves is marked in the wardrobe, like a reward.
constexpr bool IsNew = true;

// An avatar id may lack a value, which becomes an empty string here.
std::string IdOf(const IAvatarConfig& config)
{
    return config.Id().Value.value_or("");
}

std::string IdOf(const IAvatarExtensionConfig& config)
{
    return config.Id().Id;
}

// Waits for the configurations and keeps just their ids, in the same order. The overload of IdOf
// is picked by the configuration's type. The task is a by-value parameter so that it lives in the
// coroutine's own frame while waiting.
template <class Config>
Task<std::vector<std::string>> IdsOf(Task<std::vector<Asset<Config>>> configs)
{
    std::vector<std::string> ids;
    for (const Asset<Config>& config : co_await configs)
    {
        ids.push_back(IdOf(*config));
    }
    co_return ids;
}

// Builds the callbacks for controllers that share AddItem and SetExtensionUsed; only the listing
// method differs, so it comes as a member pointer. The lambdas hold the controller by reference
// but copy the pointer, because that parameter is gone once this function returns.
template <class Controller, class GetAll>
AvatarsCheatsGroup::Actions ActionsOf(Controller& kind, GetAll getAll)
{
    return {[&kind](const std::string& id) { kind.AddItem({id}); },
            [&kind](const Id& id) { kind.SetExtensionUsed(ExtensionIdOf(id)); },
            [&kind, getAll](CancellationToken ct) { return IdsOf((kind.*getAll)(ct)); }};
}
}

COMPONENT(AvatarsCheatsGroup, Component, _addButton, _selectButton, _unlockAllButton, _idInput)

void AvatarsCheatsGroup::Setup(Actions actions)
{
    _actions = std::move(actions);
    // An empty field adds nothing.
    _addButton->Clicked.Subscribe(this,
                                  [this]
                                  {
                                      if (const Id id = TypedId())
                                      {
                                          _actions.Add(*id);
                                      }
                                  });
    // Unlike adding, selecting passes an empty field on as a missing id and leaves its meaning to
    // the callback.
    _selectButton->Clicked.Subscribe(this, [this] { _actions.Select(TypedId()); });
    // Nothing awaits this task, so the component's destruction token is what can stop it.
    _unlockAllButton->Clicked.Subscribe(this, [this] { UnlockAll(DestructionToken()).Forget(); });
}

// Empty text gives no id; the text "abc" gives the id "abc", untrimmed and without a check that it
// exists.
Id AvatarsCheatsGroup::TypedId() const
{
    return _idInput->Value().empty() ? Id{} : _idInput->Value();
}

// Adds every listed id, including those the player already has, so for avatars the unlock event is
// raised for each one.
Task<> AvatarsCheatsGroup::UnlockAll(CancellationToken ct)
{
    for (const std::string& id : co_await _actions.ListAll(ct))
    {
        _actions.Add(id);
    }
}

COMPONENT(AvatarsCheatsPageUI, CheatsPageUI, _avatars, _hats, _outfits, _faces, _backAttachments)

void AvatarsCheatsPageUI::Setup(IAvatarsController& avatars, const ExtensionHandlerControllers& kinds)
{
    _avatars->Setup({[&avatars](const std::string& id) { avatars.AddAvatar(AvatarId{id}, IsNew); },
                     [&avatars](const Id& id)
                     {
                         // SetAvatarUsed would take an id without text as the default avatar.
                         // Skipping the call keeps the current avatar when the field is empty.
                         if (id)
                         {
                             avatars.SetAvatarUsed(AvatarId{id});
                         }
                     },
                     [&avatars](CancellationToken ct) { return IdsOf(avatars.GetAllAvatarConfigs(ct)); }});
    // Hats are wired by hand because their calls are AddHat, which also takes the new mark, and
    // SetHatUsed.
    IHatsController& hats = kinds.HatsController;
    _hats->Setup({[&hats](const std::string& id) { hats.AddHat({id}, IsNew); },
                  [&hats](const Id& id) { hats.SetHatUsed(ExtensionIdOf(id)); },
                  [&hats](CancellationToken ct) { return IdsOf(hats.GetAllHatConfigs(ct)); }});
    _outfits->Setup(ActionsOf(kinds.OutfitsController, &IOutfitsController::GetAllOutfitConfigs));
    _faces->Setup(ActionsOf(kinds.FacesController, &IAvatarFacesController::GetAllFaceConfigs));
    _backAttachments->Setup(
        ActionsOf(kinds.BackAttachmentsController, &IBackAttachmentsController::GetAllBackAttachmentConfigs));
}
}
