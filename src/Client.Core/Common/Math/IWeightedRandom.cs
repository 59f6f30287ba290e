namespace Vantro.Client.Core;

public interface IWeightedRandom
{
    /// <summary>The chance of being picked, relative to the others'.</summary>
    float Weight { get; }
}
