namespace Vantro.Orvex.GameSettings;

/// <summary>Says when a setting takes its stored value.</summary>
public enum UserSettingInitOrder
{
    Immediate, Quality, Cloud, SessionStart
}
