/*
 * Gives the mathematical and time types their form in JSON. Each FieldTypeOf overload at the end
 * returns one constant object for its type. Vectors, rotations, colors, curves and times are
 * values, which a writer and a reader convert as a whole, while Rect, Bounds, Pose and Grid are
 * records that list their members to the visitor. The readers of vectors and curves throw
 * JsonError for a wrong count or an unknown member.
 */
#include "Engine/Fields/ValueKind.h"
#include "Engine/Math/Bounds.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Curve.h"
#include "Engine/Math/Grid.h"
#include "Engine/Math/Palette.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Rect.h"
#include "Engine/Time/DateTime.h"

#include <cmath>
#include <fmt/format.h>
#include <limits>

namespace Corvalenta
{
namespace
{
// For records that do not list their own fields, because `Engine/Math` does not know `Engine/Fields`.
template <class T, class Lister>
const FieldType& RecordOf(Lister)
{
    // Only the type of the lister is used: Lister{} makes a new one at each call, because
    // RecordType keeps a plain function pointer, which can carry no state. A lambda with captures
    // would therefore not compile here.
    static constexpr RecordType type{[](void* record, FieldVisitor& visit)
                                     { Lister{}(*static_cast<T*>(record), visit); }};
    return type;
}

constexpr std::string_view AxisNames = "xyzw";

void ReadNumber(const Json& json, float& number)
{
    number = json.AsFloat();
}
void ReadNumber(const Json& json, int& number)
{
    number = json.AsInt();
}

// Saved vectors leave out members that are zero, and add their length as "magnitude".
template <class Vector>
Json WriteVector(const Vector& vector, const JsonFormat& format)
{
    Json::Object members;
    double squares = 0;
    for (int i = 0; i < Vector::length(); ++i)
    {
        // {3, 0, 4} becomes {"x": 3, "z": 4, "magnitude": 5}, or {"x": 3, "y": 0, "z": 4} if every
        // member is written.
        if (format.IsEveryMemberWritten || vector[i] != 0)
        {
            members.push_back({std::string{AxisNames[i]}, vector[i]});
        }
        // Multiplied as double, so that large members of integer vectors do not overflow.
        squares += static_cast<double>(vector[i]) * vector[i];
    }
    if (!format.IsEveryMemberWritten && squares > 0)
    {
        members.push_back({"magnitude", static_cast<float>(std::sqrt(squares))});
    }
    return members;
}

// Reads {"x": 1, "z": 2} or [1, 0, 2].
template <class Vector>
Vector ReadVector(const Json& json)
{
    // Starts at zero because saved vectors leave zeros out: {"z": 2} gives (0, 0, 2).
    Vector vector(0);
    if (json.IsList())
    {
        const Json::List& numbers = json.AsList();
        // Unlike an object, a list cannot show which number is missing, so [1, 2] is refused for
        // three members.
        if (std::cmp_not_equal(numbers.size(), Vector::length()))
        {
            throw JsonError{fmt::format("expected {} numbers, found {}", Vector::length(), numbers.size())};
        }
        for (int i = 0; i < Vector::length(); ++i)
        {
            ReadNumber(numbers[i], vector[i]);
        }
        return vector;
    }
    for (const auto& [key, value] : json.AsObject())
    {
        // Only keys of one letter are looked up, since find would also give 0 for "" and "xy". The
        // result npos fails the comparison below, and so does 3 for "w" if the vector has three
        // members.
        const size_t axis = key.size() == 1 ? AxisNames.find(key) : AxisNames.npos;
        if (std::cmp_less(axis, Vector::length()))
        {
            ReadNumber(value, vector[static_cast<int>(axis)]);
        }
        else if (key != "magnitude")
        {
            // "magnitude" is passed over instead, as it follows from the other members.
            throw JsonError{fmt::format("a vector has no '{}'", key)};
        }
    }
    return vector;
}

// The last function decides when a record may leave the vector out: only if all its members are
// zero.
template <class Vector>
constexpr ValueKind<Vector> VectorKind{&WriteVector<Vector>, &ReadVector<Vector>,
                                       [](const Vector& vector) { return vector == Vector(0); }};

// Reads a quaternion, or three angles in degrees, as designers write them.
Quaternion ReadRotation(const Json& json)
{
    // Only a list of three means angles. An object is always read as a quaternion, even if it has
    // just x, y and z.
    if (json.IsList() && json.AsList().size() == 3)
    {
        return FromEuler(ReadVector<Vector3>(json));
    }
    const auto parts = ReadVector<Vector4>(json);
    // JSON has w last, but this constructor takes it first. Members missing from an object are
    // zero, so {"w": 1} is the rotation that turns nothing.
    return Quaternion{parts.w, parts.x, parts.y, parts.z};
}

// All four members are written whatever the format, in the order in which ReadRotation takes them
// from a list.
Json WriteRotation(const Quaternion& rotation, const JsonFormat&)
{
    return Json::List{rotation.x, rotation.y, rotation.z, rotation.w};
}

constexpr std::string_view HeldTangent = "hold";

// JSON has no number for infinity, so an infinite slope is written as HeldTangent. Null means that
// there is no tangent.
Json WriteTangent(std::optional<float> tangent)
{
    if (!tangent)
    {
        return nullptr;
    }
    return std::isinf(*tangent) ? Json{HeldTangent} : Json{*tangent};
}

std::optional<float> ReadTangent(const Json& json)
{
    if (json.IsNull())
    {
        return std::nullopt;
    }
    return json == Json{HeldTangent} ? std::numeric_limits<float>::infinity() : json.AsFloat();
}

// Reads [time, value] or [time, value, slope before, slope after].
CurveKey ReadCurveKey(const Json& json)
{
    const Json::List& parts = json.AsList();
    // A single slope is refused, as it could be either one. To give just the second, write null
    // for the first: [0, 1, null, 2].
    if (parts.size() != 2 && parts.size() != 4)
    {
        throw JsonError{"a key of a curve is [time, value] or [time, value, slope before, slope after]"};
    }
    CurveKey key{parts[0].AsFloat(), parts[1].AsFloat()};
    if (parts.size() == 4)
    {
        key.InTangent = ReadTangent(parts[2]);
        key.OutTangent = ReadTangent(parts[3]);
    }
    return key;
}

Json WriteCurve(const Curve& curve, const JsonFormat&)
{
    Json::List keys;
    for (const CurveKey& key : curve.Keys())
    {
        Json::List parts{key.Time, key.Value};
        // If either tangent exists both are written, because ReadCurveKey accepts two or four
        // parts but not three.
        if (key.InTangent || key.OutTangent)
        {
            parts.push_back(WriteTangent(key.InTangent));
            parts.push_back(WriteTangent(key.OutTangent));
        }
        keys.push_back(std::move(parts));
    }
    return Json::Object{{"keys", std::move(keys)},
                        {"before", static_cast<int>(curve.Before())},
                        {"after", static_cast<int>(curve.After())}};
}

// Reads a list of keys, or {"keys": [...], "before": "Loop", "after": "PingPong"}.
Curve ReadCurve(const Json& json)
{
    CurveEnds before = CurveEnds::Hold;
    CurveEnds after = CurveEnds::Hold;
    // Points to the JSON that has the list of keys, without copying it: the whole value, or the
    // member "keys" of an object.
    const Json* keys = &json;
    if (json.IsObject())
    {
        // An object without "keys" gives a curve that has none. This is static because `keys`
        // still points to it after the block.
        static const Json none{Json::List{}};
        keys = &none;
        for (const auto& [key, value] : json.AsObject())
        {
            if (key == "keys")
            {
                keys = &value;
            }
            else if (key == "before" || key == "after")
            {
                // The cast relies on CurveEnds having a type of Shape::Value.
                static_cast<const ValueType&>(TypeOf<CurveEnds>()).Read(key == "before" ? &before : &after, value);
            }
            else
            {
                throw JsonError{fmt::format("a curve has no '{}'", key)};
            }
        }
    }
    std::vector<CurveKey> read;
    for (const Json& key : keys->AsList())
    {
        read.push_back(ReadCurveKey(key));
    }
    return Curve{std::move(read), before, after};
}
}

const FieldType& FieldTypeOf(const Vector2*)
{
    return VectorKind<Vector2>;
}
const FieldType& FieldTypeOf(const Vector3*)
{
    return VectorKind<Vector3>;
}
const FieldType& FieldTypeOf(const Vector4*)
{
    return VectorKind<Vector4>;
}
const FieldType& FieldTypeOf(const Vector2Int*)
{
    return VectorKind<Vector2Int>;
}
const FieldType& FieldTypeOf(const Vector3Int*)
{
    return VectorKind<Vector3Int>;
}

const FieldType& FieldTypeOf(const Quaternion*)
{
    static constexpr ValueKind<Quaternion> type{&WriteRotation, &ReadRotation};
    return type;
}

const FieldType& FieldTypeOf(const Color*)
{
    // Reading tries the names of colors first and then the text form. Color::Clear counts as zero.
    static constexpr ValueKind<Color> type{&WriteAsText<Color>,
                                           [](const Json& json)
                                           {
                                               const auto named = FindColor(json.AsText());
                                               return named ? *named : ReadFromText<Color>(json);
                                           },
                                           [](const Color& color) { return color == Color::Clear; }};
    return type;
}

const FieldType& FieldTypeOf(const Curve*)
{
    static constexpr ValueKind<Curve> type{&WriteCurve, &ReadCurve, &IsNeverZero<Curve>};
    return type;
}

const FieldType& FieldTypeOf(const DateTime*)
{
    static constexpr ValueKind<DateTime> type{&WriteAsText<DateTime>, &ReadFromText<DateTime>};
    return type;
}

const FieldType& FieldTypeOf(const TimeSpan*)
{
    static constexpr ValueKind<TimeSpan> type{&WriteAsText<TimeSpan>, &ReadFromText<TimeSpan>};
    return type;
}

const FieldType& FieldTypeOf(const Rect*)
{
    // LIST_FIELDS takes the names from behind the last dot, here Min and Size. It also uses
    // `visit`, so the parameter must be called that.
    return RecordOf<Rect>([](Rect& value, FieldVisitor& visit) { LIST_FIELDS(Rect, value.Min, value.Size); });
}

const FieldType& FieldTypeOf(const Bounds*)
{
    return RecordOf<Bounds>([](Bounds& value, FieldVisitor& visit)
                            { LIST_FIELDS(Bounds, value.Center, value.Extents); });
}

const FieldType& FieldTypeOf(const Pose*)
{
    return RecordOf<Pose>([](Pose& value, FieldVisitor& visit) { LIST_FIELDS(Pose, value.Position, value.Rotation); });
}

const FieldType& FieldTypeOf(const Grid*)
{
    return RecordOf<Grid>([](Grid& value, FieldVisitor& visit)
                          { LIST_FIELDS(Grid, value.Origin, value.CellSize, value.Alignment, value.Axes); });
}
}
