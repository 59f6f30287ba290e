namespace Vantro.Orvex.Login;

/// <summary>Ways of signing in that an account can be linked to.</summary>
public enum AuthPlatform
{
    HalvaneId, GooglePlay, IosGameCenter
}
