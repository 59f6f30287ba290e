using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>Who defends a target, in a row.</summary>
public class DefendingShipStripWidget : Widget<BattleTargetData>
{
    [Stored] BaseListContainer _shipListContainer;

    /// <summary>The station's own platforms too.</summary>
    [Stored] bool _showSentinels;

    readonly List<TargetData> _targetDataList = [];

    /// <summary>Waits for the scan, with which they come.</summary>
    protected override void OnDidBindContext() => Hear(ref BattleTargetData.Updated, RefreshAppearance);

    public bool HasShips(BattleTargetData target) => ShipsOf(target).Any();

    IEnumerable<TargetData> ShipsOf(BattleTargetData target) =>
        target.TargetFleets.Take(target.TargetFleetCount).Where(ship => _showSentinels || ship is { IsAllianceStarbase: false, HullType: not HullType.Defense });

    protected override void SetWidgetData()
    {
        _targetDataList.Clear();
        _targetDataList.AddRange(ShipsOf(m_context));
        _shipListContainer.ClearAndGenerateContents(null, _targetDataList);
    }
}
