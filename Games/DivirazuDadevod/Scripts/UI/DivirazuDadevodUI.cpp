/*
 * Shows the state of the run and turns taps, keys and slides into calls to the engine, which is
 * reached through the handle. Queries bring in health, experience and offers. For an offer, the
 * root draws upgrades from the engine and fills the cards; a pressed card passes its upgrade back
 * through the root to the engine, and the offer closes. The pedals write straight into the
 * engine's public driving fields. Whether the offer is open also decides how a death is announced.
 */
#include "Games/DivirazuDadevod/Scripts/UI/DivirazuDadevodUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::DivirazuDadevod
{
DivirazuDadevodUIHandle::DivirazuDadevodUIHandle(SurvivorEngine& engine) : Engine(engine) {}

COMPONENT(DivirazuDadevodUpgradeButton, Component, _name, _level, _effectAmount, _icon, _iconDisc)

void DivirazuDadevodUpgradeButton::OnCreated()
{
    // Subscribe here and not in `Init`, which runs again for new offers and would add another
    // subscription to the same button.
    Get<Button>()->Clicked.Subscribe(this, &DivirazuDadevodUpgradeButton::OnUpgradeButtonPressed);
}

void DivirazuDadevodUpgradeButton::Init(const DivirazuDadevodUpgrade& upgrade, DivirazuDadevodUIRoot& uiRoot, int level)
{
    _upgrade = upgrade;
    _uiRoot = uiRoot;
    // The name of the upgrade's node is the title on the card. The testing code looks up upgrades
    // and recognises cards by this text, so renaming a node affects it too.
    _name->Set(upgrade.GetNode().Name());
    // The card promises the next level: an upgrade at level 0 shows "LV. 1".
    _level->Set(fmt::format("LV. {}", level + 1));
    // Index `level` holds the value of the next level, the same entry that `ApplyUpgrade` reads
    // after raising the level. An entry of 0.2 is shown as "20%". At the last level `at` would
    // throw.
    _effectAmount->Set(fmt::format("{:g}%", upgrade.IncreasePerLevel().at(level) * 100));
    _icon->SetIcon(upgrade.Icon());
    _iconDisc->SetColor(upgrade.GetColor());
}

void DivirazuDadevodUpgradeButton::OnUpgradeButtonPressed()
{
    _uiRoot->OnUpgradeButtonPressed(*_upgrade);
}

COMPONENT(DivirazuDadevodUIRoot, UIRoot, _playerHealthSlider, _playerXPSlider, _playerXPText, _playerLevelText,
          _hurtFlash, _fallenBanner, _carControls, _forwardButton, _backwardButton, _enterOrExitCar,
          _enterOrExitCarText, _upgradeUI, _offerTitle, _fallenOfferTitle, _upgradeButtons, _sounds, _offerSound,
          _upgradeSound)

void DivirazuDadevodUIRoot::Init()
{
    _upgradeUI->SetActive(false);
    _playerLevelText->Set(Handle().Engine->PlayerLevel());
    _enterOrExitCar->Clicked.Subscribe(this, [this] { Handle().Engine->EnterOrExitCar(); });
    Handle().Engine->IsInCar().Subscribe(this, &DivirazuDadevodUIRoot::ShowCarControls);
    BindPedal(*_forwardButton, Key::W, 1);
    BindPedal(*_backwardButton, Key::S, -1);
    SteerBySliding(*_forwardButton);
    SteerBySliding(*_backwardButton);
}

Task<> DivirazuDadevodUIRoot::Idle(CancellationToken ct)
{
    // The screen works through query handlers and subscriptions, so there is nothing to do here
    // but stay open.
    co_await Forever();
}

// Connects a pedal with its button and its key. The key is for players with a mouse, whose only finger is on the
// joystick.
void DivirazuDadevodUIRoot::BindPedal(Button& pedal, Key key, int direction)
{
    const auto setDown = [this, direction](bool isDown)
    {
        // The keys report changes while the character walks, too. Without this check, W and S
        // would set the motor direction outside the truck.
        if (const Ref<SurvivorEngine>& engine = Handle().Engine; engine && engine->IsInCar().Get())
        {
            // The latest press wins, but a release falls back to whatever is still held. If the
            // button and W are both down and W is released, the truck keeps going forward.
            engine->MotorDirection = isDown ? direction : HeldDirection();
        }
    };
    pedal.Pressed.Subscribe(this, [setDown] { setDown(true); });
    pedal.Released.Subscribe(this, [setDown] { setDown(false); });
    GetInput().KeyChanged.Subscribe(this,
                                    [setDown, key](const KeyChange& change)
                                    {
                                        if (change.Code == key)
                                        {
                                            setDown(change.IsDown);
                                        }
                                    });
}

int DivirazuDadevodUIRoot::HeldDirection() const
{
    const auto isHeld = [](const Button& pedal, Key key) { return pedal.IsPressed() || GetInput().IsHeld(key); };
    // The two truth values are subtracted as 0 or 1, which gives 1, -1 or 0.
    return isHeld(*_forwardButton, Key::W) - isHeld(*_backwardButton, Key::S);
}

// Lets a single finger steer by sliding sideways from where it has pressed the pedal, because a mouse can't hold a
// pedal and the joystick at once.
void DivirazuDadevodUIRoot::SteerBySliding(Button& pedal)
{
    const auto slide = [this, &pedal](const Finger& finger)
    {
        // `FingerMoved` isn't tied to this pedal. With a second finger down, the moving one could
        // be the joystick's, so sliding steers only when there is a single finger.
        if (pedal.IsPressed() && Handle().Engine && GetInput().Fingers().size() == 1)
        {
            // Half the pedal's width is full lock. On a pedal 200 wide, a slide of 50 to the right
            // steers by 0.5, and one of 150 is clamped to 1. The width is read at each move, so a
            // changed layout is taken into account.
            const float fullLock = pedal.Get<UIElement>()->ScreenRect().Size.x / 2;
            Handle().Engine->PedalSteering = std::clamp((finger.Position.x - finger.Start.x) / fullLock, -1.0f, 1.0f);
        }
    };
    GetInput().FingerMoved.Subscribe(&pedal, slide);
    pedal.Released.Subscribe(this,
                             [this]
                             {
                                 if (Handle().Engine)
                                 {
                                     // Straighten the wheels, or the last slide would go on
                                     // steering after the release.
                                     Handle().Engine->PedalSteering = 0;
                                 }
                             });
}

void DivirazuDadevodUIRoot::ShowCarControls(bool isInCar)
{
    _carControls->SetActive(isInCar);
    _enterOrExitCarText->Set(isInCar ? "GET OUT" : "DRIVE");
    if (isInCar)
    {
        // A key may have been pressed while the character was still getting in.
        Handle().Engine->MotorDirection = HeldDirection();
    }
}

void DivirazuDadevodUIRoot::HandleQuery(const UpdatePlayerHealthUI& query)
{
    const float before = _playerHealthSlider->Value();
    _playerHealthSlider->Set(query.Health / query.MaxHealth);
    // Only a loss of health flashes, not healing or an unchanged value. The flash takes 0.4
    // seconds to fade, or 2 if no health is left.
    if (const float now = _playerHealthSlider->Value(); now < before)
    {
        // Fade in unscaled time, because an offer may stop the game's.
        _hurtFade = FadeTo(*_hurtFlash, 0, now > 0 ? 0.4 : 2).From(1).On(TimeBase::Unscaled);
        if (now <= 0 && _upgradeUI->IsActive())
        {
            TitleOffer(/*hasFallen=*/true);
        }
        else if (now <= 0)
        {
            ShowFallenBanner();
        }
    }
}

void DivirazuDadevodUIRoot::ShowFallenBanner()
{
    Node& banner = _fallenBanner->GetNode();
    // It must be active to be seen fading. It stays for 2.6 seconds, fades for 0.4, and is then
    // switched off again.
    banner.SetActive(true);
    // Fade in scaled time, so that the banner is still visible after an advertisement.
    _bannerFade = FadeTo(*_fallenBanner, 0, 0.4).From(1).Delayed(2.6).OnDone([&banner] { banner.SetActive(false); });
}

void DivirazuDadevodUIRoot::TitleOffer(bool hasFallen)
{
    _offerTitle->SetActive(!hasFallen);
    _fallenOfferTitle->SetActive(hasFallen);
}

void DivirazuDadevodUIRoot::HandleQuery(const UpdatePlayerXPUI& query)
{
    _playerXPSlider->Set(query.XP / query.MaxXP);
    _playerXPText->Set(fmt::format("{}/{}", query.XP, query.MaxXP));
    // Update the level here, because there may be a level-up without an offer.
    _playerLevelText->Set(Handle().Engine->PlayerLevel());
}

void DivirazuDadevodUIRoot::HandleQuery(const ShowUpgradeUI& query)
{
    const SurvivorEngine& engine = *Handle().Engine;
    _fallenBanner->GetNode().SetActive(false);
    // `ClearUpgrades` sends this query as well, to replace an offer that is still open, so the
    // title must be chosen anew each time.
    TitleOffer(engine.IsGameOver());
    _upgradeUI->SetActive(true);
    _sounds->PlayOnce(_offerSound);
    // Draw once and keep the result: the draw is random, so a second call could return other
    // upgrades.
    const auto drawn = engine.GetNewUpgrades();
    for (std::size_t i = 0; i < _upgradeButtons.size(); ++i)
    {
        // Cards are switched on as well as off, because an earlier offer may have hidden some.
        // With two upgrades drawn, the third card is hidden.
        _upgradeButtons[i]->GetNode().SetActive(i < drawn.size());
        if (i < drawn.size())
        {
            _upgradeButtons[i]->Init(*drawn[i], *this, engine.GetUpgradeTypeLevel(drawn[i]->GetType()));
            LogInfo("Upgrade added {}", EnumName(drawn[i]->GetType())); // to the offer
        }
    }
}

void DivirazuDadevodUIRoot::OnUpgradeButtonPressed(const DivirazuDadevodUpgrade& upgrade)
{
    // The engine applies the upgrade, or remembers it after a death, and ends the pause.
    Handle().Engine->AddUpgradeToSession(upgrade);
    _sounds->PlayOnce(_upgradeSound);
    // From now on a death shows the banner again instead of changing the offer's title.
    _upgradeUI->SetActive(false);
}
}
