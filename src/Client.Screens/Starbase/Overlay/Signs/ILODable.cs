namespace Vantro.Orvex.Starbase;

/// <summary>Shows more when the player comes closer.</summary>
public interface ILODable
{
    /// <summary>0 is as near as one can come, 1 as far.</summary>
    float NormalisedZoom { set; }
}
