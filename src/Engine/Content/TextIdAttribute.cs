using System;

namespace Vantro.Engine.Content;

/// <summary>A stored field that names a text of the game, so that the content check can tell whether there is one.</summary>
/// <param name="categoryField">The field beside it that names the text's category; none where the value itself says "category/id".</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextIdAttribute(string categoryField = "") : Attribute
{
    public string CategoryField { get; } = categoryField;
}
