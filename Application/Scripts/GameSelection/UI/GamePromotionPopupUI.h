/*
 * Declares a popup that carries two games in through its handle and brings the player's choice
 * between them out as a result.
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
class ImageSlideShow;

enum class GamePromotionPopupUIResult
{
    Stay = 0,
    TryNewGame = 1
};

// Suggests a promoted game, which is shown beside the game that is running.
class GamePromotionPopupUIHandle final : public UIHandleWithResult<GamePromotionPopupUIResult>
{
public:
    GamePromotionPopupUIHandle(const IGameInfo& currentGame, const IGameInfo& promotedGame)
        : CurrentGame(currentGame), PromotedGame(promotedGame)
    {
    }

    std::string_view AddressableKey() const override { return "Application/GameSelection/GamePromotionPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Both games are held by reference, so they must outlive the handle and the popup that reads
    // it.
    const IGameInfo& CurrentGame;
    const IGameInfo& PromotedGame;
};

class GamePromotionPopupUIRoot final : public UIRootWithResult<GamePromotionPopupUIHandle, GamePromotionPopupUIResult>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<GamePromotionPopupUIResult> IdleWithResult(CancellationToken ct) override;
    // Answers as if the running game had been picked, so going back still gives the caller a
    // result.
    bool HandleAndroidBackButton() override;

    Ref<Button> _currentGameButton;
    Ref<Text> _currentGameTitle;
    Ref<ImageSlideShow> _currentGameSlideShow;
    Ref<Button> _promotedGameButton;
    Ref<Text> _promotedGameTitle;
    Ref<ImageSlideShow> _promotedGameSlideShow;
};
}
