#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
class Button;
class Text;
}

namespace Corvalenta::Application
{
class IGameInfo;
class ImageSlideShow;

// Lets a new player choose one of two games to begin with. The screen closes only with a choice. No feature shows it:
// new players choose from the list of games.
class FirstGameChoiceUIHandle final : public UIHandleWithResult<GameId>
{
public:
    FirstGameChoiceUIHandle(const IGameInfo& gameA, const IGameInfo& gameB) : GameA(gameA), GameB(gameB) {}

    std::string_view AddressableKey() const override { return "Application/GameSelection/FirstGameChoiceUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const IGameInfo& GameA;
    const IGameInfo& GameB;
};

class FirstGameChoiceUIRoot final : public UIRootWithResult<FirstGameChoiceUIHandle, GameId>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<GameId> IdleWithResult(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return true; }

    Ref<Animator> _animator;
    Ref<Button> _gameAButton;
    Ref<Text> _gameATitle;
    Ref<ImageSlideShow> _gameASlideShow;
    Ref<Button> _gameBButton;
    Ref<Text> _gameBTitle;
    Ref<ImageSlideShow> _gameBSlideShow;
};
}
