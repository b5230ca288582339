/*
 * Connects the screen to a run and shows what the run reports. `Follow` has to come first: it ties
 * the counters and the speed button to properties of the run, which then need no further calls,
 * and leads the button presses back to the run or on to another scene. The station's panel, the
 * coins, the advice and the end are shown by separate calls instead. A flying coin reports its
 * landing through a callback, so that the caller can act at that moment.
 */
#include "ZuzadAdide/Scripts/Run/RunHud.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Palette.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Effects.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Utils/Values/Counted.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Scene/ChangeScene.h"
#include "ZuzadAdide/Scripts/Train/Train.h"
#include "ZuzadAdide/Scripts/Train/TrainCars.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(RunHud, Component, _levelCount, _passengerCount, _coinCount, _coinIconTemplate, _coinCountIcon, _moveCurve,
          _speedButton, _againButton, _landButton, _stationPrompt, _stationName, _stationPassangers, _stationEarnings,
          _gameOverPopup, _gameOverReason, _earnedGemsUI, _gameOverGems, _advice)

void RunHud::Follow(GameManager& run)
{
    _levelCount->Follow(run.TotalLevel());
    _passengerCount->Follow(run.Cars().Passangers());
    _coinCount->Follow(run.Coins());
    // On an open track, hurrying would only bring the end.
    _speedButton->InteractableWhile(run.IsWayFree());
    run.IsWayFree().Subscribe(this,
                              [this](bool isFree)
                              {
                                  _speedButton->Get<Pulse>()->SetEnabled(isFree);
                                  _speedButton->Get<Image>()->SetColor(isFree ? Palette::Accent : Palette::Muted);
                              });
    // The train keeps this speed until it leaves the grid.
    _speedButton->Pressed.Subscribe(&run, &GameManager::SpeedUp);
    _againButton->Clicked.Subscribe(&run, [&run] { run.Get<ChangeScene>()->ResetScene(); });
    _landButton->Clicked.Subscribe(&run,
                                   []
                                   {
                                       auto& manager = *Legacy::Manager::Instance();
                                       // The old home has a button that leads back to the last game.
                                       manager.SetLastGame(Scene::Active().Name());
                                       // This comes last, so that the name stored above is taken
                                       // while the scene of the run is still the active one.
                                       manager.LoadHome();
                                   });
    // The popup's own active flag is the record that the end was shown, and `IsGameOverShown`
    // reads it. It must therefore be off when a run begins.
    _gameOverPopup->SetActive(false);
}

void RunHud::ShowStation(const std::string& name, int passangers, int earnings)
{
    _stationName->Set(name);
    _stationPassangers->Set(Utils::Counted(passangers, "passenger", "passengers") + " delivered");
    _stationEarnings->Set(earnings);
    _stationPrompt->GetNode().SetActive(true);
    _stationPrompt->Play();
}

// The start is found in the coordinates of the canvas and then shifted by half its size. On a
// canvas of 800 by 600, the point (600, 300) becomes (200, 0) from the middle. The flight takes
// one second, and `onArrival` runs at its end, before the coin is destroyed.
void RunHud::FlyCoin(Vector3 from, std::function<void()> onArrival)
{
    const auto& canvas = *Get<UIElement>();
    UIElement& coin = _coinIconTemplate.Instantiate(GetNode());
    coin.GetNode().SetFirstSibling(); // drawn below all texts
    // The coin is anchored to the middle of the canvas.
    coin.SetAnchoredPosition(WorldToElement(*Camera::Main(), from, canvas) - canvas.Size() * 0.5f);
    const Vector2 counter = _coinCountIcon->GetNode().LocalPosition();
    AnchoredMoveTo(coin, counter, 1)
        .Eased(_moveCurve)
        .OnDone(
            [this, &coin, onArrival = std::move(onArrival)]
            {
                onArrival();
                Destroy(coin.GetNode());
                // Coins may land in quick succession. The punch of the previous one is stopped,
                // and the new one starts from scale 1, so that the icon does not keep a size from
                // the middle of a punch.
                KillTweens(*_coinCountIcon);
                PunchScale(*_coinCountIcon, Vector3(0.25f), 0.2, 1).From(1);
                _coinCountIcon->Get<AudioSource>()->Play();
            });
}

void RunHud::ShowGameOver(const std::string& reason, int gems)
{
    _gameOverReason->Set(reason + "\n\nTen coins make a gem.");
    _gameOverPopup->SetActive(true);
    // Without gems the whole row is hidden, so the player sees no zero.
    _earnedGemsUI->SetActive(gems > 0);
    _gameOverGems->Set(gems);
}

void RunHud::Advise(const std::string& text)
{
    _advice->Set(text);
    Node& panel = *_advice->GetNode().Parent();
    panel.SetActive(true);
    // The countdown of an earlier advice must end here. Otherwise a text shown 2 s after the
    // previous one would vanish after 1 s instead of 3.
    _advising.Stop();
    _advising = StartRoutine(
        [&panel](CancellationToken) -> Task<>
        {
            co_await Delay(3);
            panel.SetActive(false);
        });
}

bool RunHud::IsGameOverShown() const
{
    return _gameOverPopup->IsSelfActive();
}
}
