/*
 * Runs a slide race from the start button to the final placing. The button starts two tasks side
 * by side: RunStart raises the events that release the racers in turn, and OpenFog clears the
 * view. Meanwhile OnUpdate shows the player's standing, and EndRace leads to ShowPlace, which uses
 * the same Place calculation. Pillars is independent of the race and builds supports under a
 * spline.
 */
#include "Legacy/Scripts/Slide/GameManager.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/Surroundings.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/Spline.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Slide/Racers.h"
#include "Utils/Scene/Nodes.h"

#include <fmt/format.h>

#include <algorithm>

namespace Corvalenta::Legacy::Slide
{
COMPONENT(GameManager, Component, _startDelay, _playerStartDelay, _jumpDelay, _testEnd, _startSceen, _startButton,
          _countDownAnimation, _startCamera, _endCamera, _environment, _ziruvAridiSpline, _standing, _placeText,
          _advice, _endCollider, _playerEndCollider, _splashEffect, _waterFogColor)
COMPONENT(Pillars, Component, _pillar, _count, _gap)

void GameManager::OnStart()
{
    _startButton->Clicked.Subscribe(this, &GameManager::StartButton);
    _endCamera->GetNode().SetActive(false);
    EndRace.Subscribe(this, &GameManager::ShowPlace);
    SetFog(7.5f, 52.7f); // thick until the start button is pressed

    std::vector<SlideNPC*> racers = FindAllInScenes<SlideNPC>(Search::Active);
    // Copied before the shuffle, which therefore affects only the order of the jumps.
    _racers.assign(racers.begin(), racers.end());
    GetRandom().Shuffle(racers);
    for (SlideNPC* racer : racers)
    {
        // The field itself is the running sum: starting from 0, three racers get 0.1, 0.2 and 0.3
        // seconds.
        _jumpDelay += 0.1f;
        racer->SetJumpDelay(_jumpDelay);
    }
}

void GameManager::StartButton()
{
    RunStart().Forget();
    OpenFog().Forget();
}

void GameManager::OnUpdate()
{
    const SlidePlayerController& player = *SlidePlayerController::Instance();
    _standing->GetNode().SetActive(player.IsRacing());
    // In the air, the nearest part of the chute jumps to and fro between the legs of the bend.
    if (player.IsRacing() && !player.IsFlying())
    {
        // The 1 stands for the player, who is not in _racers. During a flight the text keeps its
        // last value.
        _standing->Set(fmt::format("{} / {}", Place(), _racers.size() + 1));
    }
}

int GameManager::Place() const
{
    const float share = SlidePlayerController::Instance()->Share();
    // A racer who has jumped counts as ahead whatever his share of the track. On equal shares the
    // player gets the better place. With two racers ahead, the result is 3.
    const auto isAhead = [=](const Ref<SlideNPC>& racer)
    { return racer->HasJumped() || racer->Follower().Share() > share; };
    return 1 + static_cast<int>(std::ranges::count_if(_racers, isAhead));
}

void GameManager::ShowPlace()
{
    const int place = Place();
    const int racers = static_cast<int>(_racers.size()) + 1;
    _placeText->Set(place == 1 ? "You won!" : fmt::format("Place {} of {}", place, racers));
    _advice->SetActive(place > 1);
}

Task<> GameManager::RunStart()
{
    _countDownAnimation->Play();
    ReadyRace.Raise();
    _startSceen->SetActive(false);
    _startCamera->GetNode().SetActive(false);
    co_await Delay(_startDelay);
    // With the default delays, the computer's racers start 2.5 seconds after the click and the
    // player after 2.7.
    StartRace.Raise();
    co_await Delay(_playerStartDelay);
    PlayerStartRace.Raise();
}

Task<> GameManager::OpenFog()
{
    // Read once before the loops, because SetFog changes the environment each frame and blending
    // from its current values would speed the change up.
    const Surroundings before = _environment->GetSurroundings();
    for (float t = 0; t < 1; t += DeltaTime())
    {
        // At first only the far end recedes, from the 52.7 set in OnStart towards 100.
        SetFog(before.FogStart, Lerp(before.FogEnd, 100.0f, t));
        co_await NextFrame();
    }
    for (float t = 0; t < 1; t += DeltaTime())
    {
        // The far end continues from about 100, where the first loop left it, towards 3000, and
        // now the near end recedes too.
        SetFog(Lerp(10.0f, 100.0f, t), Lerp(100.0f, 3000.0f, t));
        co_await NextFrame();
    }
}

void GameManager::SetFog(float start, float end) const
{
    // Starts from the current surroundings, so that everything except the fog distances is kept.
    Surroundings surroundings = _environment->GetSurroundings();
    surroundings.FogStart = start;
    surroundings.FogEnd = end;
    _environment->SetSurroundings(surroundings);
}

void GameManager::Splash(Vector3 position) const
{
    _splashEffect.Instantiate(nullptr, {position});
}

void GameManager::ShowEndCamera() const
{
    _endCamera->GetNode().SetActive(true);
}

Vector3 GameManager::DrawLandingPoint(bool isPlayer) const
{
    // The collider decides only where in the plane a racer lands; the height is always 0.
    return WithY(Utils::GetRandomPointInsideCollider(isPlayer ? *_playerEndCollider : *_endCollider), 0);
}

void Pillars::OnCreated()
{
    // Counting from 1 puts a pillar at the end of the spline but none at its start: 10 pillars
    // stand at 0.1, 0.2 and so on up to 1.
    for (int i = 1; i <= _count; ++i)
    {
        const Vector3 top = Get<Spline>()->Evaluate(static_cast<float>(i) / static_cast<float>(_count)).Position;
        // Under a point at height 5 with a gap of 0.5, the pillar is scaled to 4.5.
        _pillar.Instantiate(GetNode(), {WithY(top, 0)}).SetLocalScale({1, top.y - _gap, 1});
    }
}
}
