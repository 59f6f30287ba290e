using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class ShipUI : Behaviour
{
    public SceneObject ClickPoint { get; set; }

    public void ShowClickPoints(List<Transform> spots)
    {
    }

    public void HideClickPoints()
    {
    }
}
