namespace Vantro.Engine;

/// <summary>Where something is to be kept.</summary>
/// <param name="Path">A first suggestion.</param>
/// <param name="Extension">Of a file, without a dot; null when a folder is wanted.</param>
public sealed record FileQuestion(string Title, string Path, string? Extension);
