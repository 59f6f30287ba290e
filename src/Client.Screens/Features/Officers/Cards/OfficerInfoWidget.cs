namespace Vantro.Orvex.Officers;

/// <summary>Who an officer is: name and face, group and trade, how far they have got, and their ship.</summary>
public class OfficerInfoWidget : Widget<Officer>
{
    const int BelowDecksClassIconArtIDRemap = 3;
    const int PatronRarity = 5;

    [Stored] OfficersLocaleSettings _localeSettings;
    [Stored] bool _showLongName;
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _rarity;
    [Stored(Optional = true)] TextLocalizer? _synergyGroup;
    [Stored(Optional = true)] TextLocalizer? _factionName;
    [Stored(Optional = true)] TextLocalizer? _biography;
    [Stored(Optional = true)] ImageSelector? _officerPortrait;

    /// <summary>Whoever hasn't joined is grey. The pictures of whole figures have no grey ones.</summary>
    [Stored] bool _showLockedInGrey = true;
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored(Optional = true)] TextLocalizer? _rankText;

    /// <summary>The number of a patron's step; they have no ranks.</summary>
    [Stored(Optional = true)] TextLocalizer? _rankNumericText;
    [Stored(Optional = true)] TooltipTrigger? _rankTooltip;
    [Stored(Optional = true)] FleetInfoWidget? _fleet;
    [Stored(Optional = true)] ImageSelector? _typeIcon;

    /// <summary>Has icons of its own for whoever can do something below deck.</summary>
    [Stored] bool _showBelowDecksTypeIcon;
    [Stored(Optional = true)] SceneObject? _belowDecksOverlay;
    [Stored(Optional = true)] ImageSelector? _factionIcon;

    bool _isNamed;

    /// <inheritdoc cref="_showLockedInGrey"/>
    public bool ShowLockedInGrey { set => _showLockedInGrey = value; }

    bool WorksBelowDeck => _showBelowDecksTypeIcon && m_context.BelowDeckAbility != null;

    public int GetOfficerClassID(OfficerCoreStatType officerCoreStatType) => (int)officerCoreStatType + (WorksBelowDeck ? BelowDecksClassIconArtIDRemap : 0);

    protected override void OnDidBindContext()
    {
        ShowFleet();
        if (!_isNamed)
        {
            _isNamed = true;
            if (_name != null)
                _name.SetContext(_localeSettings.GetOfficerName(_showLongName));
            if (_synergyGroup != null)
                _synergyGroup.SetContext(_localeSettings.SynergyGroup);
        }

        SetWidgetData();
    }

    protected override void OnAboutToReleaseContext() => _fleet.Drop();

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & Officer.DirtyFlagsConsts.AssignedFleet) != 0)
            ShowFleet();
        base.HandleReactiveInt(dirtyFlags);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var spec = m_context.Spec;
        var (isLocked, isPatron, isFaction) = (m_context.State == OfficerState.Locked, spec.OfficerType == OfficerType.Commander,
            FactionsManager.Instance.TryGetFaction(spec.FactionId, out var faction));
        Choose(_name, spec.IdRefs.LocaId);
        Choose(_biography, spec.IdRefs.LocaId);
        Choose(_synergyGroup, spec.SynergyLocaId);
        Choose(_rarity, isPatron ? PatronRarity : (int)spec.Rarity);
        Choose(_rankText, m_context.RankIndex);
        Choose(_factionName, isFaction ? faction!.RefId?.LocaId ?? 0 : 0);
        if (_level != null)
            _level.SetTextParameters(m_context.Level);
        if (_rankNumericText != null)
            _rankNumericText.SetTextParameters(m_context.CurrentRank + 1, m_context.OverallMaxRank + 1);

        if (_officerPortrait != null)
            _officerPortrait.SetIdentifierParams(isLocked && _showLockedInGrey ? $"{spec.IdRefs.ArtId}_grey" : (object)spec.IdRefs.ArtId);
        if (_typeIcon != null)
            _typeIcon.SetIdentifierParams(GetOfficerClassID(spec.OfficerClassType));
        if (_factionIcon != null && m_context.FactionSpec != null)
            _factionIcon.SetIdentifierParams((int)m_context.FactionSpec.IdRefs.ArtId);

        _factionName.SetShown(isFaction);
        _rankText.SetShown(!isLocked && !isPatron);
        _rankNumericText.SetShown(isPatron);
        if (_rankTooltip != null)
            _rankTooltip.Enabled = !isLocked && !isPatron;
        if (_belowDecksOverlay != null)
            _belowDecksOverlay.SetActive(WorksBelowDeck);
    }

    protected override void ClearWidgetData()
    {
        foreach (var text in (TextLocalizer?[])[_name, _biography, _synergyGroup, _rarity, _rankText, _factionName])
        {
            if (text != null)
                text.ClearIdentifierParams();
        }

        if (_level != null)
            _level.SetTextParameters("");
        if (_rankNumericText != null)
            _rankNumericText.SetTextParameters(0, 0);
        if (_officerPortrait != null)
            _officerPortrait.ClearIdentifierParams();
        if (_belowDecksOverlay != null)
            _belowDecksOverlay.SetActive(false);
        _fleet.SetShown(false);
    }

    static void Choose(TextLocalizer? text, long id)
    {
        if (text != null)
            text.SetIdentifierParams(id);
    }

    void ShowFleet()
    {
        _fleet.SetShown(m_context.AssignedFleet != null);
        _fleet.Present(m_provider, m_context.AssignedFleet);
    }
}
