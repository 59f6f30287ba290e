namespace Vantro.Orvex.Accounts;

/// <summary>The generation of account requests that a login uses.</summary>
public enum APIVersion
{
    Undefined, Version1, Version2
}
