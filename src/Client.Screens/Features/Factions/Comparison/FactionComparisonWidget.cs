using System.Globalization;

namespace Vantro.Orvex.Factions;

/// <summary>A faction, and how it sees the player, beside others.</summary>
public class FactionComparisonWidget : Widget<FactionsData>
{
    const int LockedParameter = 0;
    const int UnLockedParameter = 1;

    static readonly int Locked = NameHash.Of("Locked");

    [Stored] ImageSelector _factionIcon;
    [Stored] TextLocalizer _factionName;
    [Stored] FactionsStoreProgressDisplayer _factionsStoreProgressDisplayer;
    [Stored] TextLocalizer _where;
    [Stored] Animator _animator;

    protected override void OnDidBindContext() => m_context.OnDataUpdated += RefreshAppearance;
    protected override void OnAboutToReleaseContext() => m_context.OnDataUpdated -= RefreshAppearance;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(Locked, m_context.Discovered ? UnLockedParameter : LockedParameter);
        if (m_context.Discovered)
            _factionsStoreProgressDisplayer.RefreshUIWithSelectedFactionData(m_context);
        else
            _where.SetContext(SystemWords.WhereToMeet(m_context));
        if (m_context.RefId is not { } names)
            return;
        _factionIcon.SetIdentifierParams(names.ArtId);
        _factionName.SetIdentifierParams(names.LocaId.ToString(CultureInfo.InvariantCulture));
    }
}
