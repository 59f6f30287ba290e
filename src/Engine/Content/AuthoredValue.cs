using System;
using System.Reflection;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>A field that a file sets, whose it is, and what the file says.</summary>
public readonly record struct AuthoredValue(AuthoredFile File, XObject Place, object Owner, FieldInfo Field, string Text)
{
    /// <summary>"-" says that a slot is empty on purpose, "- the frame is enough" also why.</summary>
    public static bool SaysNone(string text) => text == "-" || text.StartsWith("- ", StringComparison.Ordinal);
}
