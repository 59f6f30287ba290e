namespace Vantro.Orvex.Combat;

/// <summary>How dangerous a fight would be, and whose alliance holds a mine.</summary>
public class ThreatLevelWidget : Widget<BattleTargetData>
{
    [Stored] TextLocalizer _threatLevelText;
    [Stored] ColourSelector _threatColour;
    [Stored] ColourSelector _threatColourText;
    [Stored(Optional = true)] TextLocalizer? _occupiedText;

    /// <summary>Says the same of a friend, whom nobody fights.</summary>
    [Stored(Optional = true)] TextLocalizer? _friendText;

    readonly LocaleTextContext _occupiedTextContext = new("mining_occupied", "mining") { AbbreviateNumbers = true, OverrideBaseIdentifier = true };
    readonly LocaleTextContext _diplomacySymbolTextContext = new("diplomacy_alliance_symbol_{0}", "alliances") { ForceLocalizeParams = true };
    readonly LocaleTextContext _diplomacyNameWithAllianceTextContext = new("diplomacy_name_with_alliance_{0}", "alliances") { ForceLocalizeParams = true };
    readonly LocaleTextContext _occupiedTextAndDiplomacyStatus = new("shared_x_of_y_then_a", "shared_common") { ForceLocalizeParams = true, OverrideBaseIdentifier = true };

    protected override void SetWidgetData()
    {
        SetOccupiedVisual();
        SetThreatLevel(m_context.EngagementThreatLevel);
    }

    protected override void ClearWidgetData()
    {
        SetThreatLevel(ThreatLevel.Unknown);
        if (_occupiedText != null)
            _occupiedText.SceneObject.SetActive(false);
    }

    void SetThreatLevel(ThreatLevel threatLevel)
    {
        _threatLevelText.SetIdentifierParams((int)threatLevel);
        if (_friendText != null)
            _friendText.SetIdentifierParams((int)threatLevel);

        // Friends are no threat, however strong they are.
        var colour = (int)(m_context?.IsTargetFriend == true ? ThreatLevel.Unknown : threatLevel);
        _threatColour.SetIdentifierParams(colour);
        _threatColourText.SetIdentifierParams(colour);
    }

    void SetOccupiedVisual()
    {
        if (_occupiedText == null)
            return;

        var status = m_context.TargetUser is { HasAlliance: true, Alliance: { } alliance } ? alliance.DiplomacyStatus : AllianceDiplomacyStatus.Neutral;
        _occupiedText.SceneObject.SetActive(status != AllianceDiplomacyStatus.Neutral);
        if (status == AllianceDiplomacyStatus.Neutral)
            return;

        _diplomacySymbolTextContext.IdentifierParameters = _diplomacyNameWithAllianceTextContext.IdentifierParameters = [(int)status];
        _diplomacyNameWithAllianceTextContext.TextParameters = [m_context.TargetUser?.Alliance?.Name ?? ""];
        _occupiedTextAndDiplomacyStatus.TextParameters = [_occupiedTextContext, _diplomacySymbolTextContext, _diplomacyNameWithAllianceTextContext];
        _occupiedText.SetContext(_occupiedTextAndDiplomacyStatus);
    }
}
