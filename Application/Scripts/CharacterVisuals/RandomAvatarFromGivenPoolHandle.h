#pragma once

#include "Application/Scripts/CharacterVisuals/CharacterVisualsHandle.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class IHatsController;

// Gives a character a random avatar and a random hat from two lists, whether the player owns them or not. The character
// keeps them when the player's look changes.
class RandomAvatarFromGivenPoolHandle final : public CharacterVisualsHandle
{
public:
    RandomAvatarFromGivenPoolHandle(ICharacterVisuals& visuals, std::vector<AvatarId> avatarIds,
                                    std::vector<AvatarExtensionId> hatIds, IAvatarsController& avatars,
                                    IHatsController& hats, Random& random)
        : CharacterVisualsHandle(visuals, avatars),
          _avatarIds(std::move(avatarIds)),
          _hatIds(std::move(hatIds)),
          _hats(hats),
          _random(random)
    {
    }

private:
    Task<> Dress(CancellationToken ct) override;
    Task<> SetAvatar(CancellationToken ct);
    Task<> SetHat(CancellationToken ct);

    std::vector<AvatarId> _avatarIds;
    std::vector<AvatarExtensionId> _hatIds;
    IHatsController& _hats;
    Random& _random;
};
}
