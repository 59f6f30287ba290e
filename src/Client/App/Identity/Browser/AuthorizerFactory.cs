namespace Halvane.Identity;

public static class AuthorizerFactory
{
    /// <summary>A desktop's browser hands its answer to a port of this machine.</summary>
    public static OidcAuthorizer Create() => new LoopbackAuthorizer();
}
