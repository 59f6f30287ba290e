namespace Vantro.Orvex.TextSuggestion;

/// <summary>What fields can suggest. Whoever shows such a field gathers the words, and clears them afterwards.</summary>
public static class TextSuggestionManager
{
    public static SystemNameTextSuggester SystemNames { get; } = new();
    public static ServerNameTextSuggester ServerNames { get; } = new();
}
