/*
 * Connects the game's screen with the engine in both directions. Button presses go to the engine
 * through `Handle().Engine`, and its messages arrive in the `HandleQuery` overloads, which change
 * what is shown. `ShowPanel` keeps one of four panels visible. The bottom fade, the loading sign
 * and the placement badge are switched separately, so a change of panel leaves them as they were
 * unless the calling method sets them too.
 */
#include "Games/RozIderuvu/Scripts/UI/RozIderuvuUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UITweens.h"
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacter.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuConstants.h"
#include "Utils/Scope.h"

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr double FadeSeconds = 0.5;
constexpr double StrayTapSeconds = 1;
// No climber uses this source. On theirs, an axe, a leap or the splash of the same moment would swallow the sound.
constexpr auto NewsSource = Application::ISoundsController::Source::FX3;
constexpr float UsualPitch = 1;
constexpr float FullVolume = 1;
}

COMPONENT(RozIderuvuUIRoot, UIRoot, _startButton, _continueFromGameOverButton, _reviveButton, _giveUpButton,
          _boostButtonA, _reviveButtonLoading, _startMenuUI, _gameplayUI, _gameOverUI, _reviveUI, _bottomFade,
          _gameWonObject, _gameLostObject, _winTrophy, _winPlacementText, _placementText, _placementBadge,
          _wonMatchesCount, _characterNameUI, _characterNameParent, _boostCountdown, _boostAIconSource, _soundGenerator,
          _startSound, _wonSound, _lostSound, _boostSound)

void RozIderuvuUIRoot::Init()
{
    _startButton->Clicked.Subscribe(this, &RozIderuvuUIRoot::StartGame);
    _continueFromGameOverButton->Clicked.Subscribe(this, &RozIderuvuUIRoot::ContinueFromGameOverScreen);
    _reviveButton->Clicked.Subscribe(this, &RozIderuvuUIRoot::OnReviveButtonPressed);
    _giveUpButton->Clicked.Subscribe(this, &RozIderuvuUIRoot::OnGiveUpButtonPressed);
    _boostButtonA->Clicked.Subscribe(this, [this] { Handle().Engine->BoostAPressed(); });
    ShowStartMenu();
}

Task<> RozIderuvuUIRoot::Idle(CancellationToken ct)
{
    // The registration lasts as long as this variable. Waiting forever keeps the variable alive
    // until the task itself is ended.
    const Utils::Scope source =
        Handle().TweenedIconsController.RegisterSource(RozIderuvuConstants::BOOSTSOURCE_KEY_A, *_boostAIconSource);
    co_await Forever();
}

std::string RozIderuvuUIRoot::PlacementText(int placement)
{
    switch (placement)
    {
    case 1:
        return "1st";
    case 2:
        return "2nd";
    case 3:
        return "3rd";
    default:
        // For example, 7 gives "7th", while 0, the placement of a lost climb, gives an empty text.
        return placement > 0 ? std::to_string(placement) + "th" : "";
    }
}

void RozIderuvuUIRoot::StartGame()
{
    Handle().Engine->StartGame();
    _placementBadge->SetActive(false); // there are no placements before the race begins
    ShowPanel(_gameplayUI);
    _soundGenerator->Play(_startSound);
}

void RozIderuvuUIRoot::ContinueFromGameOverScreen()
{
    // The engine goes first, because `ShowStartMenu` then reads the number of won matches from it.
    Handle().Engine->ContinueFromGameOverScreen();
    ShowStartMenu();
}

void RozIderuvuUIRoot::OnReviveButtonPressed()
{
    // Must come first, because `Revive` may answer at once if no advertisement is loaded.
    ShowReviveLoading(true);
    Handle().Engine->Revive();
}

void RozIderuvuUIRoot::OnGiveUpButtonPressed()
{
    // While the loading sign is shown, the answer to a revive is still due. Failing the level now
    // could collide with a revive that is about to succeed, so the tap is ignored.
    if (!_reviveButtonLoading->IsSelfActive())
    {
        Handle().Engine->FailLevel();
    }
}

void RozIderuvuUIRoot::HandleQuery(const ShowGameOverUI& query)
{
    ShowPanel(_gameOverUI);
    LetStrayTapsPass(*_gameOverUI->Get<UIGroup>()).Forget();
    ShowBottomFade(true);
    _gameWonObject->SetActive(query.WonGame);
    _gameLostObject->SetActive(!query.WonGame);
    if (query.WonGame)
    {
        _winPlacementText->Set(PlacementText(query.Placement) + " place!");
        // A climb can be won at any placement. With 3, for instance, the text is "3rd place!" and
        // the trophy stays hidden.
        _winTrophy->SetActive(query.Placement == 1);
    }
    Services().Sounds.Play(query.WonGame ? _wonSound : _lostSound, UsualPitch, FullVolume, NewsSource);
}

void RozIderuvuUIRoot::HandleQuery(const AddNameUI& query)
{
    WorldAnchor& label = _characterNameUI.Instantiate(*_characterNameParent);
    label.GetNode().GetBelow<Text>(Search::All)->Set(query.Character.ClimberName);
    label.Follow(query.Character.NameParent(), Axis::Up);
    // Not awaited, because it lasts until the climber dies or is destroyed.
    HideNameAtDeath(label, query.Character).Forget();
}

// The water covers a dead climber, but not the label with the name.
Task<> RozIderuvuUIRoot::HideNameAtDeath(Ref<WorldAnchor> label, Ref<RozIderuvuCharacter> climber)
{
    // The lambda may capture by reference because the parameters live in the coroutine's frame
    // until it ends. A destroyed climber ends the wait just like a dead one, so its label fades
    // too.
    co_await WaitUntil([&] { return !climber || climber->Dead(); });
    if (label)
    {
        FadeTo(*label->Get<UIGroup>(), 0, FadeSeconds);
    }
}

void RozIderuvuUIRoot::HandleQuery(const SetPlacementText& query)
{
    _placementText->Set(PlacementText(query.Placement));
    // `StartGame` hides the badge, and the first placement of the climb brings it back.
    _placementBadge->SetActive(true);
}

void RozIderuvuUIRoot::HandleQuery(const AddBoostTime&)
{
    _boostCountdown->AddTime(RozIderuvuConstants::BoostSeconds);
    Services().Sounds.Play(_boostSound, UsualPitch, FullVolume, NewsSource);
}

void RozIderuvuUIRoot::HandleQuery(const ShowReviveUI&)
{
    ShowPanel(_reviveUI);
    LetStrayTapsPass(*_reviveUI->Get<UIGroup>()).Forget();
    ShowBottomFade(true);
    // A successful revive leaves the loading sign on, hidden with its panel. Without this reset, a
    // second offer would open without its revive button, and giving up would be ignored.
    ShowReviveLoading(false);
}

void RozIderuvuUIRoot::HandleQuery(const ReviveButtonResult& query)
{
    if (query.Success)
    {
        ShowPanel(_gameplayUI);
        ShowBottomFade(false);
    }
    else
    {
        // The offer stays open, so the player can try again or give up.
        ShowReviveLoading(false);
    }
}

void RozIderuvuUIRoot::ShowStartMenu()
{
    ShowPanel(_startMenuUI);
    ShowBottomFade(false);
    _wonMatchesCount->Set(std::to_string(Handle().Engine->WonMatchesCount()));
}

void RozIderuvuUIRoot::ShowPanel(const Ref<Node>& panel)
{
    // A boost ends with its climber, and each panel comes at the end or the beginning of one.
    _boostCountdown->Stop();
    for (const Ref<Node>& each : {_startMenuUI, _gameplayUI, _gameOverUI, _reviveUI})
    {
        // Compares nodes, not names. A node that isn't among the four would leave all of them
        // hidden.
        each->SetActive(each == panel);
    }
}

Task<> RozIderuvuUIRoot::LetStrayTapsPass(UIGroup& panel)
{
    panel.SetLettingTouchesThrough(true);
    co_await Delay(StrayTapSeconds);
    panel.SetLettingTouchesThrough(false);
}

void RozIderuvuUIRoot::ShowBottomFade(bool isShown)
{
    if (isShown)
    {
        // Must be active before the fade begins, or the rising opacity would not be seen. For the
        // same reason, the other branch switches the node off only when its fade has ended.
        _bottomFade->GetNode().SetActive(true);
        _fade = FadeTo(*_bottomFade, 1, FadeSeconds);
    }
    else
    {
        _fade = FadeTo(*_bottomFade, 0, FadeSeconds).OnDone([this] { _bottomFade->GetNode().SetActive(false); });
    }
}

void RozIderuvuUIRoot::ShowReviveLoading(bool isLoading)
{
    // The button disappears while an answer is awaited, so a revive can't be requested twice.
    _reviveButton->GetNode().SetActive(!isLoading);
    _reviveButtonLoading->SetActive(isLoading);
}
}
