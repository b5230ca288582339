#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Node.h"
#include "Games/GameHub/Scripts/Model/Configs.h"

#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Application
{
class IHighlightController;
}

namespace Corvalenta::GameHub
{
// The contents of one row in the list of friends.
struct SocialPlayerUIData
{
    const SocialPlayerConfig* Friend = nullptr;
    // Either picture is empty if it could not be loaded.
    Asset<Node> AvatarSprite;
    Asset<Node> FlagSprite;
    bool NewGames = false; // the friend has more games than the player
};

// The list of friends. The result is null if the player closed the list.
class SocialPlayerListUIHandle final : public Application::UIHandleWithResult<const SocialPlayerConfig*>
{
public:
    SocialPlayerListUIHandle(std::vector<SocialPlayerUIData> rows, const SocialPlayerConfig* nextFriend,
                             bool shouldHighlightFirstPlayer, Application::IHighlightController& highlights)
        : SocialPlayerConfigs(std::move(rows)),
          NextFriend(nextFriend),
          ShouldHighlightFirstPlayer(shouldHighlightFirstPlayer),
          Highlights(highlights)
    {
    }

    std::string_view AddressableKey() const override { return "GameHub/SocialPlayerListUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::vector<SocialPlayerUIData> SocialPlayerConfigs;
    // The friend whom the player can visit next, after building more rooms. Null if the player can visit all.
    const SocialPlayerConfig* const NextFriend;
    const bool ShouldHighlightFirstPlayer;
    Application::IHighlightController& Highlights;
};

// Shows whose house the player visits, with a button to like it.
class VisitingSocialPlayerUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnLikeButtonClicked(const SocialPlayerConfig& host) = 0;

    protected:
        ~ICallbacks() = default;
    };

    VisitingSocialPlayerUIHandle(const SocialPlayerConfig& host, ICallbacks& callbacks)
        : Host(host), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "GameHub/VisitingSocialPlayerUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const SocialPlayerConfig& Host;
    ICallbacks& Callbacks;
};
}
