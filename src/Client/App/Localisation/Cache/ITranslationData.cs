namespace Vantro.Client.Localization;

/// <summary>A text on its way into the store, or the news that there is none.</summary>
public interface ITranslationData<THash, TId> : ITranslation<THash, TId>
{
    ContentIdStatus Status { get; }
}

public sealed record TranslationData(string Id, int KeyHash, string Text, ContentIdStatus Status) : ITranslationData<int, string>;
