namespace Vantro.Orvex.HUD;

/// <summary>What stands in the middle of the HUD's upper edge.</summary>
public enum SystemInfoState
{
    Hide, HasShield, InSytemViewNormal, InSytemViewHostile, InSytemViewSimple
}
