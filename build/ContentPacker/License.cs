namespace Orvex.ContentPacker;

/// <summary>The terms under which the game contains something made by others; they are shipped with it.</summary>
public sealed record License(string Work, string Text);
