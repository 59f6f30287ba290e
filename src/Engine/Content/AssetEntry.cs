namespace Vantro.Engine.Content;

/// <summary>An asset in a bundle's table.</summary>
/// <param name="Id">Unique in the whole game.</param>
/// <param name="Name">Unique in its bundle, and the same in each quality.</param>
/// <param name="Source">The authored file's path, for messages.</param>
/// <param name="Length">Of the content itself.</param>
/// <param name="StoredLength">In the file; smaller where the content is deflated.</param>
public sealed record AssetEntry(string Id, AssetKind Kind, string Source, int Length, int StoredLength)
{
    public string Name { get; } = AuthoredFile.NameOf(Id);

    internal long Offset { get; init; }
}
