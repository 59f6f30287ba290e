namespace Vantro.Orvex.Combat;

/// <summary>Who a target is: a player by name and alliance, everybody else by the name of their kind.</summary>
public class TargetNameWidget : Widget<UserProfile>
{
    [Stored] TextLocalizer _name = null!;

    /// <summary>Where there is little room, players go without the short name of their alliance.</summary>
    [Stored] bool _isShort;
    [Stored(Optional = true)] TextLocalizer? _level;

    /// <summary>Shows the picture of a player; nobody else has one.</summary>
    [Stored(Optional = true)] FrameAndAvatarWidget? _portrait;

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
        ShowLevel(level);
    }

    protected override void OnAboutToReleaseContext() => _portrait.Drop();

    protected override void SetWidgetData()
    {
        if (m_context.IsPlayer && (_isShort || m_context.Tag == ""))
            _name.OverrideLocalizedText(m_context.Name ?? "");
        else if (m_context.IsPlayer)
        {
            _name.ClearTextOverride();
            _name.SetContext(new LocaleTextContext("chat_name_with_tag", "chat", [m_context.Tag, m_context.Name ?? ""]));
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
