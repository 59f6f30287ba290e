namespace Halvane.Tessaro;

/// <summary>Announces somebody who is about to sign in in his browser.</summary>
public sealed class PreregisterRequest
{
    public string preregistrationId = "";
}
