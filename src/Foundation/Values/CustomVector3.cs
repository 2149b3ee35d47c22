using System.ComponentModel;
using System.Globalization;
using System.Numerics;

namespace Orrik.Foundation;

/// <summary>A position that is written as two or three numbers in tables, separated by commas.</summary>
[TypeConverter(typeof(CustomVector3Converter))]
public struct CustomVector3(float x, float y, float z)
{
    public float x = x;
    public float y = y;
    public float z = z;

    public CustomVector3(Vector3 vector)
        : this(vector.X, vector.Y, vector.Z) { }

    public static implicit operator Vector3(CustomVector3 vector) => new(vector.x, vector.y, vector.z);
}

/// <summary>Reads a position from two or three numbers, separated by commas. Invalid numbers count as 0.</summary>
public sealed class CustomVector3Converter : TypeConverterBase<CustomVector3>
{
    public override CustomVector3 DoConvertFrom(string? text) =>
        text?.Split(',') switch
        {
            [var x, var y] => new(ParseNumber(x), ParseNumber(y), 0),
            [var x, var y, var z] => new(ParseNumber(x), ParseNumber(y), ParseNumber(z)),
            _ => default,
        };

    static float ParseNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : 0;
}
