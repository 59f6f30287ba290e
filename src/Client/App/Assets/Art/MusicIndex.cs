namespace Orvex.AssetBundles.Editor;

/// <summary>Music by its id.</summary>
public class MusicIndex : AssetIndex<MusicDefinition>;
