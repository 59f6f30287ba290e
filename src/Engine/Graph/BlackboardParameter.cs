/*
 * Resolves a node's setting at each use, from its own constant while the link is empty and
 * otherwise from the blackboard. GraphNode hands over that blackboard through Join before the
 * node's first tick, and again when the agent or blackboard changes. Parse and ToString carry
 * settings as text.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Engine;

/// <summary>A node's setting: a value, or a link to a variable that is read and written at each use, as text "@Name".</summary>
public sealed class BlackboardParameter<T> : IBlackboardParameter, IParsable<BlackboardParameter<T>>
{
    [Stored] private T? constant;
    [Stored] private string link = "";
    private Blackboard? blackboard;

    public BlackboardParameter()
    {
    }

    public BlackboardParameter(T? value) => constant = value;

    public T? Value
    {
        // A link that has not been joined yet reads as the default, and the setter drops what is
        // written to it.
        get => link.Length == 0 ? constant : blackboard == null ? default : blackboard!.GetValue<T>(link);
        set
        {
            if (link.Length == 0)
            {
                constant = value;
            }
            else if (blackboard != null)
            {
                blackboard!.SetValue(link, value);
            }
        }
    }

    public string Link { get => link; set => link = value; }

    public static implicit operator BlackboardParameter<T>(T? value) => new(value);

    public static BlackboardParameter<T> To(string variable) => new() { link = variable };

    public static BlackboardParameter<T> Parse(string s, IFormatProvider? provider = null) => s.StartsWith('@') ? To(s[1..])
        : typeof(T).IsEnum ? (T)Enum.Parse(typeof(T), s)
        : typeof(T).IsPrimitive || typeof(T) == typeof(string) ? (T)Convert.ChangeType(s, typeof(T), CultureInfo.InvariantCulture)
        : throw new FormatException($"A {typeof(T).Name} can't be written as text, only linked.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out BlackboardParameter<T> result)
    {
        // Text that doesn't parse, such as "300" for a byte, gives null and false instead of an
        // exception.
        try
        {
            result = s is null ? null : Parse(s, provider);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            result = null;
        }

        return result is not null;
    }

    public override string ToString() => link.Length > 0 ? $"@{link}" : $"{constant}";

    void IBlackboardParameter.Join(Blackboard joined) => blackboard = joined;
}
