#pragma once

#include "Engine/Physics/PhysicsWorld.h"

#include <functional>
#include <map>
#include <string>

namespace Corvalenta
{
// For the parameter `isTrigger`.
inline constexpr bool AsTrigger = true;
inline constexpr bool AsSolid = false;

// A world driven as the engine drives it: per frame first the fixed steps that are due, then the updates.
class PhysicsPlay
{
public:
    static constexpr float StepLength = 0.02f;
    // After this time, a body that lies still is asleep.
    static constexpr double SecondsToSleep = 4;

    explicit PhysicsPlay(int framesPerSecond = 60) : _frameTime(1.0 / framesPerSecond) {}

    ColliderId Add(const std::string& name, const ColliderShape& shape, Vector3 position, bool isTrigger = AsSolid,
                   BodyId body = {})
    {
        const ColliderId id =
            Physics.AddCollider({.Shape = shape, .IsTrigger = isTrigger, .Body = body}, Pose{position});
        Name(id, name);
        return id;
    }

    // A wide floor whose top is at height 0.
    ColliderId AddFloor() { return Add("floor", BoxShape{.Size = {200, 1, 200}}, {0, -0.5f, 0}); }

    // A body with one collider in its middle.
    BodyId AddBody(const std::string& name, const ColliderShape& shape, Vector3 position, BodySettings settings = {},
                   bool isTrigger = AsSolid)
    {
        const BodyId body = Physics.AddBody(settings, Pose{position});
        Add(name, shape, Vector3{0}, isTrigger, body);
        return body;
    }

    void Name(ColliderId id, const std::string& name) { _names[id.Number] = name; }

    // `update` is called once per frame, with the time of all runs so far.
    void Run(double seconds, const std::function<void(float)>& update = [](float) {})
    {
        for (const double end = _time + seconds - 1e-6; _time < end;)
        {
            Physics.BeginFrame(static_cast<float>(_frameTime));
            _time += _frameTime;
            for (; _stepped + StepLength <= _time + 1e-6; _stepped += StepLength)
            {
                Step();
            }
            update(static_cast<float>(_time));
        }
    }

    // One step; returns its contacts, such as "Enter ball pad".
    std::string Step()
    {
        Physics.Step(StepLength);
        std::string contacts;
        for (const ColliderContact& contact : Physics.Contacts())
        {
            static constexpr const char* events[] = {"Enter", "Stay", "Exit", "Begin", "End"};
            contacts += contacts.empty() ? "" : ", ";
            contacts += events[static_cast<int>(contact.Event)];
            contacts += " " + _names[contact.A.Number] + " " + _names[contact.B.Number];
        }
        if (!contacts.empty())
        {
            Log += contacts + "\n";
        }
        return contacts;
    }

    int Count(const std::string& text) const
    {
        int count = 0;
        for (auto at = Log.find(text); at != std::string::npos; at = Log.find(text, at + 1))
        {
            ++count;
        }
        return count;
    }

    PhysicsWorld Physics;
    std::string Log; // a line per step with contacts

private:
    std::map<std::uint32_t, std::string> _names;
    double _frameTime;
    double _time = 0;
    double _stepped = 0;
};
}
