namespace Vantro.OrvexPlatform.Models;

public partial class RumConfig
{
    /// <summary>Draws anew at each call whether this session sends measurements.</summary>
    public bool ShouldEnableRum => Chance.Source.NextDouble() <= Probability;
}
