namespace Halvane.Identity;

public static class AuthorizerFactory
{
    /// <summary>A desktop's browser hands its answer to a port of this machine. Phones have kinds of their own.</summary>
    public static OidcAuthorizer Create() => new LoopbackAuthorizer();
}
