namespace Vantro.Orvex.Ships;

/// <summary>Effects that only show when they are asked for.</summary>
public class TriggeredSystemViewSpawnType : SystemViewSpawnType;
