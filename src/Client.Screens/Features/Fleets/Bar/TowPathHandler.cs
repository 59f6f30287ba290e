using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Lets the fleets of the bar look for their ways one after the other.</summary>
public class TowPathHandler : Behaviour
{
    readonly Queue<ShipBarItemLocalViewController> _queuedQueries = new();
    ShipBarItemLocalViewController? _currentRunningQuery;

    protected override void OnUpdate()
    {
        if (_currentRunningQuery is { TowPathCalculationRunning: false })
            _currentRunningQuery = null;
        if (_currentRunningQuery != null || !_queuedQueries.TryDequeue(out var next))
            return;

        _currentRunningQuery = next;
        next.StartTowPathCalculation();
    }

    public void QueueTowPathCalculation(ShipBarItemLocalViewController item)
    {
        if (!_queuedQueries.Contains(item))
            _queuedQueries.Enqueue(item);
    }

    /// <summary>What is being looked for already goes on.</summary>
    public void ClearAll()
    {
        _currentRunningQuery = null;
        _queuedQueries.Clear();
    }
}
