using System;

namespace Vantro.Engine.Content;

/// <summary>
/// The component that puts the game's texts into the label beside it, in the player's language. Files ask for it by writing "@category/id" as a
/// label's text.
/// </summary>
/// <param name="field">Takes "category/id".</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class WritesTextsAttribute(string field) : Attribute
{
    public string Field { get; } = field;
}
