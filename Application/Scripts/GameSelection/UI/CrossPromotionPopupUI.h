#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class IGameInfo;

// Suggests another game, with its banner. The popup stays open when the player chooses that game: the code that
// switches to it must close the popup. It closes by itself only if that game is running already. No feature shows this
// popup: `GamePromotionPopupUIHandle` suggests the promoted games.
class CrossPromotionPopupUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnGoToNewGame(const GameId& currentGame, const GameId& crossPromotedGame) = 0;

    protected:
        ~ICallbacks() = default;
    };

    CrossPromotionPopupUIHandle(GameId currentGame, const IGameInfo& crossPromotedGame, ICallbacks& callbacks)
        : CurrentGame(std::move(currentGame)), CrossPromotedGame(crossPromotedGame), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/CrossPromotionPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const GameId CurrentGame;
    const IGameInfo& CrossPromotedGame;
    ICallbacks& Callbacks;
};

class CrossPromotionPopupUIRoot final : public UIRoot<CrossPromotionPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;
    void GoToNewGame();

    Ref<Button> _goToNewGameButton;
    Ref<Button> _closeButton;
    Ref<Button> _stayButton;
    Ref<Text> _gameName;
    Ref<Node> _gameBanner;
};
}
