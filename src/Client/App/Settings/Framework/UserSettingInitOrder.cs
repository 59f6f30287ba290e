namespace Vantro.Orvex.GameSettings;

/// <summary>When a setting takes its stored value.</summary>
public enum UserSettingInitOrder
{
    Immediate, Quality, Cloud, SessionStart
}
