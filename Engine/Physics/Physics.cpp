#include "Engine/Physics/Physics.h"

#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"

namespace Corvalenta
{
Physics::Physics(Engine& engine) : _clock(engine.GetClock()), _stepEnd(_clock.Now(TimeBase::Fixed))
{
    engine.OnPhase(Phase::Bodies, [this] { RunStep(); });
    engine.OnPhase(Phase::Contacts, [this] { TellContacts(); });
}

Physics& Physics::Current()
{
    return Engine::Current().Get<Physics>();
}

void Physics::BeginStep()
{
    // Fixed time differs from the end of the last step only while a step is running. Movements outside of steps belong
    // to frames.
    const double frameStart = _clock.Now() - _clock.Delta();
    if (_clock.Now(TimeBase::Fixed) != _stepEnd && _frameStart != frameStart)
    {
        BeginFrame(static_cast<float>(frameStart - _frameStart));
        _frameStart = frameStart;
    }
}

void Physics::RunStep()
{
    BeginStep();
    Step(static_cast<float>(_clock.Delta(TimeBase::Fixed)));
    _stepEnd = _clock.Now(TimeBase::Fixed);
    PlaceNodes();
}

void Physics::PlaceNodes()
{
    _isPlacingNodes = true;
    for (const BodyMove& move : Moves())
    {
        _placed = move.Owner;
        move.Owner->GetNode().SetWorldPose(move.To);
    }
    // Simulated bodies below another body's node were moved with that node, although they move on their own. This puts
    // them back.
    for (std::size_t i = 0; i < _displaced.size(); ++i)
    {
        _placed = _displaced[i];
        _placed->GetNode().SetWorldPose(PoseOf(_placed->_id));
    }
    _displaced.clear();
    _isPlacingNodes = false;
}

void Physics::FollowNode(Body& body)
{
    if (!_isPlacingNodes || body.IsKinematic())
    {
        BeginStep();
        Move(body._id, body.GetNode().WorldPose());
    }
    else if (&body != _placed)
    {
        _displaced.push_back(&body);
    }
}

void Physics::TellContacts()
{
    for (const ColliderContact& contact : Contacts())
    {
        Tell(contact, contact.A, contact.B, 1);
        Tell(contact, contact.B, contact.A, -1);
    }
}

void Physics::Tell(const ColliderContact& contact, ColliderId ownId, ColliderId otherId, float side)
{
    if (!IsCurrent(contact))
    {
        return;
    }
    Collider& own = *SettingsOf(ownId).Owner;
    Collider& other = *SettingsOf(otherId).Owner;
    const Contact solid{own, other, other.GetBody(), contact.Points, contact.Normal * side, contact.Velocity * -side};
    // Contacts with a trigger are told to the collider's own node, those of two solids to its body's, if it has one.
    const Node& node =
        solid.Other.IsTrigger() || own.IsTrigger() || !own.GetBody() ? own.GetNode() : own.GetBody()->GetNode();
    // A component that is told may destroy or disable anything. If that ends the contact, the components after it are
    // not told any more.
    _listeners.assign(node.Components().begin(), node.Components().end());
    for (std::size_t i = 0; i < _listeners.size() && IsCurrent(contact); ++i)
    {
        if (_listeners[i]->IsActive())
        {
            Tell(*_listeners[i], contact.Event, solid);
        }
    }
    if (own._events && IsCurrent(contact))
    {
        own._events->Tell(contact.Event, solid);
    }
}

void Physics::Tell(Component& listener, ContactEvent event, const Contact& contact)
{
    try
    {
        switch (event)
        {
        case ContactEvent::Enter:
            return listener.OnTriggerEnter(contact.Other);
        case ContactEvent::Stay:
            return listener.OnTriggerStay(contact.Other);
        case ContactEvent::Exit:
            return listener.OnTriggerExit(contact.Other);
        case ContactEvent::Begin:
            return listener.OnContactBegin(contact);
        case ContactEvent::End:
            return listener.OnContactEnd(contact);
        }
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("a contact of {}", listener.Describe()));
    }
}
}
