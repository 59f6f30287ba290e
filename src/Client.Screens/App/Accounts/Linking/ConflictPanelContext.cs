namespace Vantro.Orvex.Login;

public class ConflictPanelContext
{
    /// <summary>The panel signs in as soon as it is shown.</summary>
    public bool LoginRequired { get; set; }
    public AuthPlatform AuthPlatform { get; set; }

    /// <summary>The account was linked, and the game goes on with it.</summary>
    public SafeAction<bool> OnExit { get; set; } = new();
}
