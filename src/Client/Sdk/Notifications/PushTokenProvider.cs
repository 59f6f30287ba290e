using System;

namespace Halvane;

/// <summary>Knows under which address pushed messages reach this device, and whether the player lets them.</summary>
public class PushTokenProvider
{
    public const string PushTokenPrefKey = "Halvane.Analytics.PushToken";

    /// <summary>The token itself is kept before anybody else hears of it.</summary>
    public event Action<string> OnPushTokenChanged;

    public event Action<string>? OnPushTokenError;
    public event Action<bool>? OnPushStatusChanged;

    public PushTokenProvider() => OnPushTokenChanged = token => KeptText.Write(PushTokenPrefKey, PushToken = token);

    public string? PushToken { get; private set; } = KeptText.Read(PushTokenPrefKey);
    public bool IsPushTokenStatusEnabled { get; private set; }

    public void PushTokenChanged(string? pushToken)
    {
        if (!string.IsNullOrEmpty(pushToken))
            OnPushTokenChanged.Raise(pushToken);
    }

    public void PushTokenError(string error) => OnPushTokenError?.Raise(error);

    public void PushTokenStatusChanged(bool isEnabled)
    {
        IsPushTokenStatusEnabled = isEnabled;
        OnPushStatusChanged?.Raise(isEnabled);
    }
}
