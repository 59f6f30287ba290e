using System.Linq;

namespace Vantro.Engine.Text;

/// <summary>Makes what somebody else wrote safe for any label: it shows as it was written, and no tag in it does anything.</summary>
public static class PlainText
{
    /// <summary>Has no width and no shape. Behind a "&lt;" no tag can begin.</summary>
    private const string Joiner = "\u2060";

    private const int LongestName = 60;

    public static string Of(string text) => text.Contains('<') ? Written(text).Replace("<", "<" + Joiner) : text;

    /// <summary>What was written, for whoever changes or keeps it.</summary>
    public static string Written(string text) => text.Replace("<" + Joiner, "<");

    /// <summary>Serves names, which have one line and can't fill the screen.</summary>
    public static string OfName(string name)
    {
        if (name.Length > LongestName)
        {
            name = name[..(char.IsHighSurrogate(name[LongestName - 1]) ? LongestName - 1 : LongestName)];
        }

        return Of(name.Any(char.IsControl) ? string.Concat(name.Select(static c => char.IsControl(c) ? ' ' : c)) : name);
    }
}
