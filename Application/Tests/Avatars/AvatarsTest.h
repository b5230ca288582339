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

// Owns three avatars and something of each kind, and wears all of it but the crown.
inline constexpr const char* DressedPlayer = R"("AvatarsSaveState": {
    "UnlockedAvatars": ["default", "ghost", "panda"], "NewItems": ["panda"], "Current": "default",
    "UnlockedAvatarExtensions": {
        "Hats": { "UnlockedExtensions": ["crown", "cap"], "NewItems": ["crown"], "Current": "cap" },
        "Outfits": { "UnlockedExtensions": ["tutu"], "Current": "tutu" },
        "Faces": { "UnlockedExtensions": ["wink"], "Current": "wink" },
        "Back": { "UnlockedExtensions": ["cape"], "Current": "cape" } } })";

// The avatar and what is in its slots, as "default cap tutu - cape".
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
    const AvatarExtensionSaveState& Kind(const char* key) const { return State().AvatarsSaveState->GetExtensions(key); }

    template <class T>
    Asset<T> Load(const AssetQuery& query)
    {
        return Finish(Assets::Current().Load<T>(query).Run({}));
    }

    // Still without a model.
    static PlayerCharacterVisuals& NewCharacter()
    {
        Node& node = Node::Create("Character");
        auto& character = node.Add<PlayerCharacterVisuals>();
        character.SetCharacterContainer(Node::Create("Container", &node));
        return character;
    }
    PlayerCharacterVisuals& NewDressedCharacter()
    {
        PlayerCharacterVisuals& character = NewCharacter();
        Finish(Visuals().AddVisualsAndUpdateAppearance(character, {}));
        return character;
    }

    // Until its screen has been closed.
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
        Customization().ShowPlayerCustomizationUI(false, ct).Forget();
        Advance(1);
    }
    // Tabs, tiles and the close button, one after the other.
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
