using Vantro.Client.AssetLookup;

namespace Vantro.Client.Audio;

/// <summary>What is heard in a battle.</summary>
public class BattleAudioIndex : AssetIndex<BattleAudioDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}
