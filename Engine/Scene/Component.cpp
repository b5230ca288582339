/*
 * Routes enabling and disabling to the World and runs a component's flows as coroutines. Each flow
 * gets a token from a source of its own, built on the component's shared one, so that Stop can end
 * a single flow. The handle, the running coroutine and its waiters share one state, whose End is
 * completed when the flow finishes.
 */
#include "Engine/Scene/Component.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/World.h"

namespace Corvalenta
{
Component::~Component()
{
    if (_node)
    {
        _node->Unpin();
    }
}

Clock& Component::GetClock()
{
    return Engine::Current().GetClock();
}

Random& Component::GetRandom()
{
    return Engine::Current().GetRandom();
}

Input& Component::GetInput()
{
    return Engine::Current().Get<Input>();
}

std::string Component::Describe() const
{
    return fmt::format("{} on {}", _type ? _type->Name : "a component", _node ? _node->Describe() : "no node");
}

void Component::SetEnabled(bool isEnabled)
{
    // The flag is stored before the checks, so the wish is kept even where nothing can change yet.
    if (std::exchange(_isSelfEnabled, isEnabled) == isEnabled || IsDestroyed() || !_node)
    {
        return;
    }
    if (!isEnabled)
    {
        World::Current().Disable(*this);
    }
    else if (_state == State::Created && !_isBeingShown && _node->IsActive())
    {
        // A component in state New still lacks OnCreated, so it cannot be enabled here.
        World::Current().Enable(*this);
    }
}

Routine Component::StartRoutine(Flow flow)
{
    Routine routine;
    routine._run = std::make_shared<Routine::State>();
    if (!_node->IsActive())
    {
        LogWarning("{} starts a routine while its node is inactive: it does not run.", Describe());
        // Completed at once, so that waiting for this routine returns instead of hanging.
        routine._run->End.SetResult();
        return routine;
    }
    if (!_activity)
    {
        _activity = std::make_unique<CancellationSource>();
    }
    routine._run->Source = CancellationSource{_activity->Token()};
    RunRoutine(*this, std::move(flow), routine._run, routine._run->Source.Token()).Forget();
    return routine;
}

// Taking the flow by value keeps a lambda's captures alive while its coroutine is suspended.
Task<> Component::RunRoutine(const Object& owner, Flow flow, std::shared_ptr<Routine::State> run,
                             CancellationToken token)
{
    try
    {
        co_await flow(token);
    }
    catch (...)
    {
        LogException(std::current_exception(), "a routine");
    }
    run->End.SetResult();
}

void Routine::Stop()
{
    if (_run)
    {
        // Cancelling resumes the waiters, which may drop this routine.
        const auto run = _run;
        run->Source.Cancel();
    }
}

Task<> Routine::WaitForEnd(Routine routine, CancellationToken token)
{
    if (!routine._run)
    {
        co_return;
    }
    const CancelRegistration stop = token.OnCancel([&routine] { routine.Stop(); });
    co_await routine._run->End.Wait();
    // The wait above takes no token: a cancelled waiter stays until the flow has ended, then
    // throws.
    token.ThrowIfCancelled();
}
}
