namespace Vantro.Orvex.ShipManagement;

/// <summary>Leads to a new ship; stands out while it is the only way.</summary>
public class NoShipsWidget : Widget<ShipWithCount>
{
    readonly int _noShipsHash = NameHash.Of("NoShips");

    [Stored] Animator _animator;

    AnimatorLayerInfo _layerInfo;

    protected override void OnStarted()
    {
        _layerInfo = new AnimatorLayerInfo(_animator, "LoopingLayer", true);
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_layerInfo.IsPresent)
            _animator.SetLayerParameter(_layerInfo, _noShipsHash, m_context.ListCount < 1);
    }
}
