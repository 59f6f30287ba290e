namespace Vantro.Orvex.Stats;

public interface IDescriptiveStatData : IStatData
{
    /// <summary>What the stat's description has to be filled in with; false when it needs nothing.</summary>
    bool TryGetDescriptionParams(StatType statType, ref object[]? descriptionParams);
}
