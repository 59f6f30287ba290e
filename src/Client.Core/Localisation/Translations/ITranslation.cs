namespace Vantro.OrvexPlatform.Content;

public interface ITranslation
{
    string Text { get; }
}

/// <summary>A text of the server: under which hash the client finds it, and to which piece of content it belongs.</summary>
public interface ITranslation<THash, TId> : ITranslation
{
    THash KeyHash { get; }
    TId Id { get; }
}

public sealed partial class Translation : ITranslation<int, string>;
