namespace Vantro.Client.Cinematic;

/// <summary>The storyboards by their names.</summary>
public class StoryboardIndex : AssetIndex<StoryboardDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}

public class StoryboardDefinition : AssetDefinition
{
    /// <summary>The crate that opens there, for the page of its offer.</summary>
    [Stored(Optional = true)] AssetBundleResource _crate = new();

    public AssetBundleResource Crate => _crate;

    public override void Release()
    {
        base.Release();
        _crate.Release(true);
    }
}
