namespace Vantro.Engine.Login;

/// <summary>A form that nobody writes any more.</summary>
public interface IOldAccount : IStoredAccount
{
    /// <summary>Encrypts credentials that an earlier build left readable.</summary>
    void ProtectCredentials();
}
