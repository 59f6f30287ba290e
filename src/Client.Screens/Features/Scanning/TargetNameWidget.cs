namespace Vantro.Orvex.Combat;

/// <summary>Who a target is: a player by name and alliance, everybody else by the name of their kind.</summary>
public class TargetNameWidget : Widget<UserProfile>
{
    const string NameWithTag = "chat_name_with_tag";

    [Stored] TextLocalizer _name;

    /// <summary>Where there is little room, players go without the short name of their alliance.</summary>
    [Stored] bool _isShort;
    [Stored(Optional = true)] TextLocalizer? _level;

    /// <summary>Shows the picture of a player; nobody else has one.</summary>
    [Stored(Optional = true)] FrameAndAvatarWidget? _portrait;

    /// <summary>Has a player's alliance, whose short name then isn't said beside the player's.</summary>
    [Stored(Optional = true)] TextLocalizer? _alliance;

    /// <summary>In the portrait's place where an alliance is the target.</summary>
    [Stored(Optional = true)] ImageSelector? _emblem;

    readonly FrameAndAvatarContext _looks = new(true, null, null, CosmeticType.Unknown);

    /// <summary>Shows what an armada attacks: a fleet, a player, or an alliance, whose station has no owner.</summary>
    public void ShowTargetOf(IDataContextProvider? provider, ArmadaAttack armada)
    {
        if (armada.Target?.Type == ArmadaTargetType.AllianceStation)
            ShowAlliance(armada.TargetAllianceProfile, 0);
        else
            this.Present(provider, armada.TargetUserProfile);
    }

    /// <param name="level">Of its station, or 0.</param>
    public void ShowAlliance(AllianceProfile? alliance, int level)
    {
        this.Drop();
        _name.OverrideLocalizedText(alliance?.Name ?? "");
        _portrait.SetShown(false);
        _alliance.SetShown(false);
        _emblem.SetShown(alliance != null);
        if (alliance != null && _emblem != null)
            _emblem.SetIdentifierParams(alliance.Emblem);
        ShowLevel(level);
    }

    protected override void OnAboutToReleaseContext() => _portrait.Drop();

    protected override void SetWidgetData()
    {
        var alliance = _alliance != null && m_context is { IsPlayer: true, Alliance: { Name: not (null or "") } known } && m_context.Tag != "" ? known : null;
        _alliance.SetShown(alliance != null);
        _emblem.SetShown(false);
        if (alliance != null)
            _alliance!.SetContext(new LocaleTextContext(NameWithTag, "chat", [m_context.Tag, alliance.Name!]));
        if (m_context.IsPlayer && (_isShort || alliance != null || m_context.Tag == ""))
            _name.OverrideLocalizedText(m_context.Name ?? "");
        else if (m_context.IsPlayer)
        {
            _name.ClearTextOverride();
            _name.SetContext(new LocaleTextContext(NameWithTag, "chat", [m_context.Tag, m_context.Name ?? ""]));
        }
        else
        {
            _name.ClearTextOverride();
            _name.SetContext(m_context.IsNamedAsMarauder
                ? new LocaleTextContext("marauder_name_only_{0}", "navigation") { IdentifierParameters = [m_context.LocaId] }
                : new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [m_context.LocaId] });
        }

        _portrait.SetShown(m_context.IsPlayer);
        if (m_context.IsPlayer)
        {
            (_looks.FrameItem, _looks.AvatarItem) = (m_context.FrameItem, m_context.AvatarItem);
            _portrait.Present(DataProvider, _looks);
        }

        ShowLevel(m_context.Level);
    }

    void ShowLevel(int level)
    {
        if (_level == null)
            return;
        _level.SetShown(level > 0);
        _level.SetContext(new LocaleTextContext("target_level", "scanning_information", [level]));
    }
}
