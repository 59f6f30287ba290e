using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Ships;

/// <summary>Stands over a ship seen from close by: what is left of its hull and shield, and a button on each kind of parts.</summary>
public class ShipUI : Behaviour
{
    [Stored] AbstractStatWidget _bars;
    [Stored] ViewportFollower _follower;
    [Stored] GenericButtonWidget[] _clickPoints = [];

    /// <summary>Lead from the buttons to the parts.</summary>
    [Stored] PointerLines _lines;

    /// <summary>Raised with the place of the button.</summary>
    public HubEvent<int> PointClicked;

    /// <param name="points">Where the buttons stand.</param>
    /// <param name="parts">What they are for.</param>
    public void ShowClickPoints(List<Transform> points, List<Transform> parts, Camera camera)
    {
        var buttons = _clickPoints.Take(points.Count).Select(static button => (RectTransform)button.Transform).ToList();
        _follower.OverrideCamera(camera);
        _follower.BindData(points, buttons);
        _follower.SceneObject.SetActive(true);
        _lines.Show(buttons.Zip(parts), camera);
        _lines.SceneObject.SetActive(true);
    }

    public void HideClickPoints()
    {
        _follower.SceneObject.SetActive(false);
        _lines.SceneObject.SetActive(false);
    }

    /// <summary>The bars only hear of their values; their screen draws them.</summary>
    public void SetBars(IDataContextProvider provider, IStatData? ship)
    {
        _bars.Present(provider, ship);
        GetComponentInParent<CanvasController>()!.RefreshAppearance();
    }

    protected override void OnEnabled()
    {
        for (var i = 0; i < _clickPoints.Length; i++)
        {
            var point = i;
            Hear(_clickPoints[i].SemaphoreButtonListener.onClick, () => PointClicked.Raise(point));
        }
    }
}
