namespace Vantro.Orvex.Navigation.Armadas;

/// <summary>Settings that the armadas on the map share with their signs and panels.</summary>
public class NavigationArmadaSettings : SettingsAsset
{
    [Stored] ArmadaColors _myArmadaColors = new();
    [Stored] ArmadaColors _alliedArmadaColors = new();
    [Stored] ArmadaColors _hostileArmadaColors = new();
    [Stored] ArmadaColors _neutralArmadaColors = new();
    [Stored] ArmadaColors _soloLocalPlayerArmadaColors = new();
    [Stored] ArmadaColors _soloAlliedArmadaColors = new();
    [Stored] float _countdownDuration = 10;
    [Stored] float _revealBufferTime = 1;
    [Stored] float _joinToClosestPointTimeTrigger = 15;
    [Stored] float _joinArmadaRadiusMargin = 0.95f;
    [Stored] float _nearZoomAlpha = 0.4f;
    [Stored] float _attackLineWidth = 1;
    [Stored] float _uvMod = 30;

    public ArmadaColors MyArmadaColors => _myArmadaColors;
    public ArmadaColors AlliedArmadaColors => _alliedArmadaColors;
    public ArmadaColors HostileArmadaColors => _hostileArmadaColors;
    public ArmadaColors NeutralArmadaColors => _neutralArmadaColors;
    public ArmadaColors SoloLocalPlayerArmadaColors => _soloLocalPlayerArmadaColors;
    public ArmadaColors SoloAlliedArmadaColors => _soloAlliedArmadaColors;

    /// <summary>The last seconds before the attack, which are counted aloud.</summary>
    public float CountdownDuration => _countdownDuration;

    /// <summary>An armada younger than this is shown to appear. In seconds.</summary>
    public float RevealBufferTime => _revealBufferTime;

    /// <summary>A fleet that has less time to spare stops at the near side of the circle. In seconds.</summary>
    public float JoinToClosestPointTimeTrigger => _joinToClosestPointTimeTrigger;

    /// <summary>Which part of the radius is used for waiting.</summary>
    public float JoinArmadaRadiusMargin => _joinArmadaRadiusMargin;

    public float NearZoomAlpha => _nearZoomAlpha;
    public float AttackLineWidth => _attackLineWidth;
    public float UVMod => _uvMod;

    public ArmadaColors GetColorsForArmada(ArmadaAttack armada) => armada.RelationType switch
    {
        ArmadaRelationType.OwnedByLocalPlayer => _myArmadaColors,
        ArmadaRelationType.OwnedByLocalPlayerAlliance => _alliedArmadaColors,
        ArmadaRelationType.OwnedByLocalPlayerSolo => _soloLocalPlayerArmadaColors,
        ArmadaRelationType.OwnedByLocalPlayerAllianceSolo => _soloAlliedArmadaColors,
        ArmadaRelationType.Neutral or ArmadaRelationType.Unknown => _neutralArmadaColors,
        _ => _hostileArmadaColors
    };

    public ArmadaColors GetColorsForArmadaTarget(ArmadaAttack armada)
    {
        if (armada.TargetUserProfile is { } user)
            return user.IsLocalPlayer ? _myArmadaColors : user is { HasAlliance: true, Alliance.OwnAlliance: true } ? _alliedArmadaColors : _hostileArmadaColors;
        if (armada.TargetAllianceProfile is not { } alliance)
            return _hostileArmadaColors;
        return LocalPlayer.Profile is { HasAlliance: true } player && player.Alliance?.Id == alliance.Id ? _myArmadaColors
            : alliance.DiplomacyStatus == AllianceDiplomacyStatus.Ally ? _alliedArmadaColors : _hostileArmadaColors;
    }
}
