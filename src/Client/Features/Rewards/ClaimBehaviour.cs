namespace Vantro.Orvex.SharedFeatures;

/// <summary>When rewards are asked of the server.</summary>
public enum ClaimBehaviour
{
    Unknown, ClaimOnShow, ClaimOnCollect
}
