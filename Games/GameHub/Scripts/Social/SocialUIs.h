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
// A row of the list.
struct SocialPlayerUIData
{
    const SocialPlayerConfig* Friend = nullptr;
    // Empty where they could not be loaded.
    Asset<Node> AvatarSprite;
    Asset<Node> FlagSprite;
    bool NewGames = false;
};

// Its answer is null for a list that was closed.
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
    const SocialPlayerConfig* const NextFriend; // whom he meets with more rooms; null: he has met them all
    const bool ShouldHighlightFirstPlayer;
    Application::IHighlightController& Highlights;
};

// Whose house this is, and a button to like it.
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
