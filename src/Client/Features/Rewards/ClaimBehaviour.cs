namespace Vantro.Orvex.SharedFeatures;

/// <summary>Says when the server is asked for rewards.</summary>
public enum ClaimBehaviour
{
    Unknown, ClaimOnShow, ClaimOnCollect
}
