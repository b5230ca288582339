/*
 * Takes the player's payment for new land unit by unit and shows it as sparks. DepositResources
 * runs as a routine for one cell at a time: it raises the filled count at once and emits one spark
 * per unit. The offer is usually completed by the sparks, since each arrival calls CheckResource,
 * which refreshes the panel and hands a fully paid cell to FillCell. Both sides share _activeCell:
 * once it is empty, the routine's loop ends and late sparks have no effect.
 */
#include "Legacy/Scripts/Hexa/GameManager.h"

#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Utils/DeveloperKeys.h"

#include <utility>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(ParticleController, Component, Optional(_particles), _particleAtractor)
COMPONENT(GameManager, Component, _pc, _player, _nearColor, _farColor, _fadeFactor)

namespace
{
constexpr float PayingDistance = 2; // from the cell's deposit point
constexpr double SecondsPerUnit = 0.02;
constexpr int UnitsPerSound = 5;
constexpr double SecondsFromPaymentToLand = 0.5;
constexpr int PriceRise = 20; // from one offer of a cell to its next
constexpr Vector3 BelowTheWater{0, -3, 0};
}

void ParticleController::OnStart()
{
    if (!_particles)
    {
        _particles = Get<ParticleEmitter>();
    }
    _particles->SetAttractor(_particleAtractor.Get());
    _particles->Arrived.Subscribe(this,
                                  [this]
                                  {
                                      LogInfo("collided with {}", _particleAtractor->Name());
                                      GameManager::Instance()->CheckResource();
                                  });
}

void ParticleController::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::E))
    {
        EmitParticle();
    }
}

void ParticleController::EmitParticle()
{
    _particles->Emit(1);
}

Vector3 GameManager::PlayerPosition() const
{
    return _player->GetNode().Position();
}

Color GameManager::GroundColorAt(Vector3 position) const
{
    return Lerp(_nearColor, _farColor, DistanceFromPlayer(position) / _fadeFactor);
}

void GameManager::StartDepositingResources(Cell& cell)
{
    if (_activeCell && _activeCell->GetCellUI())
    {
        // Sparks that are still on their way there will count for the new cell.
        _activeCell->GetCellUI()->FirstRow().UpdateUI();
    }
    _activeCell = cell;
    _payment.Stop();
    // The routine holds its own Ref, so its cell stays the same if _activeCell changes. Units
    // already paid stay in filled, so a payment that is started again goes on from there.
    _payment = StartRoutine([this](CancellationToken ct) { return DepositResources(_activeCell, std::move(ct)); });
}

void GameManager::ResumeDepositingResources(Cell& cell)
{
    // A full price is left to the sparks in flight: starting again would make DepositResources
    // call CheckResource at once, before they arrive.
    if (!IsPaying() && cell.GetCellUI() && cell.Price().filled < cell.Price().amount && IsAtArrow(cell))
    {
        StartDepositingResources(cell);
    }
}

bool GameManager::IsAtArrow(const Cell& cell) const
{
    return DistanceFromPlayer(cell.GetDepositPoint().Position()) < PayingDistance;
}

Task<> GameManager::DepositResources(Ref<Cell> cell, CancellationToken ct)
{
    if (!cell->GetCellUI())
    {
        co_await NextFrame();
        if (!cell || !cell->GetCellUI())
        {
            co_return;
        }
    }
    _pc->Attractor().SetLocalPosition(cell->GetCellUI()->WorldPos() + BelowTheWater);
    const auto isPaid = [&] { return cell->Price().filled >= cell->Price().amount; };
    if (isPaid())
    {
        // The price was paid in full, but the last sparks arrived while another cell was being paid. No more sparks
        // will come, so the check has to be made here.
        CheckResource();
    }
    Beat beat; // on a slow machine, several units are paid in one frame
    // If the check above has completed the offer, filled is back at 0 and isPaid is false again.
    // Only the empty _activeCell then keeps the loop from paying for the next offer.
    while (_activeCell && !isPaid() && IsAtArrow(*cell))
    {
        ++cell->Price().filled;
        cell->ShowPayment();
        if (cell->Price().filled % UnitsPerSound == 0)
        {
            // At a price of 20, the sound plays at 5, 10, 15 and 20 units with pitches 1.25, 1.5,
            // 1.75 and 2.
            Get<AudioSource>()->Pitch = 1 + cell->Price().FilledShare();
            Get<AudioSource>()->Play();
        }
        _pc->EmitParticle();
        co_await beat.Next(SecondsPerUnit);
    }
    LogInfo("done");
}

void GameManager::CheckResource()
{
    if (!_activeCell || !_activeCell->GetCellUI())
    {
        return;
    }
    _activeCell->GetCellUI()->FirstRow().UpdateUI();
    if (Cell::RequiredResource& price = _activeCell->Price(); price.filled >= price.amount)
    {
        // The cell keeps this price for its next offer: after 20 units it asks for 40.
        price.amount += PriceRise;
        price.filled = 0;
        FillCell(std::exchange(_activeCell, nullptr)).Forget();
    }
}

Task<> GameManager::FillCell(Ref<Cell> sourceCell)
{
    sourceCell->GetCellUI()->Remove();
    co_await Delay(SecondsFromPaymentToLand);
    if (sourceCell)
    {
        // The offer has to end first, because FillCell checks all offers again and passes over
        // cells that still have one.
        GridManager::Instance()->EndOffer(*sourceCell);
        GridManager::Instance()->FillCell(*sourceCell);
    }
}
}
