namespace Halvane.Tessaro;

/// <summary>Announces somebody who is about to sign in with the browser.</summary>
public sealed class PreregisterRequest
{
    public string preregistrationId = "";
}
