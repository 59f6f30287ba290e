namespace Halvane.Tessaro;

/// <summary>An answer of the harness's service. It says itself how it is meant.</summary>
public class TessaroResponse
{
    public int httpStatusCode;
    public string? error;
}

public sealed class AuthTokenResponse : TessaroResponse
{
    public string? authToken;
}
