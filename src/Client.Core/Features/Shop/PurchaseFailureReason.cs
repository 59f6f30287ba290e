namespace Vantro.OrvexPlatform.Content;

public enum PurchaseFailureReason
{
    None,

    /// <summary>The server said no, or didn't answer: nothing was paid.</summary>
    Refused
}
