namespace Vantro.Orvex.Minigames;

/// <summary>A stage of the duel as it is played. The server knows it by its id, and says who may play it and what it pays.</summary>
public class StageSettings : SettingsAsset
{
    [Stored] public string Id = "";

    /// <summary>What lies behind the enemy; empty for nothing.</summary>
    [Stored(Optional = true), AssetId] public string Background = "";
    [Stored] public GameSettings GameSettings = new();

    long _hashedId = -1;

    /// <summary>The id in the form that events use.</summary>
    public long HashedId => _hashedId != -1 ? _hashedId : _hashedId = TwoLaneHash.Of(Id);
}
