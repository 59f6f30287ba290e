namespace Vantro.Orvex.Minigames;

/// <summary>The dial by which a weapon is aimed: how near to its mark a needle must stop, and how fast it turns.</summary>
public class QTESettings : SettingsAsset
{
    [Stored(Optional = true), AssetId] public string QTEHudPrefab = "";

    // How many degrees from the mark still count as such.
    [Stored] public float BadThreshold = 70;
    [Stored] public float GoodThreshold = 40;
    [Stored] public float PerfectThreshold = 12;

    // In degrees a second: near the mark, and far from it.
    [Stored] public float MaxVelocity = 220;
    [Stored] public float MinVelocity = 120;
    [Stored] public float MaxVelocityEasyMode = 130;
    [Stored] public float MinVelocityEasyMode = 80;

    /// <summary>Seconds from the shot until the chance has passed.</summary>
    [Stored] public float WaitTimeToClose = 0.8f;

    public WeaponSettings.AttackPrecision GetPrecision(float aimValue) =>
        aimValue <= PerfectThreshold ? WeaponSettings.AttackPrecision.Perfect
        : aimValue <= GoodThreshold ? WeaponSettings.AttackPrecision.Good
        : aimValue < BadThreshold ? WeaponSettings.AttackPrecision.Bad
        : WeaponSettings.AttackPrecision.Miss;
}
