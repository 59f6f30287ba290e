namespace Vantro.Client.Automation;

/// <summary>The tests that come with the game, by their names.</summary>
public sealed class BotStoryIndex : AssetIndex<BotStoryDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}

public sealed class BotStoryDefinition : AssetDefinition;
