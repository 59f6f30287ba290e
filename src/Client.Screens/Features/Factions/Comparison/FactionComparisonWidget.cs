using System.Globalization;
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Factions;

/// <summary>A faction, and how it sees the player, beside others.</summary>
public class FactionComparisonWidget : Widget<FactionsData>
{
    const int LockedParameter = 0;
    const int UnLockedParameter = 1;

    static readonly int Locked = NameHash.Of("Locked");

    [Stored(Optional = true)] ImageSelector? _factionIcon;
    [Stored(Optional = true)] TextLocalizer? _factionName;
    [Stored(Optional = true)] FactionsStoreProgressDisplayer? _factionsStoreProgressDisplayer;
    [Stored(Optional = true)] Animator? _animator;

    protected override void OnDidBindContext() => m_context.OnDataUpdated += RefreshAppearance;
    protected override void OnAboutToReleaseContext() => m_context.OnDataUpdated -= RefreshAppearance;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(Locked, m_context.Discovered ? UnLockedParameter : LockedParameter);
        if (_factionsStoreProgressDisplayer != null)
            _factionsStoreProgressDisplayer.RefreshUIWithSelectedFactionData(m_context);
        if (m_context.RefId is not { } names)
            return;
        if (_factionIcon != null)
            _factionIcon.SetIdentifierParams(names.ArtId);
        if (_factionName != null)
            _factionName.SetIdentifierParams(names.LocaId.ToString(CultureInfo.InvariantCulture));
    }
}
