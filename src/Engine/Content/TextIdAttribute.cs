using System;

namespace Vantro.Engine.Content;

/// <summary>
/// A stored field that names a text of the game, or a type whose values are written as "category/id", so that the content check can tell
/// whether there is such a text.
/// </summary>
/// <param name="categoryField">The field beside it that names the text's category; none where the value itself does.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TextIdAttribute(string categoryField = "") : Attribute
{
    public string CategoryField { get; } = categoryField;
}
