#include "Engine/Animation/ClipBinding.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Component.h"

#include <map>
#include <memory>
#include <optional>

namespace Corvalenta
{
namespace
{
using TrackWriter = std::function<void(float time)>;

// All angles that tracks give one node. Those that no track changes stay as they were in the beginning: read back from
// the rotation they might have taken another form.
using Angles = std::map<Node*, std::shared_ptr<Vector3>>;

// The last letter of "PositionX"; -1 if it names no axis.
int AxisOf(std::string_view property, std::string_view name)
{
    const bool isMeant = property.size() == name.size() + 1 && property.starts_with(name);
    return isMeant ? static_cast<int>(std::string_view("XYZ").find(property.back())) : -1;
}

class FieldFinder final : public FieldVisitor
{
public:
    explicit FieldFinder(std::string_view name) : _name(name) {}

    std::optional<Field> Found;

private:
    void Visit(std::string_view name, Field field, FieldMark) override
    {
        if (name == _name || (name.starts_with('_') && name.substr(1) == _name))
        {
            Found = field;
        }
    }

    std::string_view _name;
};

template <class T>
bool Is(const FieldType& type)
{
    return &type == &TypeOf<T>();
}

bool TakesTrack(const FieldType& type)
{
    return type.GetShape() == FieldType::Shape::Holder
               ? TakesTrack(static_cast<const HolderType&>(type).Element())
               : Is<float>(type) || Is<double>(type) || Is<int>(type) || Is<bool>(type) || Is<Color>(type);
}

void WriteField(const Field& field, const ClipTrack& track, float time)
{
    const FieldType& type = field.Type();
    void* address = field.Address();
    if (type.GetShape() == FieldType::Shape::Holder)
    {
        const auto& holder = static_cast<const HolderType&>(type);
        holder.Set(address, [&](void* element) { WriteField({element, holder.Element()}, track, time); });
    }
    else if (Is<Color>(type))
    {
        *static_cast<Color*>(address) = ColorAt(track.Colors, time);
    }
    else if (Is<float>(type))
    {
        *static_cast<float*>(address) = track.Values(time);
    }
    else if (Is<double>(type))
    {
        *static_cast<double*>(address) = track.Values(time);
    }
    else if (Is<int>(type))
    {
        *static_cast<int*>(address) = RoundToInt(track.Values(time));
    }
    else if (Is<bool>(type))
    {
        *static_cast<bool*>(address) = track.Values(time) > 0;
    }
}

// `property` is "Image.fill".
TrackWriter BindField(const ClipTrack& track, Node& node)
{
    const std::string_view property = track.Property;
    const std::size_t dot = property.find('.');
    for (Component* component : node.Components())
    {
        const std::string_view type = component->Type().Name;
        if (dot != property.npos && type.substr(type.rfind(':') + 1) == property.substr(0, dot))
        {
            FieldFinder finder(property.substr(dot + 1));
            component->Fields(finder);
            if (finder.Found && TakesTrack(finder.Found->Type()))
            {
                return [&track, target = Ref(*component), field = *finder.Found](float time)
                {
                    if (target)
                    {
                        WriteField(field, track, time);
                    }
                };
            }
        }
    }
    LogError("A clip changes {} of {}, where there is no such number or color.", property, node.Path());
    return nullptr;
}

TrackWriter BindRotation(const ClipTrack& track, Node& node, int axis, Angles& angles)
{
    std::shared_ptr<Vector3>& shared = angles[&node];
    if (!shared)
    {
        shared = std::make_shared<Vector3>(ToEuler(node.LocalRotation()));
    }
    return [&track, &node, axis, shared](float time)
    {
        (*shared)[axis] = track.Values(time);
        node.SetLocalRotation(FromEuler(*shared));
    };
}

TrackWriter Bind(const ClipTrack& track, Node& node, Angles& angles)
{
    if (const int axis = AxisOf(track.Property, "Position"); axis >= 0)
    {
        return [&track, &node, axis](float time)
        {
            Vector3 position = node.LocalPosition();
            position[axis] = track.Values(time);
            node.SetLocalPosition(position);
        };
    }
    if (const int axis = AxisOf(track.Property, "Rotation"); axis >= 0)
    {
        return BindRotation(track, node, axis, angles);
    }
    if (const int axis = AxisOf(track.Property, "Scale"); axis >= 0)
    {
        return [&track, &node, axis](float time)
        {
            Vector3 scale = node.LocalScale();
            scale[axis] = track.Values(time);
            node.SetLocalScale(scale);
        };
    }
    if (track.Property == "Scale")
    {
        return [&track, &node](float time) { node.SetLocalScale(track.Values(time)); };
    }
    if (track.Property == "Active")
    {
        return [&track, &node](float time) { node.SetActive(track.Values(time) > 0); };
    }
    return BindField(track, node);
}
}

ClipBinding::ClipBinding(const AnimationClip& clip, Node& root)
{
    Angles angles;
    for (const ClipTrack& track : clip.Tracks)
    {
        Node* node = track.Path.empty() ? &root : root.FindBelow(track.Path);
        if (TrackWriter write = node ? Bind(track, *node, angles) : nullptr)
        {
            _tracks.push_back({Ref(*node), std::move(write)});
        }
    }
}

void ClipBinding::Apply(float time) const
{
    for (std::size_t i = 0; i < _tracks.size(); ++i)
    {
        if (_tracks[i].Target)
        {
            _tracks[i].Write(time);
        }
    }
}
}
