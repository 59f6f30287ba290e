using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;

namespace Vantro.Engine.Content;

/// <summary>
/// Reads the values of attributes by the types of their fields. A type of its own is written as its <see cref="IParsable{TSelf}"/> says.
/// </summary>
internal sealed class ValueReader(Look look)
{
    private const int MostToList = 20;

    /// <summary>What has been read before. A screen says the same of many things.</summary>
    private readonly Dictionary<(Type, string), object> known = [];

    /// <param name="value">The value, or what is wrong with the text.</param>
    public bool TryRead(Type type, string text, out object? value)
    {
        var form = TypeForm.Of(type);
        if (!form.IsShared)
        {
            return TryRead(form, text, out value);
        }

        if (known.TryGetValue((form.Plain, text), out value))
        {
            return true;
        }

        var isRead = TryRead(form, text, out value);
        if (isRead)
        {
            known.Add((form.Plain, text), value!);
        }

        return isRead;
    }

    private bool TryRead(TypeForm form, string text, out object? value)
    {
        var type = form.Plain;
        if (type == typeof(string))
        {
            value = text.Replace("\\n", "\n");
            return true;
        }

        if (type == typeof(Color) || type == typeof(Color32))
        {
            var known = look.TryReadColor(text, out var color);
            value = !known ? $"'{text}' is no colour of the palette." : type == typeof(Color) ? color : (Color32)color;
            return known;
        }

        if (form.Item is { } item)
        {
            return TryReadList(type, item, text, out value);
        }

        text = look.Resolve(text).Trim();
        try
        {
            value = type.IsEnum ? Enum.Parse(type, string.Join(',', text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)))
                : type == typeof(bool) ? bool.Parse(text)
                : type == typeof(Vector2) ? Numbers(text, 2) is var v2 ? new Vector2(v2[0], v2[1]) : null
                : type == typeof(Vector3) ? Numbers(text, 3) is var v3 ? new Vector3(v3[0], v3[1], v3[2]) : null
                : type == typeof(Vector4) ? Numbers(text, 4) is var v4 ? new Vector4(v4[0], v4[1], v4[2], v4[3]) : null
                : type == typeof(Rect) ? Numbers(text, 4) is var sides ? new Rect(sides[0], sides[1], sides[2], sides[3]) : null
                : type == typeof(Quaternion) ? Turn(Numbers(text, 3))
                : type == typeof(Curve) ? new Curve(text.Split(' ').Select(Key))
                : type == typeof(Gradient) ? new Gradient(text.Split(' ').Select(Stop))
                : Parse(type, text);
            return true;
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException or TargetInvocationException)
        {
            // A class of the game says itself how it is written.
            value = type.IsEnum ? NoMember(text, Enum.GetNames(type), type)
                : $"'{text}' can't be read as {type.Name}.{(e.InnerException is FormatException reason && type.Assembly != typeof(int).Assembly ? " " + reason.Message : "")}";
            return false;
        }
    }

    /// <summary>Reads an enumeration's member as its number.</summary>
    /// <param name="orOther">Also takes a number that no member has.</param>
    /// <param name="value">The number, or what is wrong with the text.</param>
    public static bool TryReadMember(Type type, string text, bool orOther, out object value)
    {
        if (Enum.IsDefined(type, text))
        {
            value = Convert.ToSingle(Enum.Parse(type, text), CultureInfo.InvariantCulture);
            return true;
        }

        if (orOther && int.TryParse(text, CultureInfo.InvariantCulture, out var number))
        {
            var member = Enum.GetName(type, number);
            value = member is null ? (float)number : $"'{text}' is {member}. Write that.";
            return member is null;
        }

        value = NoMember(text, Enum.GetNames(type), type);
        return false;
    }

    public static object MakeList(Type type, Type item, IList items)
    {
        var array = Array.CreateInstance(item, items.Count);
        items.CopyTo(array, 0);
        return type.IsArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(item), array)!;
    }

    /// <summary>Numbers that are separated by commas. One stands for all.</summary>
    public static float[] Numbers(string text, int count)
    {
        var parts = text.Split(',');
        if (parts.Length != 1 && parts.Length != count)
        {
            throw new FormatException();
        }

        return Enumerable.Range(0, count).Select(i => Number(parts[parts.Length == 1 ? 0 : i])).ToArray();
    }

    private static float Number(string text) => text.Trim() == "infinity" ? float.PositiveInfinity : float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Degrees around x, y and z, as a person thinks of a turn: heading, then pitch, then roll.</summary>
    private static Quaternion Turn(float[] degrees) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(degrees[1]), float.DegreesToRadians(degrees[0]), float.DegreesToRadians(degrees[2]));

    /// <summary>"time:value" or "time:value:slope".</summary>
    private static CurveKey Key(string text) =>
        text.Split(':').Select(Number).ToArray() is [var time, var value, .. var slope] ? new CurveKey(time, value, slope.FirstOrDefault(), slope.FirstOrDefault()) : throw new FormatException();

    /// <summary>Reads a text of the form "place:colour".</summary>
    private (float Place, Color Color) Stop(string text) =>
        text.Split(':') is [var place, var name] && look.TryReadColor(name, out var color) ? (Number(place), color) : throw new FormatException();

    /// <summary>Texts are separated by semicolons, everything else by spaces.</summary>
    private bool TryReadList(Type type, Type itemType, string text, out object? value)
    {
        var items = new List<object?>();
        foreach (var part in text.Split(itemType == typeof(string) ? ';' : ' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (!TryRead(itemType, part, out value))
            {
                return false;
            }

            items.Add(value);
        }

        value = MakeList(type, itemType, items);
        return true;
    }

    private static string NoMember(string text, string[] names, Type type) =>
        $"'{text}' is none of {(names.Length <= MostToList ? string.Join(", ", names) : $"the {names.Length} members of {type.Name}")}.{Spelling.Hint(text, names)}";

    private static object? Parse(Type type, string text) => type == typeof(float)
        ? Number(text)
        : (TypeForm.Of(type).Parser ?? throw new FormatException()).Invoke(null, [text, CultureInfo.InvariantCulture]);
}
