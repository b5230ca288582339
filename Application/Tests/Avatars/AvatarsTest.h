#pragma once

#include "Application/Scripts/AvatarExtensions/AvatarExtension.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Loading.h"

#include <fmt/ranges.h>

namespace Corvalenta::Application
{
using Ids = std::vector<std::string>;

// The record of a player with three avatars, whose current one wears all his things except the crown.
inline constexpr const char* DressedPlayer = R"("AvatarsSaveState": {
    "UnlockedAvatars": ["default", "ghost", "panda"], "NewItems": ["panda"], "Current": "default",
    "UnlockedAvatarExtensions": {
        "Hats": { "UnlockedExtensions": ["crown", "cap"], "NewItems": ["crown"], "Current": "cap" },
        "Outfits": { "UnlockedExtensions": ["tutu"], "Current": "tutu" },
        "Faces": { "UnlockedExtensions": ["wink"], "Current": "wink" },
        "Back": { "UnlockedExtensions": ["cape"], "Current": "cape" } } })";

// Names the avatar, its hat, its outfit, its face and what is on its back, such as "default cap tutu - cape". A dash
// means that it wears nothing of that kind.
inline std::string LookOf(const IAvatarBehaviour* avatar)
{
    if (!avatar)
    {
        return "nobody";
    }
    Ids names{avatar->GameObject()->Name()};
    for (const AvatarExtensionKind& kind : ExtensionKinds::All)
    {
        const Node* const slot = FindSlot(avatar, kind.Key);
        for (const Node* const item : slot ? slot->Children() : std::span<Node* const>{})
        {
            names.push_back(item->Name());
        }
        if (!slot || slot->ChildCount() == 0)
        {
            names.push_back("-");
        }
    }
    return fmt::format("{}", fmt::join(names, " "));
}

class AvatarsTest : public ShellTest
{
public:
    using ShellTest::ShellTest;

    IAvatarsController& Avatars() const { return Get<IAvatarsController>(); }
    IHatsController& Hats() const { return Get<IHatsController>(); }
    IPlayerCharacterVisualsController& Visuals() const { return Get<IPlayerCharacterVisualsController>(); }
    IPlayerCharacterCustomizationController& Customization() const
    {
        return Get<IPlayerCharacterCustomizationController>();
    }
    // What the player has of one kind of things to wear: "Hats", "Outfits", "Faces" or "Back".
    const AvatarExtensionSaveState& RecordOf(const char* kind) const
    {
        return State().AvatarsSaveState->GetExtensions(kind);
    }

    template <class T>
    Asset<T> Load(const AssetQuery& query)
    {
        return Finish(Assets::Current().Load<T>(query).Run({}));
    }

    // Creates a character that has no model yet.
    static PlayerCharacterVisuals& NewCharacter()
    {
        Node& node = Node::Create("Character");
        auto& character = node.Add<PlayerCharacterVisuals>();
        character.SetCharacterContainer(Node::Create("Container", &node));
        return character;
    }
    // Creates a character that looks like the player.
    PlayerCharacterVisuals& NewDressedCharacter()
    {
        PlayerCharacterVisuals& character = NewCharacter();
        Finish(Visuals().AddVisualsAndUpdateAppearance(character, {}));
        return character;
    }

    // These two give the player something that is marked as new, like a reward, but without a screen.
    void GiveAvatar(const AvatarId& id) const { Avatars().AddAvatar(id, true); }
    void GiveHat(const std::string& id) const { Hats().AddHat({id}, true); }
    // Gives the player a reward, such as "Hats/cap", and closes the screen that presents it.
    void Receive(const std::string& reward)
    {
        const auto config = Load<IRewardConfig>("Application/Rewards/" + reward);
        Task<> claim = Get<IRewardsController>().ClaimReward(*config, "test", {}, {});
        Tap("ChestRewardsUI/_continueButton");
        Finish(std::move(claim));
    }

    static std::string InWardrobe(const std::string& path) { return "PlayerCharacterCustomizationUI/" + path; }
    void OpenWardrobe(CancellationToken ct = {})
    {
        Customization().ShowPlayerCustomizationUI(false, ct).Forget(); // not because of a new hat
        Advance(1);
    }
    // Taps tabs, tiles or the close button of the wardrobe, one after the other.
    void Choose(const Ids& names)
    {
        for (const std::string& name : names)
        {
            Tap(InWardrobe(name));
            Advance(0.5);
        }
    }
};
}
