using System;

namespace Vantro.Client.Localization;

/// <summary>A group of texts that changes as one. It is known by its name.</summary>
/// <param name="Dynamic">Its texts belong to content of the server and are fetched one by one, not whole at login.</param>
public readonly record struct LanguageCategory(string Name, bool Dynamic)
{
    public bool Valid => !string.IsNullOrEmpty(Name);

    public bool Equals(LanguageCategory other) => string.Equals(Name, other.Name, StringComparison.Ordinal);

    public override int GetHashCode() => Name?.GetHashCode() ?? 0;
}
