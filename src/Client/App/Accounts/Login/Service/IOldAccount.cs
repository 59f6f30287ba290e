namespace Vantro.Engine.Login;

/// <summary>An account as an earlier build stored it. It is only read, to bring it to today's form.</summary>
public interface IOldAccount : IStoredAccount
{
    /// <summary>Encrypts credentials that an earlier build left readable.</summary>
    void ProtectCredentials();
}
