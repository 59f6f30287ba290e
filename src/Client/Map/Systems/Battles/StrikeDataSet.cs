namespace Vantro.Client.Core.Systems;

/// <summary>Strikes that are still to be seen.</summary>
public class StrikeDataSet : TrackedRuntimeSet<StrikeData>;
