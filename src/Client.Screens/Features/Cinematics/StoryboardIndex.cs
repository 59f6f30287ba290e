namespace Vantro.Client.Cinematic;

/// <summary>The storyboards by their names.</summary>
public class StoryboardIndex : AssetIndex<StoryboardDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}

public class StoryboardDefinition : AssetDefinition;
