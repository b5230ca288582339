/*
 * Pairs a handle, which names the screen's asset and carries the game to announce, with the root
 * that runs the screen. The root reads the game through its handle in Init, and Idle then lasts
 * until the player continues.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class IGameInfo;

// The screen that announces a game which the player has won or bought.
class GameUnlockRewardUIHandle final : public UIHandle
{
public:
    explicit GameUnlockRewardUIHandle(const IGameInfo& gameInfo) : GameInfo(gameInfo) {}

    std::string_view AddressableKey() const override { return "Application/GameUnlockRewardUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Only a reference, so the info must live at least as long as the handle.
    const IGameInfo& GameInfo;
};

class GameUnlockRewardUIRoot final : public UIRoot<GameUnlockRewardUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    Ref<Node> _gameBanner;
    Ref<Text> _gameName;
};
}
