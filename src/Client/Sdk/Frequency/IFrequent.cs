namespace Halvane.FrequencyCapping;

/// <summary>Something that isn't to be shown too often.</summary>
public interface IFrequent
{
    /// <summary>Null for as often as one likes.</summary>
    Frequency? Frequency { get; }
}
