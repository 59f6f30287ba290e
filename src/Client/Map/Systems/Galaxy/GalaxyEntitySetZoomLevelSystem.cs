#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>Hides the labels of small star systems unless the camera is near.</summary>
public class GalaxyEntitySetZoomLevelSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] WidgetRuntimeSet _widgetTotalSet;

    readonly List<INavigationSetZoomLevels> _setZoomLevels = new();

    public override void Update()
    {
        foreach (var widget in _widgetTotalSet.AddedItems)
        {
            if (((IDataContextReceiver)widget).Context is not GalaxyNode node)
                continue;

            widget.SceneObject.GetComponents(_setZoomLevels);
            foreach (var part in _setZoomLevels)
            {
                if (node.MinorData)
                {
                    part.RemoveZoomLevel(ZoomLevels.Far);
                    part.RemoveZoomLevel(ZoomLevels.Middle);
                }
                else
                {
                    part.AddZoomLevel(ZoomLevels.Far);
                    part.AddZoomLevel(ZoomLevels.Near);
                    part.AddZoomLevel(ZoomLevels.Middle);
                }
            }
        }
    }
}
