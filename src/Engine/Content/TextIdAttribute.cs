using System;
using System.Reflection;

namespace Vantro.Engine.Content;

/// <summary>
/// A stored field that names a text of the game, or a type whose values are written as "category/id". The content check then tells whether
/// there is such a text.
/// </summary>
/// <param name="categoryField">
/// The field beside it that names the text's category; null where the value itself does. Files may write "category/id" for both at once.
/// </param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TextIdAttribute(string categoryField = "") : Attribute
{
    public string CategoryField { get; } = categoryField;

    /// <summary>Stands on a component and names its field that names the text, when that is inherited from a class that also names other things.</summary>
    public string KeyField { get; init; } = "";

    /// <summary>The mark that counts for a field of an object, if any.</summary>
    public static TextIdAttribute? Of(Type owner, FieldInfo field) => field.GetCustomAttribute<TextIdAttribute>()
        ?? (owner.GetCustomAttribute<TextIdAttribute>() is { } mark && mark.KeyField == field.Name ? mark : null);
}
