namespace Vantro.Orvex.Starbase;

/// <summary>Shows more when the player comes closer.</summary>
public interface ILODable
{
    /// <summary>From 0, as near as one can come, to 1.</summary>
    float NormalisedZoom { set; }
}
