#include "Legacy/Scripts/Manager/Manager.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

namespace Corvalenta::Legacy
{
COMPONENT(Manager, Component, _gemIcon, _gemText, _supplyIcon, _supplyText, _gemTemplate, _canvas, _gemStartPoint,
          _getGemsAnimator, _getGemsButton, _closeGetGemsButton, _firstRun, _alwaysPlayIntro, _characterVisuals)
FIELDS(GameData, gems, supply, companions)

namespace
{
constexpr int GemsOfButton = 100;
constexpr double SecondsBetweenGems = 0.2;
constexpr double SecondsOfFlight = 0.6;

// Sums stay at the largest number instead of turning negative.
int Add(int sum, int amount)
{
    return ToInt(static_cast<double>(sum) + amount);
}
}

void Manager::OnCreated()
{
    SingletonBehaviour::OnCreated();
    if (IsDestroyed())
    {
        return;
    }
    LoadGameData();
    _gemText->Follow(_gems);
    _supplyText->Follow(_supply);
    _getGemsButton->Clicked.Subscribe(this, &Manager::GetGemsButton);
    _closeGetGemsButton->Clicked.Subscribe(this, &Manager::CloseGetGemsPopup);
    Scene::Persistent().Adopt(GetNode());
}

void Manager::AddGems(int amount)
{
    _gems.Set(Add(_gems.Get(), amount));
    AnimateCounter(*_gemIcon);
}

bool Manager::SubtractGems(int amount)
{
    if (_gems.Get() < amount)
    {
        OpenGetGemsPopup();
        return false;
    }
    AddGems(-amount);
    return true;
}

void Manager::AddGemsAnimated(int amount, double delay)
{
    if (amount > 0)
    {
        _gemsInFlight = Add(_gemsInFlight, amount);
        FlyGems(amount, delay).Forget();
    }
}

Task<> Manager::FlyGems(int amount, double delay)
{
    co_await Delay(delay);
    FlyGem();
    for (int flown = 1; flown < amount; ++flown)
    {
        co_await Delay(SecondsBetweenGems);
        FlyGem();
    }
}

void Manager::FlyGem()
{
    Node& gem = _gemTemplate.Instantiate(_canvas->GetNode(), _gemStartPoint->WorldPose());
    MoveTo(gem, _gemIcon->GetNode().Position(), SecondsOfFlight)
        .OnDone(
            [this, &gem]
            {
                Destroy(gem);
                --_gemsInFlight;
                AddGems(1);
            });
}

void Manager::AddSupply(int amount)
{
    if (amount != 0)
    {
        _supply.Set(Add(_supply.Get(), amount));
        AnimateCounter(*_supplyIcon);
    }
}

void Manager::AnimateCounter(UIElement& icon)
{
    KillTweens(icon);
    icon.GetNode().SetLocalScale(1);
    PunchScale(icon, Vector3(1.1f), 0.3, 1, 0.2f);
}

void Manager::OpenGetGemsPopup()
{
    _getGemsAnimator->SetTrigger("Open");
}

void Manager::CloseGetGemsPopup()
{
    _getGemsAnimator->SetTrigger("Close");
}

void Manager::GetGemsButton()
{
    AddGems(GemsOfButton);
    CloseGetGemsPopup();
}

void Manager::SaveGameData() const
{
    SaveSystem::Save(GameData::File, GameData{Add(_gems.Get(), _gemsInFlight), _supply.Get(), _companions});
}

void Manager::LoadGameData()
{
    if (auto data = SaveSystem::TryLoad<GameData>(GameData::File))
    {
        _gems.Set(data->gems);
        _supply.Set(data->supply);
        _companions = std::move(data->companions);
    }
}
}
