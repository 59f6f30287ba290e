using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>Who defends a target, in a row.</summary>
public class DefendingShipStripWidget : Widget<BattleTargetData>
{
    [Stored] BaseListContainer _shipListContainer = null!;

    /// <summary>The station's own platforms too.</summary>
    [Stored] bool _showSentinels;

    readonly List<TargetData> _targetDataList = [];

    /// <summary>Waits for the scan, with which they come.</summary>
    protected override void OnDidBindContext() => Hear(ref BattleTargetData.Updated, RefreshAppearance);

    protected override void SetWidgetData()
    {
        _targetDataList.Clear();
        for (var i = 0; i < m_context.TargetFleetCount && i < m_context.TargetFleets.Length; i++)
        {
            if (_showSentinels || m_context.TargetFleets[i].HullType != HullType.Defense)
                _targetDataList.Add(m_context.TargetFleets[i]);
        }

        _shipListContainer.ClearAndGenerateContents(null, _targetDataList);
    }
}
